#pragma once

#include "rules/managers/Dial.h"
#include "rules/shop/MissingManager.h"

namespace ThornwakeIsland::Logic
{

// Why somebody can't start at a place, as the player is told: the handle of a dial springs back, the person says something,
// and what the price lacks is offered for gems. When all of that is empty, somebody is refused without a word.
struct Refusal
{
    // Numbers of texts.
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
    Words Toast = Nothing; // at the top of the screen
    MissingManager::Info Missing = nullptr;
};

}
