#include "rules/pirates/Pirates.h"

#include "content/store/Collection.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <limits>

namespace ThornwakeIsland::Pirates
{

using Data::Collection;
using Engine::Random;

bool CanTell(ChallengeType challenge)
{
    auto isThere = [](const char* id) { return Collection::CookBook()->GetRecipe(id) != nullptr; };
    auto isKnown = [](const char* id) { return Collection::GetObject(id) != nullptr; };
    switch (challenge)
    {
    case ChallengeType::GRIND: return std::ranges::all_of(Grinds, isThere);
    case ChallengeType::BET: return std::ranges::all_of(Bets, isThere);
    case ChallengeType::FIGHT:
        return isThere(PetFight) && isThere(PirateFight) && std::ranges::all_of(Crew, isKnown) && std::ranges::all_of(Pets, isKnown);
    case ChallengeType::CAPTAIN: return true;
    }
    return false;
}

FightPartData MakeFight(int tier)
{
    FightPartData fight;
    fight.tier = tier;
    fight.pirateId = Random::Shared().OneOf(Crew);
    fight.petId = Random::Shared().OneOf(Pets);
    return fight;
}

GrindPartData MakeGrind(int tier, int numberOfTries)
{
    GrindPartData grind;
    grind.seed = Random::Shared().Range(0, std::numeric_limits<int>::max() - 1);
    grind.templateIndex = Random::Shared().Range(0, int(Grinds.size()));
    grind.tier = tier;
    grind.numberOfTries = numberOfTries;
    return grind;
}

BetPartData MakeBet(int tier)
{
    BetPartData bet;
    bet.tier = tier;
    std::vector<std::string> left(Bets.begin(), Bets.end());
    while (!left.empty()) bet.templates.push_back(Random::Shared().TakeOne(left));
    return bet;
}

}
