#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// What authors of beds need, over the help of an open garden. The answer is its panel, which F1 shows and hides.
Engine::Node& AddTools(Engine::Node& screen, GameGarden& garden);

}
