#include "services/backend/CloudSlots.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "rules/installation/Installation.h"
#include "rules/work/Hourglass.h"
#include "save/SaveLoad.h"
#include "services/analytics/AnalyticsManager.h"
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

// Slots 1 and 2 are only emptied, and 3 is kept for customer support.
static constexpr int Quick = 0, Reserved = 3, Mid = 4, Long = 5;
static constexpr int MID_SAVE_LIMIT = 20, LONG_SAVE_LIMIT = 50, MAX_NUM_OF_QUICK_SAVE_GAMES = 1;

// Preferences: the last index that this device knew, and the last that it sent, which may have arrived although no answer
// came. Each is known by the time when it was written.
static constexpr const char *Known = "cloud_known", *Sent = "cloud_sent";
static constexpr const char* SentMark = "cloud_sent_mark";                               // of the game that was sent with that one
static constexpr const char *Place = "cloud_folder", *KnownPlace = "cloud_known_folder"; // the shared one now, and the one of these two

static constexpr const char* None = "none";

static std::string NameOf(const GameStateInfo& index)
{
    return index.lastSaveTime.empty() ? None : index.lastSaveTime;
}

static void Remember(const char* key, const GameStateInfo& index)
{
    Preferences::Set(key, NameOf(index));
    Preferences::Set(KnownPlace, Preferences::GetString(Place));
    Preferences::Save();
}

// What was lost on the way never comes. The next index says so, or each start would wait for it again.
void CloudSlots::TakeTextsAsTheyAre()
{
    for (const std::string& key : Keys())
    {
        const SaveGameInfo* info = gameState.Find(key);
        if (!info || !seen) continue;
        auto text = seen->find(key);
        if (text == seen->end())
            gameState.Forget(key);
        else if (SaveGameInfo found = *info; !found.mark.empty())
        {
            found.mark = text->second;
            gameState.Put(std::move(found));
        }
    }
}

void CloudSlots::Open()
{
    gate = Gate::Open;
    TakeTextsAsTheyAre();
    Remember(Known, gameState);
}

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
                      [self = Ref<CloudSlots>(this), packed, now = Hourglass::ProjectedNow(), callback = std::move(callback)]
                      {
                          if (!self) return;
                          self->isBusySaving = false;
                          if (!*packed) Log::Warn("Something went wrong with preparing data to be sent!");
                          // The time was taken before: the game may have been put away since, and its clock with it.
                          *packed && self->gate == Gate::Open ? self->Upload(**packed, now, callback) : callback(false);
                      });
}

void CloudSlots::SaveGame(const CloudGame& game, Callback callback)
{
    MaySave() ? Upload(game, Hourglass::ProjectedNow(), callback) : callback(false);
}

void CloudSlots::Upload(const CloudGame& game, DateTime now, const Callback& callback)
{
    constexpr size_t LongestText = 285'000;
    gameState.increment = gameState.increment < std::numeric_limits<int>::max() ? gameState.increment + 1 : 0;
    gameState.current = ChooseSlot();
    gameState.lastSaveTime = Hourglass::DateTimeToString(now);
    std::vector<std::string> old = OldKeys();
    gameState.force = false;
    gameState.used = MAX_NUM_OF_QUICK_SAVE_GAMES;
    if (game.Text.size() > LongestText)
    {
        Log::Warn("the game is too long for the cloud");
        return callback(false);
    }

    GameStateInfo index = gameState; // gameState follows once this one is written
    std::string key = GetKey(index.current);
    const std::string mark = game.Mark.empty() ? DataUpdate::MarkOf(game.Text) : game.Mark;
    index.Put({index.increment, game.Progress, key, index.lastSaveTime, game.Id, mark});
    DataUpdate update{.Write = {{key, game.Text}, {CloudFolder::Index, Json::Of(index).Write()}},
                      .Remove = old,
                      .BuiltOn = storedIncrement,
                      .Known = seen};
    const KeyTexts written{{key, mark}, {CloudFolder::Index, DataUpdate::MarkOf(update.Write[CloudFolder::Index])}};
    isBusySaving = true;
    const std::string sentBefore = Preferences::GetString(SentMark);
    Preferences::Set(SentMark, mark);
    Remember(Sent, index);
    auto then = [this, index, written, sentBefore, callback](const Result<Done>& result)
    {
        if (result)
        {
            gameState = index;
            storedIncrement = index.increment;
            for (const auto& [name, mark] : written)
                if (seen) (*seen)[name] = mark;
            Remember(Known, index);
        }
        else if (result.Error == DataUpdate::Outdated)
            Preferences::Set(SentMark, sentBefore); // nothing was written, but the text before may lie there without its index
        OnWritten(result);
        callback(bool(result));
    };
    Outside::Backend->WriteData(std::move(update), {this, then});
}

void CloudSlots::OnWritten(const Result<Done>& result)
{
    isBusySaving = false;
    hasFailed = !result && result.Error != DataUpdate::Outdated;
    if (result)
    {
        forceSaveGame = false;
        return;
    }
    Log::Warn("the game isn't in the cloud: " + result.Error);
    if (!hasFailed) gate = Gate::Unknown;
}

// Whether another device wrote this index. A device that remembers none looks whose game it is.
bool CloudSlots::IsAnothers(const GameStateInfo& index)
{
    std::string known = Preferences::GetString(Known);
    if (!known.empty()) return NameOf(index) != known && NameOf(index) != Preferences::GetString(Sent);
    const SaveGameInfo* newest = index.Find(GetKey(index.current));
    return newest && newest->gameId != AnalyticsManager::GameId.Get();
}

void CloudSlots::ReadIndex(const std::string& text)
{
    GameStateInfo index;
    if (!Json::Read(text).Into(index)) index.used = 1;
    hasAnotherSaved = IsAnothers(index);
    gameState = std::move(index);
    storedIncrement = gameState.increment;
}

std::vector<std::string> CloudSlots::Keys()
{
    return {GetKey(Quick), GetKey(Mid), GetKey(Long)};
}

bool CloudSlots::Names(const std::string& key) const
{
    const SaveGameInfo* info = gameState.Find(key);
    if (!info || !seen || !seen->contains(key)) return false;
    return info->mark.empty() || info->mark == seen->at(key) || IsFromHere(key); // its index may not have been sent
}

bool CloudSlots::IsFromHere(const std::string& key) const
{
    return !hasAnotherSaved && seen && seen->contains(key) && seen->at(key) == Preferences::GetString(SentMark);
}

bool CloudSlots::IsComplete() const
{
    return std::ranges::all_of(Keys(), [this](const std::string& key) { return !gameState.Find(key) || Names(key); });
}

std::string CloudSlots::Missed(const KeyTexts& cloud)
{
    const std::string place = Preferences::GetString(Place), known = Preferences::GetString(Known);
    const bool wasThere = !place.empty() && place == Preferences::GetString(KnownPlace) && known != None;
    return cloud.empty() && wasThere ? known : "";
}

void CloudSlots::TakeIn(const KeyTexts& cloud)
{
    seen.emplace();
    for (const auto& [key, text] : cloud) (*seen)[key] = DataUpdate::MarkOf(text);
}

void CloudSlots::ForgetIndex()
{
    gameState = {};
    storedIncrement = -1;
    hasAnotherSaved = false;
}

void CloudSlots::DeleteAll(std::string waiting, Answer<Done> answer)
{
    auto backup = std::make_shared<std::string>(std::move(waiting));
    auto who = std::make_shared<Answer<Done>>(std::move(answer));
    Worker::RunErrand(
        [backup, saves = Data::Installation::SaveLoad().FindSaveGames()]
        {
            std::string bytes;
            for (const std::string& path : saves)
                if (backup->empty() && !Files::Read(path, bytes)) *backup = SaveLoad::Encode(bytes);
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
