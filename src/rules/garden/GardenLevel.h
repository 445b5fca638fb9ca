#pragma once

#include "engine/core/Event.h"
#include "engine/device/Clocks.h"
#include "rules/garden/Growth.h"

namespace ThornwakeIsland::Gardens
{

struct GardenLevelGoal
{
    GardenProduceType produce = GardenProduceType::NONE;
    int amount = 0; // so many of them are there
    int target = 0;

    // What a harvest brings it nearer.
    int Gain(const GardenStateReward& harvest) const
    {
        return produce == GardenProduceType::POINT ? harvest.points : produce == harvest.produce ? harvest.amount : 0;
    }
};

// States that a level begins with.
struct GardenLevelState
{
    std::string state{};
    int amount = 1;
    int x = -1, y = -1; // a place of its own; else anywhere
    int value = 0;      // how often it has to be repeated; 0 as its state says
};

template<class T> struct Occurance
{
    T type;
    int value; // weight
};
using GardenPieceOccurance = Occurance<GardenPieceType>;
using GardenAdditionOccurance = Occurance<GardenAdditionType>;

// One level as it is played: its bed, what is dealt, what it wants, and how far the player is.
class GardenLevel
{
public:
    // `otherwise` is the number of a level whose row doesn't say it.
    GardenLevel(const Growth& garden, std::string_view row, int otherwise = 0);

    std::string_view Lacks() const; // why it can't be played: "no goals"; empty when it can

    Engine::Event<> OnScoreUpdate; // moves or goals have changed

    const Season season;
    std::string levelData; // its row: a level in progress keeps its own, whatever newer tables say
    int level = 0;
    int revision = 0;
    std::string groupId; // winter
    bool isLastInGroup = false;

    int moves = 0;    // left; goes below zero where they aren't limited
    int movesMax = 0; // 0: as many as you like

    static constexpr int sizeX = 4;
    int sizeY() const { return season == Season::Winter ? 5 : 6; }
    int fieldSize = 2;    // summer: 0, 1 or 2, which are 2, 4 or 6 rows
    char fieldType = 'F'; // winter: one of four shapes

    const Engine::DateTime timeStarted = Engine::Clocks::LocalNow();
    int movesBought = 0, bombsBought = 0, tilesBought = 0;
    int comboSunCount = 0, comboRainCount = 0, comboRainbowCount = 0;

    GardenReward reward;
    std::vector<GardenLevelState> initialStates;
    std::vector<GardenLevelGoal> goals;
    std::vector<GardenPieceOccurance> statsPieces;
    std::vector<GardenAdditionOccurance> statsTiles;

    int fieldX() const { return sizeX; }
    int fieldY() const { return 2 * fieldSize + 2; }
    bool HasTile(int x, int y) const; // the shape of the bed on its grid

    void Reset();
    void AddMove(); // one is used
    void SetMoves(int amount);
    void BuyMoves(int amount);
    void BuyBomb() { ++bombsBought; }
    void BuyTile() { ++tilesBought; }
    void AddSpecial(GardenAdditionType special);
    bool HasMoves() const { return moves > 0 || movesMax <= 0; }

    GardenLevelGoal* GetGoal(GardenProduceType produce);
    void AddScore(GardenProduceType produce, int amount, int points);
    bool IsGoalAchieved() const;
    std::string GoalsMissing() const; // what each goal still lacks, by the numbers of the produce: "2:3,10:40"
    void UpdateScore() { OnScoreUpdate.Raise(); }

    GardenPieceType GetRandomPiece() const;
    GardenAdditionType GetRandomAddition() const;
    bool HasAddition(GardenAdditionType type) const;
};

}
