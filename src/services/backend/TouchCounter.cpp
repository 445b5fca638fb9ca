#include "services/backend/TouchCounter.h"

#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "engine/input/Touches.h"
#include "rules/work/Hourglass.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"
#include "ui/game/Game.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;

// More than two minutes. After a clock was set back nobody knows how long it is, so that counts, too.
static bool IsLongAgo(DateTime time)
{
    return std::abs((Data::Hourglass::ProjectedNow() - time).Ticks) > 2 * TimeSpan::PerMinute;
}

void TouchCounter::OnFrame()
{
    if (!Game::IsReady()) return before.reset();
    const bool hasSlept = IsLongAgo(std::exchange(frame, Data::Hourglass::ProjectedNow())); // the computer, with the game open
    if (!before || hasSlept) OnCome();
    if (!before)
    {
        before = now = GamePast::Of(*Data::Collection::GameData());
        hasPlayed = hasSitting = false;
    }
    else if (hasSlept)
        before = now;
    auto count = std::ranges::count(Touches(), TouchPhase::Began, &Touch::Phase);
    if (!count) return SaveWhenQuiet();
    if (IsQuiet()) OnCome();
    if (!std::exchange(hasSitting, true)) now->Sittings.push_back({App::NewId().substr(0, 8), 0});
    now->Sittings.back().Touches += int(count);
    now->Touched = Data::Hourglass::ProjectedNow();
    now->KeepInGame();
    hasPlayed = true;
}

void TouchCounter::OnCome()
{
    came = Data::Hourglass::ProjectedNow();
    if (auto* backend = SocialManager::GetConnection<BackendConnection>(); backend && backend->IsLoggedIn()) backend->LookAtCloud();
}

bool TouchCounter::IsQuiet() const
{
    return IsLongAgo(std::max(came, now->Touched));
}

bool TouchCounter::HasJustCome() const
{
    return !IsLongAgo(came);
}

// Who only had a look has done nothing that another device would miss.
void TouchCounter::OnLeave()
{
    if (std::exchange(hasPlayed, false)) came = {};
    if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->ForceSaveGame();
}

void TouchCounter::SaveWhenQuiet()
{
    if (!hasPlayed || !IsQuiet()) return;
    OnLeave();
    Game::ScheduleAutoSave();
}

}
