#pragma once

#include "engine/core/Node.h"
#include "events/pirates/CaptainChallenge.h"
#include "rules/pirates/PirateVisit.h"

#include <array>
#include <memory>

namespace ThornwakeIsland
{

class RevealedArea;
struct PlaceWords;

// How things stand with the pirates, for those who show it.
struct PirateState
{
    PirateStateType Type = PirateStateType::Init;
    PirateVisit Visit; // this one or the last one
    const PirateSettings* Settings = nullptr;
    const PirateData* Data = nullptr;
};

// The pirates come for two days a week, once their landing stage has been found and the right time is
// known. People who go to see them there are told the next part of what they play with the island.
class PirateManager : public Engine::Component
{
public:
    static inline Engine::Ref<PirateManager> instance;
    static inline Engine::Event<const PirateState&> onStateChange; // once a second

    const PirateState& State() const { return state; }

    // For gifts from customer support. False as long as this game knows no pirates.
    bool ForceCaptainData(const CaptainPartData& captain);
    bool ForceFlagReward(const std::string& flag);

    void Tick(); // once a second

    void Load();
    void Unload();
    void Save();
    void OnCreate() override;
    void OnPause(bool isPaused) override;

private:
    friend class PirateChallenge;

    Engine::Routine Run();
    Engine::Routine AskForSettings();
    Engine::Routine WaitForLandingStage();
    static void Uncover(RevealedArea& seen);
    void Describe(const Data::Explore& site, PlaceWords& words) const;
    static void WriteName(); // on the map's handle
    void UpdateSettings();
    void LoadData();
    void BeginCycle();

    void SetType(PirateStateType type);
    void Leave(); // calls back who is there, and closes the place
    void HandleDuration();

    void OnExplored(Data::Explore* place, const StoryManager::People& people);
    void HandleChallenge(ChallengeType kind, bool isCompleted);
    void OnChoice(StoryChoice& choice);
    PirateChallenge& Current() { return *challenges[size_t(PirateCycle::Current(data))]; }

    PirateSettings settings;
    std::string settingsText; // the text from which the settings were read
    PirateData data;
    PirateState state;
    std::array<std::unique_ptr<PirateChallenge>, 4> challenges; // by ChallengeType, for this game
    CaptainChallenge* captain = nullptr;                        // one of the challenges
    bool isLoaded = false;                                      // the record is that of this game
    Engine::RoutineHandle running, asking;
};

}
