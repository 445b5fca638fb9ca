#include "services/backend/TouchCounter.h"

#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "engine/input/Touches.h"
#include "rules/work/Hourglass.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"
#include "ui/game/Game.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void TouchCounter::OnFrame()
{
    if (!Game::IsReady()) return before.reset();
    if (!before) before = now = GamePast::Of(*Data::Collection::GameData());
    auto count = std::ranges::count(Touches(), TouchPhase::Began, &Touch::Phase);
    if (!count) return SaveWhenQuiet();
    if (IsQuiet())
        if (auto* backend = SocialManager::GetConnection<BackendConnection>(); backend && backend->IsLoggedIn()) backend->LookAtCloud();
    if (now->Sittings.size() == before->Sittings.size()) now->Sittings.push_back({App::NewId().substr(0, 8), 0});
    now->Sittings.back().Touches += int(count);
    now->Touched = Data::Hourglass::ProjectedNow();
    now->KeepInGame();
}

// Nobody has touched the game for a while, though somebody had begun to play.
bool TouchCounter::IsQuiet() const
{
    constexpr TimeSpan Long{2 * TimeSpan::PerMinute};
    return now->Sittings.size() > before->Sittings.size() && Data::Hourglass::ProjectedNow() - now->Touched > Long;
}

void TouchCounter::SaveWhenQuiet()
{
    if (!IsQuiet() || now->Touched == sent) return;
    sent = now->Touched;
    if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->ForceSaveGame();
    Game::ScheduleAutoSave();
}

}
