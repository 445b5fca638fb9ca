/*
 * Sizes a box by asking the text how high it gets at a given width.
 */
#include "ui/text/FitToText.h"

#include "engine/core/Node.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

using namespace Engine;

void FitToText(Node& box, const Label& text, float widestLine)
{
    float width = text.WidthWanted().Preferred;
    if (text.Wrap) width = std::min(width, widestLine);
    // Narrowing goes on while the text grows no higher, which evens out its lines, and stops at a
    // quarter of widestLine.
    float height = text.HeightWanted(width).Preferred;
    while (text.Wrap && width > widestLine / 4 && text.HeightWanted(width - 1).Preferred <= height) --width;
    box.SetSize(Vec2{width, height} - text.Object->SizeDelta());
}

}
