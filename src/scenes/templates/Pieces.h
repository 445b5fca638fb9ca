#pragma once

#include "engine/letters/Label.h"

#include <string>

namespace Engine
{
class Button;
class Graphic;
class Image;
class ScrollView;
}

// What all screens are put together from, so that they seem drawn by one hand. Places are those of a node's middle, relative
// to the middle of its parent. See docs/art.md for where each thing belongs.
namespace ThornwakeIsland::Pieces
{

using Engine::Button;
using Engine::Graphic;
using Engine::Image;
using Engine::Label;
using Engine::Node;
using Engine::Rgba;
using Engine::Vec2;

inline constexpr Rgba Ink{0x24 / 255.0f, 0x1a / 255.0f, 0x2e / 255.0f, 1};    // on light ground
inline constexpr Rgba Claret{0x7c / 255.0f, 0x1b / 255.0f, 0x34 / 255.0f, 1}; // second lines and times
inline constexpr Rgba Brick{0xb2 / 255.0f, 0x35 / 255.0f, 0x39 / 255.0f, 1};  // not enough
inline constexpr Rgba Fern{0x2f / 255.0f, 0x60 / 255.0f, 0x45 / 255.0f, 1};   // full
inline constexpr Rgba Honey{0xe8 / 255.0f, 0xa6 / 255.0f, 0x3a / 255.0f, 1};  // thin bars
inline constexpr Rgba Cream{0xff / 255.0f, 0xf7 / 255.0f, 0xe0 / 255.0f, 1};  // on dark and red ground
inline constexpr Rgba Putty{0x9a / 255.0f, 0x85 / 255.0f, 0x84 / 255.0f, 1};  // disabled
inline constexpr Rgba Dusk{0x65 / 255.0f, 0x4e / 255.0f, 0x66 / 255.0f, 1};   // disabled, and yet to be read
inline constexpr Rgba Tide{0x2b / 255.0f, 0x87 / 255.0f, 0xa6 / 255.0f, 1};   // the sky above the camp

// A picture in its own size.
Node& Picture(Node& parent, const char* picture, Vec2 place = {});

// A picture whose corners stay, in any size: panels, cards, wells, buttons.
Node& Piece(Node& parent, const char* picture, Vec2 place, Vec2 size);

// The room in a frame, of which the edges take so much. What is larger is cut off there.
Node& Inside(Node& frame, float edge = 2);

// Lets a node hang by its upper left corner, so far from that of its parent, downwards.
Node& FromTopLeft(Node& node, Vec2 place);

// An empty bar; the answer is the room in it. Fills take as much of that as their right anchor says.
Node& Bar(Node& parent, Vec2 place, Vec2 size, const char* picture = "bar");
Image& Fill(Node& room, const char* picture);

// Words in the middle of a box, which make themselves smaller rather than leave it. The number is that of a text, which
// then follows the player's language.
Label& Words(Node& parent, const std::string& text, Vec2 place, Vec2 size, Rgba color = Ink, float letters = 11);
Label& Words(Node& parent, int text, Vec2 place, Vec2 size, Rgba color = Ink, float letters = 11);

// Something to tap: a button with a text of that number, and a round one with an icon. Their names are for tests.
Button& Key(Node& parent, const char* name, int text, Vec2 place, Vec2 size, const char* picture = "button");
Button& RoundKey(Node& parent, const char* name, const char* icon, Vec2 place);

// Takes touches for the node, as wide as a finger or as far as there is room. Nothing of it is seen.
Graphic& Reach(Node& node, Vec2 size, Vec2 place = {});

// Gives the button the sound of a tap; for those whose action has no sound of its own.
Button& Heard(Button& button);

// A list in the middle that is moved by finger. Rows go to its Content, get its width, and keep their heights.
Engine::ScrollView& Scroll(Node& parent, Vec2 place, Vec2 size, float spacing);

}
