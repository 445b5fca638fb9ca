#include "island/postcards/Postcard.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Mask.h"
#include "engine/draw/RawImage.h"
#include "island/postcards/PostcardView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddPostcard(DialogCanvas& canvas)
{
    Node& node = canvas.Object->AddChild("postcard"); // above all windows
    node.Stretch();
    PostcardView& card = node.Add<PostcardView>();
    node.Add<Image>().Color = {0, 0, 0, 0.45f};

    Node& window = node.AddChild("window");
    window.SetPosition({0, 70});
    window.SetSize({256, 224});
    window.Add<RectMask>();
    card.view = &window.Add<RawImage>();
    card.evening = &Picture(window, "camp_evening");
    card.camera = &node.AddChild("eye").Add<Camera>();
    Picture(node, "postcard", {0, 70});

    Node& message = Piece(node, "card", {0, -115}, {238, 92});
    card.words = &Words(message, "", {0, 7}, {214, 62});
    card.bar = Fill(Bar(message, {0, -33}, {120, 8}), "general_bar_yellow").Object;
    Button& close = RoundKey(message, "close", "icons_close", {-6, -4});
    close.Object->SetAnchors({1, 1}, {1, 1});
    Heard(close).Clicked.Add(&card, &PostcardView::Close);
}

static void ShowPostcard(Node&)
{
    PostcardView::instance->Show(Postcard::Next(), [](bool) {});
}

extern const Exhibit PostcardWindow{.AddTo = &AddPostcard, .Pages = {{"PostcardView", &ShowPostcard}}};

}
