/*
 * Builds the parts of a sign under its node and stores each one in the sign's own fields. The slot
 * has to come first, because the texts and the bar are its children.
 */
#include "scenes/events/Signs.h"

#include "engine/draw/Image.h"
#include "events/TimeSign.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

void FillSign(TimeSign& sign)
{
    constexpr Vec2 Size{92, 34};
    sign.Object->SetSize(Size);
    sign.track = &Piece(*sign.Object, "slot", {}, Size);
    sign.textDescription = &Words(*sign.track, "", {0, 8}, {84, 12}, Cream, 8);
    sign.textTime = &Words(*sign.track, "", {0, -2}, {84, 12}, Cream, 9);
    // As wide as the two texts above but 26 high instead of 12, so it overlaps both.
    sign.textCondition = &Words(*sign.track, "", {0, 1}, {84, 26}, Cream, 8);
    sign.bar = &sign.track->AddChild("bar");
    sign.bar->SetPosition({0, -11});
    sign.bar->SetSize({76, 2});
    sign.fullBar = &sign.bar->AddChild("left").Add<Image>();
    sign.fullBar->Color = Honey;
    sign.fullBar->Object->Stretch();
}

}
