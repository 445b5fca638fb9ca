#pragma once

namespace Engine
{
class Animator;
class Node;
struct Margins;
struct Vec2;
}

namespace ThornwakeIsland
{

// Makes a node as high as the rows on it ask for, with that much room around them. All else stands on its ground.
struct Sheet
{
    Engine::Node* Ground;
    Engine::Node* Rows;
};
Sheet AddSheet(Engine::Node& node, float width, const Engine::Margins& room);

// Turns while somebody works.
Engine::Animator& AddCog(Engine::Node& parent, Engine::Vec2 place);

}
