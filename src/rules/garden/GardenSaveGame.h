#pragma once

#include "engine/core/Event.h"
#include "rules/garden/GardenTypes.h"

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

namespace ThornwakeIsland::Gardens
{

// Where a garden was left. The game keeps it as JSON, the winter's in their stories.
struct GardenSaveGame
{
    Season season = Season::Summer; // isn't stored

    int levelId = 0;
    std::string groupId{}; // winter
    int moves = 0;
    int cumulativePoints = 0, cumulativeMoves = 0;
    std::string data{};       // the level's row; without one the level begins anew
    std::string boardState{}; // the tiles
    std::vector<int> goals{}; // what was harvested: produce and amount by turns
    std::vector<int> currentPiece{}, storagePiece{};
    int specialBomb = 0, specialFiveMoves = 0, specialDiscard = 0; // summer: boosters that the player owns
    bool rewardPaid = false;                                       // the level is won, and its card given: only its note is to come

    // How many boosters there are when more come, whatever numbers a saved game or a gift has.
    static int WithMore(int owned, int more) { return int(std::clamp<int64_t>(int64_t(owned) + more, 0, 1'000'000)); }

    std::string ToJson() const;
    std::string ToString() const;
    static std::optional<GardenSaveGame> FromJson(std::string_view text, Season season = Season::Summer); // none for what isn't one

    // The preference in which the device remembers one that belongs to no story.
    static const char* PreferenceOf(Season season) { return season == Season::Winter ? "garden_winter_save" : "garden_save"; }

    // The player got boosters; there is nothing else in it. Its stored game has them already, a garden that is open hasn't.
    static inline Engine::Event<const GardenSaveGame&> OnGift;

    template<class Io> void Fields(Io& field)
    {
        const bool isWinter = season == Season::Winter;
        field("levelId", levelId);
        if (isWinter) field("groupId", groupId);
        field("moves", moves);
        field("cumulativePoints", cumulativePoints);
        field("cumulativeMoves", cumulativeMoves);
        field("data", data);
        field("boardState", boardState);
        field("goals", goals);
        field("currentPiece", currentPiece);
        field("storagePiece", storagePiece);
        field("rewardPaid", rewardPaid);
        if (isWinter) return;
        field("specialBomb", specialBomb);
        field("specialFiveMoves", specialFiveMoves);
        field("specialDiscard", specialDiscard);
    }
};

}
