#include "events/pirates/BetChallenge.h"

#include "content/records/items/ResourceId.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "engine/core/Random.h"
#include "rules/stories/Stories.h"
#include "rules/stories/StoryTemplate.h"
#include "story/StoryChoice.h"

#include <algorithm>
#include <array>

namespace ThornwakeIsland
{

using Engine::Random;

static constexpr const char *Start = "story_pirate_bet_start", *Outcome = "story_pirate_bet_outcome",
                            *BetEnding = "story_pirate_bet_ending";

void BetChallenge::TriggerStory(const People& people)
{
    const BetPartData& bet = Data().bet;
    if (size_t(bet.count) >= bet.templates.size()) return TellEnding(people);
    bet.challenger.empty() ? TellStart(people) : TellOutcome(people);
}

// The contest that runs now; when all are over, the last one.
static pugi::xml_document Contest(const BetPartData& bet)
{
    if (bet.templates.empty()) return {};
    return StoryTemplate::Read(bet.templates[size_t(std::clamp(bet.count, 0, int(bet.templates.size()) - 1))]);
}

// What has been paid for is told also when they have left meanwhile.
static void Tell(const pugi::xml_node& story, const char* id, Data::Location* place, const StoryManager::People& people, float progress,
                 bool isPaid = false)
{
    Data::Story* told = StoryTemplate::Make(story, id);
    if (!told) return;
    told->Memory.Add(Logic::Stories::EARNED);
    StoryManager::CreateStory(told, place, people, progress, isPaid, "Pirate Bet");
}

// Draws what a bet costs: shares of the player's stock of some resources, each of which is asked for once.
static void DrawStakes(const pugi::xml_node& choice, int tier)
{
    struct Stake
    {
        const char* Resource;
        double Share;
    };
    constexpr std::array<double, 3> TierFactor = {1, 1.25, 1.5};
    std::vector<Stake> stakes = {{ResourceId::FOOD, -0.3},   {ResourceId::ROPE, -0.27}, {ResourceId::WOOD, -0.24},
                                 {ResourceId::METAL, -0.09}, {ResourceId::COAL, -0.06}, {ResourceId::STONE, -0.15}};
    for (pugi::xml_node line : choice.child("cost").children("itemModifier"))
    {
        if (stakes.empty()) return;
        const Stake drawn = Random::Shared().TakeOne(stakes);
        line.attribute("percentMax") = TierFactor[size_t(std::clamp(tier, 0, 2))] * drawn.Share;
        line.attribute("id") = drawn.Resource;
    }
}

void BetChallenge::TellStart(const People& people)
{
    const BetPartData& bet = Data().bet;
    pugi::xml_document document = Contest(bet);
    pugi::xml_node contest = document.first_child(), contestants = contest.child("contestants");
    pugi::xml_node info = document.select_node("//story[@id='info']").node();
    StoryTemplate::Fill(info, "tokens", std::to_string(bet.count));
    pugi::xml_node leaving = info.child("choice"); // all others stand before it
    for (pugi::xml_node one : contestants.children()) info.insert_copy_before(one.child("info").child("description"), leaving);
    for (pugi::xml_node one : contestants.children()) DrawStakes(info.insert_copy_before(one.child("choice"), leaving), bet.tier);
    Tell(contest.child("intro").child("story"), Start, Place(), people, 0.5f);
}

void BetChallenge::TellOutcome(const People& people)
{
    pugi::xml_document document = Contest(Data().bet);
    pugi::xml_node one =
        document.first_child().child("contestants").find_child_by_attribute("contestant", "id", Data().bet.challenger.c_str());
    bool isWon = Random::Shared().Range(0, 100) < one.attribute("winChance").as_int(100);
    Tell(one.child(isWon ? "win" : "lose").child("story"), Outcome, Place(), people, 2, true);
}

void BetChallenge::TellEnding(const People& people)
{
    pugi::xml_document document = Contest(Data().bet);
    Tell(document.first_child().child("ending").child("story"), BetEnding, Place(), people, 2);
}

void BetChallenge::OnChoice(StoryChoice& choice)
{
    const StoryChoice::Attributes* bet = choice.FindMeta("pirateBet");
    if (!bet || !bet->contains("type") || !bet->contains("id")) return;
    People people = choice.Story()->People.Items();
    if (bet->at("type") == "result") return OnResult(bet->at("id"), people);
    if (bet->at("type") != "choice") return;
    Data().bet.challenger = bet->at("id");
    Report(false);
    TellOutcome(people);
}

void BetChallenge::OnResult(std::string_view result, const People& people)
{
    BetPartData& bet = Data().bet;
    if (result == "complete") return Report(true);
    if ((result != "win" && result != "lose") || bet.challenger.empty()) return; // else a bet of an earlier visit
    bet.challenger.clear();
    if (result == "win") bet.count = std::min(bet.count + 1, int(bet.templates.size()));
    Report(false);
    if (size_t(bet.count) >= bet.templates.size()) TellEnding(people);
}

void BetChallenge::Destroy()
{
    for (const char* story : {Start, BetEnding}) StoryManager::RemoveStory(story, Place());
}

}
