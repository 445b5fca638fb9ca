#include "services/backend/CloudSlots.h"

#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "rules/work/Hourglass.h"
#include "save/SaveLoad.h"
#include "services/backend/CloudGame.h"
#include "services/outside/CloudFolder.h"
#include "services/outside/Outside.h"

#include <algorithm>
#include <array>
#include <limits>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Json;
namespace Hourglass = Data::Hourglass;

// Slot 3 is kept for helpers. Older games had several quick slots.
static constexpr int Quick = 0, Reserved = 3, Mid = 4, Long = 5;
static constexpr int MID_SAVE_LIMIT = 20, LONG_SAVE_LIMIT = 50, MAX_NUM_OF_QUICK_SAVE_GAMES = 1;

bool CloudSlots::CanSave() const
{
    if (!Hourglass::IsEnforced()) return false;
    if (forceSaveGame || std::ranges::any_of(std::array{Long, Mid, Quick}, [this](int slot) { return !gameState.Find(GetKey(slot)); }))
        return true;
    constexpr TimeSpan waitTime{30 * TimeSpan::PerMinute};
    TimeSpan passed = Hourglass::ProjectedNow() - Hourglass::DateTimeFromString(gameState.lastSaveTime);
    return passed > waitTime || passed < TimeSpan(); // the clock of another device was wrong
}

int CloudSlots::ChooseSlot() const
{
    auto isDue = [this](int slot, int every) { return !gameState.Find(GetKey(slot)) || gameState.increment % every == 0; };
    return isDue(Long, LONG_SAVE_LIMIT) ? Long : isDue(Mid, MID_SAVE_LIMIT) ? Mid : Quick;
}

std::vector<std::string> CloudSlots::OldKeys() const
{
    constexpr int Most = 100; // the number comes from outside
    std::vector<std::string> keys{"recover"};
    for (int slot = 1; slot < std::min(gameState.used, Most); ++slot)
        if (slot != Reserved && slot != Mid && slot != Long) keys.push_back(GetKey(slot));
    return keys;
}

void CloudSlots::SaveGame(const std::string& bytes, Callback callback)
{
    if (!MaySave()) return callback(false);
    isBusySaving = true;
    auto packed = std::make_shared<std::optional<CloudGame>>();
    Worker::RunErrand([packed, bytes] { *packed = CloudGame::Pack(bytes); },
                      [self = Ref<CloudSlots>(this), packed, callback = std::move(callback)]
                      {
                          if (!self) return;
                          self->isBusySaving = false;
                          *packed ? self->SaveGame(**packed, callback) : callback(false);
                      });
}

void CloudSlots::SaveGame(const CloudGame& game, Callback callback)
{
    constexpr size_t LongestText = 285'000;
    if (!MaySave()) return callback(false);
    gameState.increment = gameState.increment < std::numeric_limits<int>::max() ? gameState.increment + 1 : 0;
    gameState.current = ChooseSlot();
    gameState.lastSaveTime = Hourglass::DateTimeToString(Hourglass::ProjectedNow());
    std::vector<std::string> old = OldKeys();
    gameState.force = false;
    gameState.used = MAX_NUM_OF_QUICK_SAVE_GAMES;
    if (game.Text.size() > LongestText)
    {
        Log::Warn("the game is too long for the cloud");
        return callback(false);
    }

    GameStateInfo index = gameState; // ours follows when this one is there
    std::string key = GetKey(index.current);
    index.Put({index.increment, game.Progress, key, index.lastSaveTime, game.Id});
    DataUpdate update{
        .Write = {{key, game.Text}, {CloudFolder::Index, Json::Of(index).Write()}}, .Remove = old, .BuiltOn = storedIncrement};
    isBusySaving = true;
    Outside::Backend->WriteData(std::move(update), {this, [this, index, callback](const Result<Done>& result)
                                                    {
                                                        if (result)
                                                        {
                                                            gameState = index;
                                                            storedIncrement = index.increment;
                                                        }
                                                        OnWritten(result);
                                                        callback(bool(result));
                                                    }});
}

void CloudSlots::OnWritten(const Result<Done>& result)
{
    isBusySaving = false;
    if (result)
    {
        forceSaveGame = false;
        return;
    }
    Log::Warn("the game isn't in the cloud: " + result.Error);
    if (result.Error != DataUpdate::Outdated) return;
    hasAnotherSaved = true;
    gate = Gate::Unknown;
}

void CloudSlots::ReadIndex(const std::string& text)
{
    GameStateInfo index;
    if (!Json::Read(text).Into(index)) index.used = 1;
    if (index.increment == gameState.increment && index.lastSaveTime == gameState.lastSaveTime)
        hasAnotherSaved = false; // it is our own: only the answer was lost
    gameState = std::move(index);
    storedIncrement = gameState.increment;
}

void CloudSlots::ForgetIndex()
{
    gameState = {};
    storedIncrement = -1;
    hasAnotherSaved = false;
}

void CloudSlots::DeleteAll(Answer<Done> answer)
{
    auto backup = std::make_shared<std::string>();
    auto who = std::make_shared<Answer<Done>>(std::move(answer));
    Worker::RunErrand(
        [backup, saves = Data::Collection::SaveLoad().FindSaveGames()]
        {
            std::string bytes;
            for (const std::string& path : saves)
                if (!Files::Read(path, bytes)) return void(*backup = SaveLoad::Encode(bytes));
        },
        [backup, who]
        {
            DataUpdate update{.Write = {}, .Remove = {}, .BuiltOn = {}};
            for (int slot = Quick; slot <= Long; ++slot) update.Remove.push_back(GetKey(slot));
            update.Remove.insert(update.Remove.end(), {"recover", CloudFolder::Index});
            if (!backup->empty()) update.Write["backup"] = std::move(*backup);
            Outside::Backend->WriteData(std::move(update), std::move(*who));
        });
}

}
