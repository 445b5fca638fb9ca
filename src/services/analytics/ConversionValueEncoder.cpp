/*
 * Check starts a routine that waits until the game is ready and then raises the stored number if
 * the total paid has outgrown it. Start, load, the event of the total and the end of a pause all
 * lead there.
 */
#include "services/analytics/ConversionValueEncoder.h"

#include "content/store/Collection.h"
#include "engine/device/Preferences.h"
#include "ui/game/Game.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

static constexpr const char* Key = "conversionValue";

void ConversionValueEncoder::OnCreate()
{
    instance = this;
    _conversionValue = Preferences::GetInt(Key);
    Collection::OnTotalUSDValue.Add(this, &ConversionValueEncoder::Check);
    Collection::OnAfterLoaded.Add(this, &ConversionValueEncoder::Check);
}

void ConversionValueEncoder::OnPause(bool isPaused)
{
    if (isPaused) return StopRoutines();
    Check();
}

void ConversionValueEncoder::Check()
{
    // Ends a check that still waits, so that they don't pile up.
    StopRoutines();
    Run(Update());
}

Routine ConversionValueEncoder::Update()
{
    co_await Until(&Game::IsReady);
    float dollars = float(Collection::TotalUSDValue()) * 0.01f; // in single precision, or a dollar would count as none
    // The total is in cents: 250 gives 2, and 9900 is held at 63.
    int value = int(std::clamp(std::floor(dollars), 0.f, 63.f));
    if (value <= _conversionValue) co_return;
    _conversionValue = value;
    Preferences::Set(Key, value);
    Preferences::Save();
}

}
