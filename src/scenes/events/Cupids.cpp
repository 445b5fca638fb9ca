#include "scenes/events/Cupids.h"

#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "engine/input/Button.h"
#include "engine/sound/SoundSource.h"
#include "events/cupids/CupidItem.h"
#include "events/cupids/CupidView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "ui/motion/ImageAnimate.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static Particles& AddLetters(Node& cupid, const char* name)
{
    Particles& letters = cupid.AddChild(name).Add<Particles>();
    letters.Picture = Sprites::Get("cupid_particle");
    letters.Pull = {0, -60};
    letters.Spin = 120;
    return letters;
}

static void BuildCupid(Node& node, Sprite* up, Sprite* down)
{
    node.SetSize({60, 44}); // easier to hit than it looks
    node.Add<Graphic>();
    CupidItem& cupid = node.Add<CupidItem>();
    cupid.trail = &AddLetters(node, "trail");
    cupid.trail->Rate = 4;
    cupid.trail->Life = 1.5f;
    cupid.trail->Speed = 6;
    cupid.icon = &node.AddChild("icon").Add<Image>(up);
    cupid.icon->SetNativeSize();
    cupid.icon->CatchesInput = false;
    cupid.wings = &cupid.icon->Object->Add<ImageAnimate>();
    cupid.wings->image = cupid.icon;
    cupid.wings->Init({up, down});
    cupid.explosion = &AddLetters(node, "burst");
    cupid.explosion->Loop = false;
    cupid.explosion->Rate = 0;
    cupid.explosion->Burst = 18;
    cupid.explosion->Speed = 60;
    cupid.explosion->SpeedSpread = 40;
    cupid.audioFlapping = &node.Add<SoundSource>("cupid_wings");
    cupid.audioFlapping->Loop = true;
    cupid.button = &node.Add<Button>();
    cupid.button->Clicked.Add(&cupid, &CupidItem::OnClick);
}

void AddCupids(Node& screen)
{
    Node& sky = screen.AddChild("cupids");
    sky.Stretch();
    sky.Add<CupidView>();
}

static void RegisterCupids()
{
    Pool& views = Pool::Named("views");
    views.Register("CupidItem", [](Node& node) { BuildCupid(node, Sprites::Get("cupid_1"), Sprites::Get("cupid_2")); });
    views.Register("CupidItemXmas", [](Node& node) { BuildCupid(node, Sprites::Get("cupid_xmas_1"), Sprites::Get("cupid_xmas_2")); });
    views.Register("CupidItemValentines",
                   [](Node& node) { BuildCupid(node, Sprites::Get("cupid_valentines_1"), Sprites::Get("cupid_valentines_2")); });
}

static void ShowCupids(Node& screen)
{
    CupidView& sky = screen.AddChild("sky", [](Node& node) { node.Stretch(); }).Add<CupidView>();
    float height = -140;
    for (const char* kind : {"CupidItem", "CupidItemXmas", "CupidItemValentines"})
    {
        Pool::Named("views").Spawn<CupidItem>(kind, sky.Object)->Init(sky, {-100, height}, {100, height + 60}, 60);
        height += 100;
    }
}

extern const Exhibit CupidCards{.Register = &RegisterCupids, .Pages = {{"CupidItem CupidItemXmas CupidItemValentines", &ShowCupids}}};

}
