#pragma once

#include "engine/core/Node.h"
#include "island/map/MapPainter.h"

#include <vector>

namespace ThornwakeIsland
{

// Another island at the edge of the map: that of the sequel. When the player has come far enough, the map shows it once and a
// story tells about it; then it is seen as it is. All of this rests as long as the content has no place "explore_pi2".
class SequelManager : public Engine::Component
{
public:
    static inline Engine::Ref<SequelManager> instance;

    // Set by the scene.
    const Engine::Texture *mapBefore = nullptr, *mapAfter = nullptr; // under its covers, and without them; null: there is none
    Engine::Vec2 offsetBefore, offsetAfter;                          // from the place that the content has for it, y downwards
    Engine::Node* button = nullptr;                                  // on the map

    static constexpr RevealedArea::Point Fow{{1500, 1500}, 300}; // where there is no fog over it

    bool HasFow() const; // it isn't to be seen yet

    // Whether the map still has to show it to the player; until then fingers can't move the map. The device remembers that.
    bool ShouldShow() const;
    void SetShouldShow(bool should);

    void DrawIsland(std::vector<MapChunk>& chunks); // adds it to the map
    void OnClick();                                 // closes the map, and tells the story

    void RestartTrigger(bool pause); // waits anew for the moment to announce it; or no longer, in a pause

    void OnCreate() override;

private:
    Engine::Routine Announce();
    Engine::Routine ShowIt(); // the map has come there

    Engine::RoutineHandle announcing;
    bool isIslandRevealed = false;
};

}
