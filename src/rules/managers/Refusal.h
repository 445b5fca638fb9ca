#pragma once

#include "rules/shop/MissingManager.h"

namespace ThornwakeIsland
{
class AnyDialView;
}

namespace ThornwakeIsland::Logic
{

// The dials on which people are dropped.
enum class Dial
{
    None,
    Explore,
    Forage,
    Build,
    Labor
};

// Why somebody can't start at a place, as the player is told: the handle of a dial springs back, the person says something,
// and what the price lacks is offered for gems. Nothing of it is a refusal without a word.
struct Refusal
{
    // Texts.
    enum Words
    {
        Nothing = 0,
        CantBeBought = 166,
        CantDoThat = 320,
        SomebodyIsThere = 321,
        NotYetSearched = 322,
        TooDear = 323,
        NothingLeft = 324,
        CantTakeIt = 325,
        NoneLeftForYou = 326,
        PlaceIsFull = 327,
        SiteIsBusy = 328,
        AlreadyBuilt = 329,
        NoBirds = 575,
        OnlyBirds = 576,
        OnlyHisMedicine = 722,
        MedicineIsHis = 723,
    };

    Dial Bounces = Dial::None;
    Words Says = Nothing;  // in a bubble at the person's card
    Words Toast = Nothing; // for everybody to read
    MissingManager::Info Missing = nullptr;

    void Tell() const;
};

// The one on the screen, or null.
AnyDialView* Find(Dial dial);

}
