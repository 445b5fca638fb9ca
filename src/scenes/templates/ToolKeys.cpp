#include "scenes/templates/ToolKeys.h"

#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/TextField.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

Event<>& ToolKeys::AddTool(Node& panel, const char* words, Vec2 place, float width)
{
    Node& node = Piece(panel, "button", place, {width, 22});
    node.Name = words;
    Words(node, std::string(words), {0, 1}, {width - 8, 16}, Ink, 9);
    Button& button = node.Add<Button>();
    button.Picture = node.Get<Image>();
    return button.Clicked;
}

TextField& ToolKeys::AddField(Node& panel, const char* name, Vec2 place, float width)
{
    Node& well = Piece(panel, "well", place, {width, 20});
    well.Name = name;
    TextField& field = well.Add<TextField>();
    field.Shown = &Words(well, "", {}, {width - 8, 14}, Ink, 9);
    return field;
}

}
