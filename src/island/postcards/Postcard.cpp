/*
 * Picks the next postcard at random among those that fit the state of the game and haven't been
 * seen, and notes the pick in the preferences. Place settles which view a card has, Fitting
 * gathers the candidates, and Next starts a new round when none is left.
 */
#include "island/postcards/Postcard.h"

#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/Preferences.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"

#include <vector>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

static constexpr Postcard Cards[] = {
    {42900, "explore_reef"},
    {42901, "build_campfire", nullptr, nullptr, 0, true},
    {42902, "build_post_office", "explore_palms"},
    {42903, "explore_beach"},
    {42904, "build_lighthouse", "build_campfire"},
    {42905, "explore_cavern"},
    {42906, "explore_ridge", nullptr, nullptr, -80}, // with the open sea
    {42907, "explore_shallows"},
    {42908, "explore_waterfall", "explore_meadow", "person_barnaby"},
    {42909, "explore_fish_race", "explore_swamp", "person_augusta"},
    {42910, "explore_meadow"},
    {42911, "build_house_1"},
};

// The saved bits go by index, so new cards belong at the end of the table; another order would
// mark the wrong ones as seen.
static constexpr const char* Seen = "postcards_seen"; // a bit for each, in the order of the table

static bool IsThere(const Data::Base* place)
{
    // A build is there once its amount is full, anything else once it isn't sealed.
    if (auto* build = As<Data::Build>(place)) return Logic::BaseExtension::IsFull(build->Amount);
    return place && !Logic::LockExtension::IsSealed(place);
}

const Data::Base* Postcard::Place() const
{
    const Data::Base* place = Collection::GetObject<Data::Base>(View);
    if (Before && !IsThere(place)) place = Collection::GetObject<Data::Base>(Before);
    // An unfinished build has no view, so the card is left out unless Before offers another place.
    return Is<Data::Build>(place) && !IsThere(place) ? nullptr : place;
}

// The postcards that fit the present game and haven't been seen yet, by their numbers in the table.
static std::vector<int> Fitting(int seen)
{
    std::vector<int> fitting;
    for (int i = 0; i < int(std::size(Cards)); ++i)
    {
        const Postcard& card = Cards[i];
        bool hasWriter = !card.Writer || IsThere(Collection::GetObject<Data::Person>(card.Writer));
        if (hasWriter && card.Place() && !(seen >> i & 1)) fitting.push_back(i);
    }
    return fitting;
}

const Postcard& Postcard::Next()
{
    int seen = Preferences::GetInt(Seen);
    std::vector<int> left = Fitting(seen);
    // Setting seen to 0 here makes the save below keep only the new card's bit.
    if (left.empty()) left = Fitting(seen = 0);
    // Nothing fits even in a new round, so the first card is given and nothing is saved.
    if (left.empty()) return Cards[0];
    int next = Random::Shared().OneOf(left);
    Preferences::Set(Seen, seen | 1 << next);
    Preferences::Save();
    return Cards[next];
}

}
