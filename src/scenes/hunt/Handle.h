#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class HuntHandle;

// What the map's handle tells of a hunt. Its three fights are stars that come out from behind the left side.
HuntHandle& AddHuntHandle(Engine::Node& handle);

}
