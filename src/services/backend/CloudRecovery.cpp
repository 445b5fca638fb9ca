#include "services/backend/CloudRecovery.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "rules/installation/Installation.h"
#include "rules/managers/LaborManager.h"
#include "rules/work/Hourglass.h"
#include "services/backend/FetchedGame.h"
#include "services/backend/RecoveryView.h"
#include "services/outside/CloudFolder.h"
#include "services/outside/Outside.h"
#include "ui/game/Game.h"

#include <fmt/format.h>
#include <zlib.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;
using Gate = CloudSlots::Gate;
namespace Hourglass = Data::Hourglass;

void CloudRecovery::SaveGame(const std::string& bytes)
{
    if (checking.IsRunning() || !slots.CanSave()) return;
    if (slots.gate == Gate::Unknown) return GetInfo();
    slots.SaveGame(bytes,
                   [this](bool)
                   {
                       if (slots.gate == Gate::Unknown) GetInfo(); // another device was faster
                   });
}

void CloudRecovery::GetInfo()
{
    if (!checking.IsRunning()) home.Run(checking, Check());
}

Routine CloudRecovery::Read(std::vector<std::string> keys)
{
    texts.reset();
    Outside::Backend->ReadData(keys, {this, [this](const Result<KeyTexts>& result) { texts = result; }});
    co_await Until([this] { return texts.has_value(); });
    if (!*texts) Log::Warn("the cloud can't be read: " + texts->Error);
}

Routine CloudRecovery::Look(std::vector<std::string> keys, int leastProgress)
{
    found.reset();
    co_await Read(keys);
    if (!*texts) co_return;
    auto game = std::make_shared<std::optional<CloudGame>>();
    auto look = [game, texts = **texts, isAnySlot = keys.empty(), leastProgress]
    {
        for (const auto& [key, text] : texts)
        {
            if (text.empty() || (isAnySlot && !key.starts_with("saveGame"))) continue;
            *game = CloudGame::Unpack(text);
            if (*game && (*game)->Progress >= leastProgress) return;
        }
        game->reset();
    };
    co_await Finished(Worker::RunErrand(look));
    found = std::move(*game);
}

// ---- Which game is further ----

Routine CloudRecovery::Check()
{
    slots.gate = Gate::Unknown; // and it stays so when the cloud doesn't answer
    co_await Read({CloudFolder::Index});
    if (!*texts) co_return;
    auto index = (*texts)->find(CloudFolder::Index);
    if (index != (*texts)->end())
    {
        slots.ReadIndex(index->second);
        co_await Until([] { return Game::IsReady() && Hourglass::IsChecked(); });
        co_await Compare();
    }
    else
    {
        slots.ForgetIndex();
        slots.Open();
    }
}

Routine CloudRecovery::Compare()
{
    if (slots.gameState.force)
    {
        co_await Look({"recover"}, 0);
        if (!*texts) co_return;
        if (found && MayTakeForced()) co_return co_await Restore(true);
    }
    found.reset();
    Installation::RecalculateProgress();
    int progress = Installation::Progress();
    std::string key = CloudSlots::GetKey(slots.gameState.current);
    const SaveGameInfo* newest = slots.gameState.Find(key);
    if (slots.gameState.used > 0 && (!newest || slots.hasAnotherSaved || newest->progress > progress))
    {
        if (newest) co_await Look({key}, 0);
        if (newest && *texts && !(*texts)->contains(key) && MayStillCome()) co_return;
        if (!found) co_await Look({}, slots.hasAnotherSaved ? progress : progress + 1);
        if (!*texts) co_return;
    }
    if (!found)
        slots.Open();
    else if (found->IsTooNew())
    {
        Log::Warn("the cloud has a game of a newer version, and keeps it");
        slots.gate = Gate::Closed;
    }
    else
        co_await Ask();
}

// A shared folder may bring the index before the game that it names. This run leaves the cloud alone until that is there; the next
// one no longer waits for the same.
bool CloudRecovery::MayStillCome()
{
    constexpr const char* Awaited = "cloud_awaited";
    if (!awaitedBefore) awaitedBefore = Preferences::GetString(Awaited);
    if (*awaitedBefore == slots.gameState.lastSaveTime) return false;
    Preferences::Set(Awaited, slots.gameState.lastSaveTime);
    Preferences::Save();
    Log::Warn("the newest game isn't in the cloud yet");
    return true;
}

// When this island was played last: now, or before it was opened a moment ago.
static DateTime LastPlayed()
{
    const auto* labor = Logic::LaborManager::Instance();
    const Logic::LaborGain* away = labor ? labor->Gain().get() : nullptr;
    const Data::LaborTracking* tracking = Collection::World()->LaborTracking;
    DateTime now = Hourglass::ProjectedNow();
    if (away && now - away->End > TimeSpan::FromMinutes(1)) return now;
    DateTime left = away ? away->Start : tracking ? tracking->Start : DateTime();
    return left == DateTime() ? now : left; // it has only begun
}

Routine CloudRecovery::Ask()
{
    Ref<RecoveryView> view = RecoveryView::instance;
    if (!view) co_return;
    choice.reset();
    const SaveGameInfo* info = slots.gameState.Find(CloudSlots::GetKey(slots.gameState.current));
    view->Show(GameSummary::Of(*Collection::GameData()), LastPlayed(), *found,
               Hourglass::DateTimeFromString(info ? info->lastSaveTime : ""), {this, [this](bool isWanted) { choice = isWanted; }});
    co_await Until([this, view] { return choice || !view; });
    if (!choice) co_return; // its scene has gone
    if (*choice) co_return co_await Restore(false);
    slots.Open();
}

// ---- Going on with the other one ----

static constexpr const char *Taken = "recovered_game", *Tried = "recovered_game_tried", *Tries = "recovered_game_tries";

static std::string MarkOf(const CloudGame& game)
{
    return fmt::format("{:x}-{}", crc32(0, reinterpret_cast<const Bytef*>(game.Text.data()), uInt(game.Text.size())), game.Text.size());
}

static bool NoteTaken(const CloudGame& forced)
{
    Preferences::Set(Taken, MarkOf(forced));
    Preferences::Delete(Tries);
    return Preferences::Save();
}

// A game that customer support has put there is restored once, after at most three tries. One that couldn't be deleted from the cloud, or
// never gets ready here, would come back at every start.
bool CloudRecovery::MayTakeForced() const
{
    constexpr int Most = 3;
    const std::string mark = MarkOf(*found);
    if (found->IsTooNew() || Preferences::GetString(Taken) == mark) return false;
    int tries = Preferences::GetString(Tried) == mark ? Preferences::GetInt(Tries) + 1 : 1;
    if (tries == Most) return NoteTaken(*found);
    Preferences::Set(Tried, mark);
    Preferences::Set(Tries, tries);
    return Preferences::Save();
}

// First the game from the cloud is made ready here, and then it is uploaded as the newest one: if the program ends
// before, the next start finds everything as it was.
Routine CloudRecovery::Restore(bool isForced)
{
    slots.gate = Gate::Closed;
    if (!Game::ReloadWithGame(found->Bytes)) co_return;
    co_await Until(&Game::IsReady);
    if (FetchedGame::HasFailed()) co_return;
    if (isForced) NoteTaken(*found);
    slots.Open();
    slots.ForceSaveGame();
    slots.SaveGame(*found, [this](bool) { slots.ForceSaveGame(); }); // the next save, with what was played since, follows at once
}

}
