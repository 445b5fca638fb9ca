#include "content/language/Localization.h"
#include "content/language/Texts.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "tutorial/TutorialPage.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void BuildPage(Node& node)
{
    node.SetSize({232, 268});
    Piece(node, "panel", {}, node.Size());
    TutorialPage& page = node.Add<TutorialPage>();
    page.imageHolder = &Piece(node, "well", {0, 90}, {56, 56});
    page.image = Picture(*page.imageHolder, "person_robert").Get<Image>();
    page.text = &Words(node, "", {0, -8}, {188, 126});
    page.text->Alignment = Align::Left;
    page.closeButton = &Key(node, "ok", Texts::Ok, {0, -102}, {100, 30});
}

static void RegisterTutorialPages()
{
    Pool::Named("views").Register("TutorialPage", &BuildPage);
}

static void ShowPage(Node& screen)
{
    constexpr int WhoIsGoodAtWhat = 30713;
    Pool::Named("views").Spawn<TutorialPage>("TutorialPage", &screen)->text->SetText(Localization::Get(WhoIsGoodAtWhat));
}

extern const Exhibit TutorialPages{.Register = &RegisterTutorialPages, .Pages = {{"TutorialPage", &ShowPage}}};
extern const Subject TutorialSubject{&TutorialPages};

}
