#include "content/records/Amount.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Installation.h"
#include "rules/installation/Upgrade.h"
#include "rules/places/ExploreHelper.h"
#include "rules/wants/Wants.h"

#include <algorithm>

// What is left of each want, between the game that keeps it and the content's wants.
namespace ThornwakeIsland::Data::Upgrade
{

using Logic::BaseExtension::IsFull;

// An empty table says that all wants are used up, but not in a new game, nor in one that stores them in the table `Wants`.
static bool KeepsAmounts(const GameData* game)
{
    return !game->WantAmounts.IsEmpty() || (!Installation::IsNewGame() && game->Wants.IsEmpty());
}

void LoadWantsToCookbook(const GameData* gameData)
{
    if (!KeepsAmounts(gameData)) return;
    for (const auto& [key, want] : Collection::CookBook()->Wants)
    {
        const Amount* saved = gameData->WantAmounts.Get(want->Id);
        if (saved && saved->Unlimited != want->Amount->Unlimited) continue; // once before and for ever now, or the other way round
        want->Amount->RawCurrent = saved ? saved->Current() : 0;
        want->Amount->Unlimited = saved && saved->Unlimited;
    }
}

void TransformWants()
{
    GameData* game = Collection::GameData();
    for (const auto& [old, triggers] : game->Wants)
        if (Want* want = Logic::Wants::GetWant(old->Id))
        {
            want->Amount->RawCurrent = old->Amount->Current();
            want->Amount->Unlimited = old->Amount->Unlimited;
        }

    if (KeepsAmounts(game))
    {
        for (const auto& [key, want] : Collection::CookBook()->Wants)
        {
            if (want->Version <= game->CookBookVersion->Version) continue;
            auto* fresh = New<Amount>();
            fresh->Max = fresh->RawCurrent = want->Amount->Current();
            fresh->Unlimited = want->Amount->Unlimited;
            game->WantAmounts.Set(want->Id, fresh);
        }
        LoadWantsToCookbook(game);
        ValidateWants();
        RegisterGeneratedWants();
    }
    Logic::Wants::SaveWantsToGameData(game);
    game->Wants = nullptr;
    game->Triggers = nullptr;
    game->Recipes = nullptr;
}

// Whether all places that fire a want are done, but for one that is known to be.
static bool AreDone(const List<Text>& triggers, const Location* done = nullptr)
{
    return std::ranges::all_of(triggers,
                               [&](const Text& id)
                               {
                                   auto* place = Collection::GetObject<Location>(id);
                                   return !place || place == done || IsFull(place->Amount) ||
                                          Logic::LocationExtension::IsFound(As<Explore>(place));
                               });
}

static bool IsPerson(const Text& id)
{
    return Is<Person>(Collection::GetObject(id));
}

// Goes through the wants that a place fires and that come to an end, with all that fires them. People are never done: what they
// fire, too, keeps its own count.
template<class Look> static void ForEachWantOf(const Location* place, Look look)
{
    if (const List<int>* keys = Collection::CookBook()->Triggers.Find(place->Id))
        for (int key : *keys)
        {
            Want* want = Logic::Wants::GetWant(key);
            const List<Text>& triggers = *Logic::Wants::GetTriggers(key);
            if (!want->Amount->Unlimited && std::ranges::none_of(triggers, &IsPerson)) look(want, triggers);
        }
}

void ValidateWantsOf(const Build* build)
{
    ForEachWantOf(build, [](Want* want, const List<Text>& triggers) { want->Amount->RawCurrent = AreDone(triggers) ? 0 : 1; });
}

// A site that was found is done, also while it is searched. These two go on telling after that.
static void ValidateWantsOf(const Explore* site)
{
    if (site->Id == "explore_refuge" || site->Id == "explore_meadow") return;
    ForEachWantOf(site,
                  [&](Want* want, const List<Text>& triggers)
                  {
                      if (AreDone(triggers, site)) want->Amount->RawCurrent = 0;
                  });
}

void ValidateWants()
{
    for (const auto& [id, object] : Collection::GameData()->Objects)
    {
        if (auto* build = As<Build>(object); build && IsFull(build->Amount)) ValidateWantsOf(build);
        if (auto* site = As<Explore>(object); Logic::LocationExtension::IsFound(site)) ValidateWantsOf(site);
    }
}

void CleanUpWants()
{
    std::vector<int> used;
    for (const auto& [key, want] : Collection::CookBook()->Wants)
        if (Logic::WantExtension::CanRemove(want)) used.push_back(key);
    Logic::Wants::RemoveTriggers(used);
}

void RegisterGeneratedWants()
{
    for (const auto& [id, object] : Collection::GameData()->Objects)
        if (auto* build = As<Build>(object); build && !build->Generated.IsEmpty())
            Logic::BuffHelper::RegisterWant(build);
        else if (auto* island = As<FriendExplore>(object))
            Logic::ExploreHelper::RegisterFriendExploreWants(island);
}

}
