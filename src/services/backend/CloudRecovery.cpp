#include "services/backend/CloudRecovery.h"

#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/Preferences.h"
#include "rules/work/Hourglass.h"
#include "services/backend/RecoveryView.h"
#include "services/outside/CloudFolder.h"
#include "services/outside/Outside.h"
#include "shell/game/Game.h"
#include "shell/start/FetchedGame.h"

#include <fmt/format.h>
#include <zlib.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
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
        slots.gate = Gate::Open;
    }
}

Routine CloudRecovery::Compare()
{
    if (slots.gameState.force)
    {
        co_await Look({"recover"}, 0);
        if (!*texts) co_return;
        if (found && IsForcedAnew()) co_return co_await Restore();
    }
    found.reset();
    Collection::RecalculateProgress();
    int further = Collection::Progress() + (slots.hasAnotherSaved ? 0 : 1); // what was played on is worth a question, too
    std::string key = CloudSlots::GetKey(slots.gameState.current);
    const SaveGameInfo* newest = slots.gameState.Find(key);
    if (slots.gameState.used > 0 && (!newest || newest->progress >= further))
    {
        if (newest) co_await Look({key}, 0);
        if (!found) co_await Look({}, further);
        if (!*texts) co_return;
    }
    slots.hasAnotherSaved = false;
    if (!found)
        slots.gate = Gate::Open;
    else if (found->IsTooNew())
    {
        Log::Warn("the cloud has a game of a newer version, and keeps it");
        slots.gate = Gate::Closed;
    }
    else
        co_await Ask();
}

Routine CloudRecovery::Ask()
{
    Ref<RecoveryView> view = RecoveryView::instance;
    if (!view) co_return;
    choice.reset();
    const SaveGameInfo* info = slots.gameState.Find(CloudSlots::GetKey(slots.gameState.current));
    view->Show(GameSummary::Of(*Collection::GameData()), *found, Hourglass::DateTimeFromString(info ? info->lastSaveTime : ""),
               {this, [this](bool isWanted) { choice = isWanted; }});
    co_await Until([this, view] { return choice || !view; });
    if (!choice) co_return; // its scene has gone
    if (*choice) co_return co_await Restore();
    slots.gate = Gate::Open;
}

// ---- Going on with the other one ----

// What couldn't be taken out of the cloud would come back at every start.
bool CloudRecovery::IsForcedAnew() const
{
    constexpr const char* LastForced = "recovered_game";
    std::string mark =
        fmt::format("{:x}-{}", crc32(0, reinterpret_cast<const Bytef*>(found->Text.data()), uInt(found->Text.size())), found->Text.size());
    if (found->IsTooNew() || Preferences::GetString(LastForced) == mark) return false;
    Preferences::Set(LastForced, mark);
    return Preferences::Save();
}

// It becomes the newest one in the cloud, too. But nobody waits long for that: it is here already.
Routine CloudRecovery::Restore()
{
    constexpr double Longest = 5;
    auto isOver = [end = Time::RealNow() + Longest] { return Time::RealNow() > end; };
    co_await Until([=] { return Hourglass::IsEnforced() || isOver(); });
    slots.gate = Gate::Open;
    slots.ForceSaveGame();
    isUploaded = false;
    slots.SaveGame(*found, [this](bool) { isUploaded = true; });
    co_await Until([=, this] { return isUploaded || isOver(); });

    slots.gate = Gate::Closed;
    if (!Game::ReloadWithGame(std::move(found->Bytes))) co_return;
    co_await Until(&Game::IsReady);
    if (FetchedGame::HasFailed()) co_return;
    slots.gate = Gate::Open;
    slots.ForceSaveGame();
}

}
