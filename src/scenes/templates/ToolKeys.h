#pragma once

#include "engine/core/Event.h"
#include "engine/core/Maths.h"

namespace Engine
{
class Node;
class TextField;
}

// What the panels for developers are made of: small keys with words on them, and fields to type in.
namespace ThornwakeIsland::ToolKeys
{

Engine::Event<>& AddTool(Engine::Node& panel, const char* words, Engine::Vec2 place, float width = 54); // when it is tapped
Engine::TextField& AddField(Engine::Node& panel, const char* name, Engine::Vec2 place, float width = 96);

}
