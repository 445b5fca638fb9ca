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

static void BuildCupid(Node& node)
{
    node.SetSize({60, 44}); // easier to hit than it looks
    node.Add<Graphic>();
    CupidItem& cupid = node.Add<CupidItem>();
    cupid.trail = &AddLetters(node, "trail");
    cupid.trail->Rate = 4;
    cupid.trail->Life = 1.5f;
    cupid.trail->Speed = 6;
    cupid.icon = Picture(node, "cupid_1").Get<Image>();
    cupid.icon->CatchesInput = false;
    cupid.wings = &cupid.icon->Object->Add<ImageAnimate>();
    cupid.wings->image = cupid.icon;
    cupid.wings->Init({Sprites::Get("cupid_1"), Sprites::Get("cupid_2")});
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

static void ShowCupid(Node& screen)
{
    CupidView& sky = screen.AddChild("sky", [](Node& node) { node.Stretch(); }).Add<CupidView>();
    auto* cupid = Pool::Named("views").Spawn<CupidItem>("CupidItem", sky.Object);
    cupid->Init(sky, {-100, -60}, {100, 60}, 60);
}

extern const Exhibit CupidCards{.Register = [] { Pool::Named("views").Register("CupidItem", &BuildCupid); },
                                .Pages = {{"CupidItem", &ShowCupid}}};

}
