#pragma once

#include "engine/core/Component.h"
#include "rules/managers/Dial.h"

#include <array>
#include <functional>

namespace ThornwakeIsland
{

class BasicView;
class AnyDialView;

// Who takes part in a game. Each has a place of its own in the orders in which games come and go.
enum class Place : uint8_t
{
    // managers
    Achievements,
    Shop,
    Logbook,
    Buildings,
    People,
    LiveEvents,
    Hunt,
    Pirates,
    Damsel,
    Temple,
    MechIsland,
    ValuePacks,
    Cupid,
    Stories,

    // main views
    ResourcesView,
    PeopleView,
    ExploreView,
    ForageView,
    BuildView,
    LaborView,
    CampView,
    ShopView,
    RehabView,
    PartsView,

    // dialogs that keep something of the game
    Fight,
    Garden,
    WinterGarden,
    CardPack,
    Popups,
    LaborTracker,

    Count
};

// A manager, a main view or a dialog that wants to know when games come and go. It takes its place with one line in
// OnCreate, and leaves it by dying; a place that nobody took is passed over.
//
//     void PeopleView::OnCreate() { GameMember::Join(Place::PeopleView, this); }
//
// From then on those of these public methods are called that it has: Init (once, before the first game), Load (a game is
// there), Unload (it goes), Refresh (show everything anew) and Save (a save is coming: put your state into the game).
struct GameMember
{
    template<class T> static void Join(Place place, T* member);

    // The member of this class that joined last, or null.
    template<class T> static T* Find() { return newest<T>.Get(); }

    static const GameMember& At(Place place) { return members[size_t(place)]; }
    static BasicView* ViewAt(Place place) { return At(place).Who ? At(place).View : nullptr; } // or null

    static AnyDialView* DialAt(Place place) { return At(place).Who ? At(place).Dial : nullptr; } // or null
    static AnyDialView* DialAt(Logic::Dial dial);                                                // the dial that shows such places, or null

    static bool IsDialOpen(Place place);

    template<class F> static void ForEachDial(F tell)
    {
        for (Place place : {Place::ForageView, Place::ExploreView, Place::BuildView, Place::LaborView})
            if (AnyDialView* dial = DialAt(place)) tell(*dial);
    }

    static void Redraw(Place place); // calls its Refresh

    // Each calls that method of all members, in an order of its own.
    static void InitAll();
    static void LoadAll();
    static void UnloadAll();
    static void SaveAll();
    static void RefreshAll();

    Engine::Ref<Engine::Trackable> Who{};
    BasicView* View = nullptr;   // Who, if it is a view
    AnyDialView* Dial = nullptr; // Who, if it is a dial
    std::function<void()> Init{}, Load{}, Unload{}, Save{}, Refresh{};

    using Seats = std::array<GameMember, size_t(Place::Count)>;

private:
    template<class T> static inline Engine::Ref<T> newest;
    static Seats members;
};

template<class T> void GameMember::Join(Place place, T* member)
{
    newest<T> = member;
    GameMember& seat = members[size_t(place)];
    seat = {.Who = member};
    if constexpr (std::convertible_to<T*, BasicView*>) seat.View = member;
    if constexpr (std::convertible_to<T*, AnyDialView*>) seat.Dial = member;
    if constexpr (requires { member->Init(); }) seat.Init = [member] { member->Init(); };
    if constexpr (requires { member->Load(); }) seat.Load = [member] { member->Load(); };
    if constexpr (requires { member->Unload(); }) seat.Unload = [member] { member->Unload(); };
    if constexpr (requires { member->Save(); }) seat.Save = [member] { member->Save(); };
    if constexpr (requires { member->Refresh(); }) seat.Refresh = [member] { member->Refresh(); };
}

}
