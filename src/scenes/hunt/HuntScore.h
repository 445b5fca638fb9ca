#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class HuntScoreView;

// The three fights of a hunt, as stars that come out from behind the left side of a handle.
HuntScoreView& AddHuntScore(Engine::Node& handle);

}
