#pragma once

#include "engine/core/Node.h"
#include "rules/isles/TempleQuest.h"

#include <string_view>

namespace ThornwakeIsland
{

class StoryChoice;
class TempleIsleView;

// The temple where everything is that was ever lost. Its stories drive it from stage to stage by commands at their choices; when
// the last is told, heaps are carried off for sharp corals, and people lose things again every day.
class TempleManager : public Engine::Component
{
public:
    static inline Engine::Ref<TempleManager> instance;
    static constexpr const char* Coral = "part_temple_sharp_coral";

    Engine::Node* map = nullptr; // the isle is put there
    void (*buildIsle)(Engine::Node&) = nullptr;

    bool IsInitialized() const { return isLoaded && data.isInitialized; }
    bool IsCompleted() const { return isLoaded && data.isCompleted; }
    bool MarkedForNew() const;
    static bool IsPlace(std::string_view location); // whether it is one of the temple's places
    void CheckCorals();                             // whether there are enough for the next heap
    void OnIsleClick();

    void Load();
    void Unload();
    void Save() const;
    void OnCreate() override;

private:
    Engine::Routine BeginLoad();
    void InitializeTemple();
    void InitializeIsland();
    void OnChoice(StoryChoice& choice);
    void StartEndgame();
    void ResetEndgame();
    void LoadTimeStamp(); // of the day: with another one the heaps are there again
    void PayForHeap(const Logic::TempleData::Payment& payment);

    Logic::TempleData data;
    Engine::Ref<TempleIsleView> isle;
    Engine::RoutineHandle loading;
    bool isLoaded = false;
};

}
