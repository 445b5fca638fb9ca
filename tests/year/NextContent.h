#pragma once

namespace Engine
{
class Random;
}

namespace ThornwakeIsland
{

// The content of the next version of the game, as the program finds it from now on: work takes a little longer or shorter, a spot to
// gather has come, and the one that came last time has gone. Goes with its stage.
class NextContent
{
public:
    ~NextContent();
    void Install(Engine::Random& chance);

private:
    int newerBy = 0;
};

}
