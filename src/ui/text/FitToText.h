#pragma once

namespace Engine
{
class Label;
class Node;
}

namespace ThornwakeIsland
{

// Makes a box as large as the text in it, which stretches with the box and keeps its margins. A text that wraps has lines of
// about one length, none wider than that.
void FitToText(Engine::Node& box, const Engine::Label& text, float widestLine);

}
