/*
 * Passes the steps of a game's life on to those who hold a seat. Each step has its own table of
 * places; Tell walks through it and calls the matching function of each seat that has one. The
 * seats lie in one static array, which starts with a few rule managers and is filled further by
 * Join. A place missing from a step's table isn't called in that step, even if its member has the
 * method.
 */
#include "ui/views/GameMember.h"

#include "engine/core/Log.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/managers/BuildManager.h"
#include "rules/people/PersonManager.h"
#include "rules/shop/ShopManager.h"
#include "ui/dials/AnyDialView.h"

#include <span>

namespace ThornwakeIsland
{

using enum Place;

static constexpr Place InitOrder[] = {ResourcesView, PeopleView, ExploreView, ForageView, BuildView,
                                      LaborView,     CampView,   ShopView,    RehabView,  PartsView};

// Most managers load before the main views, but Cupid and Stories come after them.
static constexpr Place LoadOrder[] = {
    Achievements, Shop,      Logbook,    Buildings,  People,        LiveEvents, Hunt,        Pirates,
    Damsel,       Temple,    MechIsland, ValuePacks, ResourcesView, PeopleView, ExploreView, ForageView,
    BuildView,    LaborView, CampView,   ShopView,   RehabView,     PartsView,  Cupid,       Stories,
};

// The main views go in the reverse of their loading order, after the managers and dialogs.
static constexpr Place UnloadOrder[] = {
    Stories,   People,   LiveEvents, Hunt,      Pirates,      Damsel,     Temple,      MechIsland,   ValuePacks,
    Cupid,     Logbook,  Fight,      Garden,    WinterGarden, CardPack,   Popups,      LaborTracker, PartsView,
    RehabView, ShopView, CampView,   LaborView, BuildView,    ForageView, ExploreView, PeopleView,   ResourcesView,
};

static constexpr Place SaveOrder[] = {Garden, WinterGarden, Pirates, Hunt, Damsel, Temple, Logbook};

static constexpr Place RefreshOrder[] = {Hunt,      PeopleView,    ExploreView, ForageView, BuildView,
                                         LaborView, ResourcesView, CampView,    ShopView,   RehabView};

// Managers of the rules are there from the beginning; all others join.
static GameMember::Seats WithManagers()
{
    // These seats have no Who, since their functions are static or look up their object when
    // called.
    GameMember::Seats seats;
    auto at = [&seats](Place place) -> GameMember& { return seats[size_t(place)]; };
    at(Achievements).Load = [] { AchievementManager::Load(); };
    at(Shop).Load = [] { ShopManager::Load(); };
    at(Buildings).Load = []
    {
        if (auto* buildings = Logic::BuildManager::Instance()) buildings->Load();
    };
    at(People).Unload = [] { Logic::PersonManager::Unload(); };
    return seats;
}

GameMember::Seats GameMember::members = WithManagers();

// Calls one method of all that have it. What one of them throws is logged, and the others still have their turn.
static void Tell(std::span<const Place> order, std::function<void()> GameMember::* method, std::string_view what)
{
    for (Place place : order)
    {
        const GameMember& member = GameMember::At(place);
        // A Who that was set and is now null belongs to a dead member, whose functions still hold
        // its old pointer. One that was never set is a manager's seat and is called.
        if (member.Who.WasSet() && !member.Who) continue;
        // Calls a copy, so the function survives even if its seat is taken anew meanwhile.
        if (auto call = member.*method) Engine::Log::Guard(what, member.Who.Get(), call);
    }
}

void GameMember::Redraw(Place place)
{
    // Needs a living Who, so the managers' own seats are never redrawn.
    if (const GameMember& member = At(place); member.Who && member.Refresh) member.Refresh();
}

AnyDialView* GameMember::DialAt(Logic::Dial dial)
{
    switch (dial)
    {
    case Logic::Dial::Explore: return DialAt(ExploreView);
    case Logic::Dial::Forage: return DialAt(ForageView);
    case Logic::Dial::Build: return DialAt(BuildView);
    case Logic::Dial::Labor: return DialAt(LaborView);
    case Logic::Dial::None: break;
    }
    return nullptr;
}

bool GameMember::IsDialOpen(Place place)
{
    const AnyDialView* dial = DialAt(place);
    // A place without a dial counts as closed.
    return dial && dial->IsOpen();
}

void GameMember::InitAll()
{
    Tell(InitOrder, &GameMember::Init, "first step of ");
}

void GameMember::LoadAll()
{
    Tell(LoadOrder, &GameMember::Load, "loading of ");
}

void GameMember::UnloadAll()
{
    Tell(UnloadOrder, &GameMember::Unload, "unloading of ");
}

void GameMember::SaveAll()
{
    Tell(SaveOrder, &GameMember::Save, "saving of ");
}

void GameMember::RefreshAll()
{
    Tell(RefreshOrder, &GameMember::Refresh, "refreshing of ");
}

}
