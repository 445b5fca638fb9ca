#pragma once

#include "engine/core/Node.h"

#include <vector>

namespace ThornwakeIsland
{

class CupidItem;

// Now and then something with wings crosses the camp from left to right. Players who are quick
// enough to tap it get a gem or two, or socks at Christmas.
class CupidView : public Engine::Component
{
public:
    void Load();
    void Unload();
    void OnCreate() override;

    void AddParticle(CupidItem& cupid); // it was tapped
    void OnCupidRemove(CupidItem& cupid) { std::erase(items, &cupid); }

private:
    Engine::Routine Send();
    void PaySocks(CupidItem& cupid); // at Christmas
    void PayGems(CupidItem& cupid);

    std::vector<CupidItem*> items; // in the air
    Engine::RoutineHandle sending;
};

}
