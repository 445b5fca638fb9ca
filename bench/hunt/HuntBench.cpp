/*
 * Measures one refresh of the map, together with the frame after it, while a hunt is on. The game
 * is begun at a fixed time, 60 places are unlocked, and the refuge is set so that a hunt can
 * start. Two checks make sure that the hunt is active and the map open before anything is timed.
 */
#include "Measure.h"
#include "Played.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "engine/draw/driver/Drawing.h"
#include "hunt/HuntManager.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Hourglass.h"
#include "ui/views/GameMember.h"

#include <stdexcept>

// What the map costs while somebody is at home on it.
namespace ThornwakeIsland
{

using namespace Engine;

MEASURE(Hunt)
{
    Stage stage;
    Drawing::Current().IsBlind = true;
    stage.SetUtc(*DateTime::Of(2026, 7, 1));
    Bench::BeginGame(stage);
    int places = 0;
    // The whole group is walked, but only the first 60 are unlocked, so the load stays the same
    // when the content grows.
    for (auto* site : Data::Collection::GetGroup<Data::Explore>("explore"))
        if (++places <= 60) Logic::LockExtension::Unlock(site);
    auto* refuge = Data::Collection::GetObject<Data::Explore>("explore_refuge");
    // A fifth of the maximum: with a maximum of 10 this gives 2.
    refuge->Discover->Amount->RawCurrent = refuge->Discover->Amount->Max * 0.2f;
    Data::Hourglass::EnforceServerTime(true, Clocks::UtcNow());
    stage.Run(5);
    if (HuntManager::GetState().Type != Logic::HuntStateType::Active) throw std::logic_error("nobody is at home");
    GameMember::Find<ExploreMapView>()->Open();
    stage.Run(5);
    if (!GameMember::Find<ExploreMapView>()->IsOpen()) throw std::logic_error("the map isn't open");

    // The view is looked up anew in each round, so the search is part of the price.
    auto refresh = [&]
    {
        GameMember::Find<ExploreMapView>()->Refresh();
        stage.Step();
    };
    Bench::AtMost("a refresh of 60 places while a hunt is on", Bench::Milliseconds(refresh), "ms", 0.15);
}

}
