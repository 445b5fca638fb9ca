#include "game/GameSaving.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/backend/BackendConnection.h"
#include "services/backend/SaveListeners.h"
#include "services/social/SocialManager.h"
#include "ui/messages/ToastView.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

static constexpr int CantBeSaved = 30854;
static constexpr double LongestWait = 4, TellAgain = 180;

std::optional<std::string> GameSaving::Capture()
{
    if (isOver || !Installation::IsGameDataLoaded()) return {};
    GameMember::SaveAll();
    std::optional<std::string> bytes = Installation::SaveLoad().GameDataToByteArray(Collection::GameData());
    if (bytes) return bytes;
    AnalyticsManager::LogCrash("Game.AsyncSaveTask, byteData length :null");
    OnSaved({.Path = {}, .Error = "The game can't be written", .Stack = {}, .Bytes = {}});
    return {};
}

bool GameSaving::IsSaving() const
{
    return isUnderWay && Time::RealNow() - begun < LongestWait;
}

void GameSaving::Step()
{
    if (!isScheduled || IsSaving()) return;
    isScheduled = false;
    Log::Info("trying to save!");
    if (isUnderWay)
        Log::Info(fmt::format("Saving too fast, please wait: the last save has taken {:.0f} s so far", Time::RealNow() - begun));
    if (isOver) Log::Info("Saving Prevented!");
    std::optional<std::string> bytes = Capture();
    if (!bytes) return;
    isUnderWay = true;
    begun = Time::RealNow();
    auto then = [self = Ref<GameSaving>(this), save = SaveListeners::Begin()](const SaveResult& result)
    {
        SaveListeners::End(save, result.Error);
        if (self) self->OnSaved(result);
    };
    Installation::SaveLoad().SaveGameAsync(std::move(*bytes), then);
}

void GameSaving::SaveNow()
{
    std::optional<std::string> bytes = Capture();
    if (!bytes) return;
    isScheduled = false;
    SaveLoad& saves = Installation::SaveLoad();
    saves.CancelSaveAsync(); // this one is newer
    saves.SaveGame(*bytes);
    SaveListeners::End(SaveListeners::Begin(), saves.errorMessage);
    OnSaved({.Path = {}, .Error = saves.errorMessage, .Stack = {}, .Bytes = std::move(*bytes)});
}

bool GameSaving::Replace(std::string bytes)
{
    if (isOver) return false;
    SaveNow();
    SaveLoad& saves = Installation::SaveLoad();
    saves.SaveGame(std::move(bytes));
    isOver = saves.errorMessage.empty();
    OnSaved({.Path = {}, .Error = saves.errorMessage, .Stack = {}, .Bytes = {}});
    return isOver;
}

bool GameSaving::End()
{
    SaveNow();
    return !std::exchange(isOver, true);
}

void GameSaving::OnSaved(const SaveResult& result)
{
    isUnderWay = false;
    SaveLoad& saves = Installation::SaveLoad();
    saves.errorMessage.clear();
    saves.errorStack.clear();
    if (result.Error.empty())
    {
        auto* backend = SocialManager::GetConnection<BackendConnection>();
        if (backend && !result.Bytes.empty()) backend->SaveGame(result.Bytes);
        return toldOfFailure.reset();
    }
    if (toldOfFailure && Time::RealNow() - *toldOfFailure < TellAgain) return;
    toldOfFailure = Time::RealNow();
    ToastView::AddToastMessage(Localization::Get(CantBeSaved), 6);
}

}
