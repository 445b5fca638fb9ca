#include "scenes/hunt/Handle.h"

#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/pictures/Sprites.h"
#include "hunt/HuntHandle.h"
#include "hunt/HuntScoreView.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

HuntHandle& AddHuntHandle(Node& handle)
{
    constexpr float Width = 22, Step = 17;
    constexpr Vec2 Size{Width, 58};
    Node& window = handle.AddChild("fights");
    window.SetAnchors({0, 0.5f}, {0, 0.5f});
    window.SetPivot({1, 0.5f});
    window.SetPosition({4, 0}); // its right edge lies behind the handle
    window.SetSize(Size);
    window.Add<RectMask>();
    Node& drawer = Piece(window, "card", {-Width, 0}, Size);
    HuntScoreView& score = drawer.Add<HuntScoreView>();
    score.emptySprite = Sprites::Get("icons_star_empty");
    score.fullSprite = Sprites::Get("icons_star");
    for (int fight = 0; fight < 3; ++fight)
        score.backgrounds.push_back(Picture(drawer, "icons_star_empty", {0, Step * float(fight - 1)}).Get<Image>());
    HuntHandle& hunt = window.Add<HuntHandle>();
    hunt.score = &score;
    return hunt;
}

}
