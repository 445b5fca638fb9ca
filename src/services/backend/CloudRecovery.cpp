#include "services/backend/CloudRecovery.h"

#include "content/language/Localization.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "rules/installation/Installation.h"
#include "rules/managers/LaborManager.h"
#include "rules/work/Hourglass.h"
#include "services/backend/FetchedGame.h"
#include "services/backend/RecoveryView.h"
#include "services/backend/TouchCounter.h"
#include "services/outside/CloudFolder.h"
#include "services/outside/Outside.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;
using Gate = CloudSlots::Gate;
namespace Hourglass = Data::Hourglass;

static constexpr int CantBeReached = 46090, OnItsWay = 46099, TakesNothing = 46200;

void CloudRecovery::SaveGame(const std::string& bytes)
{
    if (checking.IsRunning() || !slots.CanSave()) return;
    if (slots.gate == Gate::Unknown) return GetInfo();
    if (TouchCounter::instance->HasJustCome()) return; // the game of another device would come late, and find this one in its place
    slots.SaveGame(bytes,
                   [this](bool isUploaded)
                   {
                       if (isUploaded) told.erase(TakesNothing);
                       if (slots.gate == Gate::Unknown) GetInfo(); // another device was faster
                       if (slots.hasFailed) home.Run(Tell(TakesNothing));
                   });
}

void CloudRecovery::GetInfo()
{
    if (!checking.IsRunning() && slots.gate != Gate::Closed) home.Run(checking, Check());
}

Routine CloudRecovery::Read(std::vector<std::string> keys)
{
    texts.reset();
    Outside::Backend->ReadData(keys, {this, [this](const Result<KeyTexts>& result) { texts = result; }});
    co_await Until([this] { return texts.has_value(); });
    if (!*texts) Log::Warn("the cloud can't be read: " + texts->Error);
}

Routine CloudRecovery::LookForForced()
{
    found.reset();
    co_await Read({"recover"});
    if (!*texts || !(*texts)->contains("recover")) co_return;
    auto game = std::make_shared<std::optional<CloudGame>>();
    co_await Finished(Worker::RunErrand([game, text = (**texts).at("recover"), shipped = *Collection::CookBookVersion()]
                                        { *game = CloudGame::Unpack(text, &shipped); }));
    found = std::move(*game);
}

// Once, until it works again: each save would tell it anew.
Routine CloudRecovery::Tell(int text)
{
    if (!told.insert(text).second) co_return;
    co_await Until(&Game::IsReady);
    ToastView::AddToastMessage(Localization::Get(text), 6);
}

// ---- Which game is further ----

Routine CloudRecovery::Check()
{
    constexpr float LookAgain = 20;
    while (true)
    {
        isComplete = true;
        co_await CheckNow();
        if (isComplete) co_return void(told.erase(OnItsWay));
        co_await Tell(OnItsWay);
        co_await Wait(LookAgain);
    }
}

Routine CloudRecovery::CheckNow()
{
    slots.gate = Gate::Unknown; // and it stays so when the cloud doesn't answer
    found.reset();
    std::vector<std::string> keys = CloudSlots::Keys();
    keys.insert(keys.end(), {CloudFolder::Index, "backup"});
    co_await Read(keys);
    if (!*texts) co_return co_await Tell(CantBeReached);
    const KeyTexts cloud = **texts;
    auto index = cloud.find(CloudFolder::Index);
    index == cloud.end() ? slots.ForgetIndex() : slots.ReadIndex(index->second);
    slots.TakeIn(cloud);
    co_await Until([] { return Game::IsReady() && Hourglass::IsChecked(); });
    const std::string missed = CloudSlots::Missed(cloud);
    if (!missed.empty() && MayStillCome(missed, TimeSpan::FromDays(1))) co_return co_await Tell(CantBeReached);
    told.erase(CantBeReached);
    co_await Compare(cloud);
}

// ---- Which of the cloud's games to offer ----

namespace
{

struct Candidate
{
    enum Kind : uint8_t
    {
        Newest,
        FromHere, // the newest, too: this device may have lost it since
        Unknown,  // to the index
        Older
    };
    std::string Key;
    Kind Is;
    int LeastProgress;
};

struct Choice
{
    std::optional<CloudGame> Game;
    std::string Key;     // where it lies
    bool IsHalf = false; // a text that the index doesn't know can't be read
};

}

static std::vector<Candidate> CandidatesOf(const CloudSlots& slots, const KeyTexts& cloud, int progress)
{
    std::vector<Candidate> candidates;
    const SaveGameInfo* newest = slots.gameState.Find(CloudSlots::GetKey(slots.gameState.current));
    const bool mayBeFurther = slots.gameState.used > 0 && (!newest || slots.hasAnotherSaved || newest->progress > progress);
    if (mayBeFurther && newest)
        candidates.push_back({newest->keyId, Candidate::Newest, 0});
    else if (newest && slots.IsFromHere(newest->keyId))
        candidates.push_back({newest->keyId, Candidate::FromHere, 0});
    for (const std::string& key : CloudSlots::Keys())
        if (cloud.contains(key) && !slots.Names(key))
            candidates.push_back({key, Candidate::Unknown, progress});
        else if (mayBeFurther)
            candidates.push_back({key, Candidate::Older, slots.hasAnotherSaved ? progress : progress + 1});
    return candidates;
}

// The first game in which something was done that isn't in this past. Older ones count only when the newest can't be read.
static Choice ChooseFrom(const std::vector<Candidate>& candidates, const KeyTexts& cloud, const GamePast& past,
                         const Data::CookBookVersion& shipped)
{
    Choice choice;
    bool isNewestThere = false;
    for (const Candidate& candidate : candidates)
    {
        auto text = cloud.find(candidate.Key);
        if (text == cloud.end() || text->second.empty() || (isNewestThere && candidate.Is == Candidate::Older)) continue;
        std::optional<CloudGame> game = CloudGame::Unpack(text->second, &shipped);
        choice.IsHalf |= !game && candidate.Is == Candidate::Unknown;
        isNewestThere |= game && candidate.Is == Candidate::Newest;
        if (!game || game->Progress < candidate.LeastProgress || past.Contains(game->Past)) continue;
        if (candidate.Is == Candidate::FromHere && game->Past.Sittings.empty()) continue; // nobody has touched it
        choice.Game = std::move(game);
        choice.Key = candidate.Key;
        break;
    }
    return choice;
}

Routine CloudRecovery::Compare(KeyTexts cloud)
{
    if (slots.gameState.force)
    {
        co_await LookForForced();
        if (!*texts) co_return;
        if (found && found->IsTooNew) co_return LeaveToNewerProgram();
        if (found && MayTakeForced()) co_return co_await Restore(true);
        found.reset();
    }
    Installation::RecalculateProgress();
    auto chosen = std::make_shared<Choice>();
    co_await Finished(Worker::RunErrand([chosen, candidates = CandidatesOf(slots, cloud, Installation::Progress()), cloud,
                                         past = GamePast::Of(*Collection::GameData()), shipped = *Collection::CookBookVersion()]
                                        { *chosen = ChooseFrom(candidates, cloud, past, shipped); }));
    found = std::move(chosen->Game);
    const std::string& index = slots.gameState.lastSaveTime;
    const bool isAnEveningThere = found && !slots.Names(chosen->Key); // which the index doesn't know
    const bool isNewestThere = slots.Names(CloudSlots::GetKey(slots.gameState.current));
    isComplete =
        slots.IsComplete() || !MayStillCome(index, isAnEveningThere || isNewestThere ? TimeSpan::FromMinutes(5) : TimeSpan::FromDays(1));
    if (!isComplete) co_return;
    isComplete = found || !chosen->IsHalf || !MayStillCome(index, TimeSpan::FromDays(1));
    if (!isComplete) co_return;
    if (!found)
        slots.Open();
    else if (found->IsTooNew)
        LeaveToNewerProgram();
    else
        co_await Ask();
}

void CloudRecovery::LeaveToNewerProgram()
{
    constexpr int PlayedOnWithNewerContent = 30864;
    Log::Warn("the cloud has a game of a newer version, and keeps it");
    slots.gate = Gate::Closed;
    ToastView::AddToastMessage(Localization::Get(PlayedOnWithNewerContent), 8);
}

// A shared folder may bring the index before the games that it names, or after them. Until all are there, the cloud is left alone, but not
// for ever: what was lost on the way never comes, and neither does what gave way to the file of a device that saved at the same time.
bool CloudRecovery::MayStillCome(const std::string& index, TimeSpan longest)
{
    constexpr const char *Awaited = "cloud_awaited", *Since = "cloud_awaited_since";
    const std::string name = "after " + index;
    const DateTime now = Hourglass::ProjectedNow(), since = Hourglass::DateTimeFromString(Preferences::GetString(Since));
    if (Preferences::GetString(Awaited) != name || now < since)
    {
        Preferences::Set(Awaited, name);
        Preferences::Set(Since, Hourglass::DateTimeToString(now));
        Preferences::Save();
    }
    else if (now - since > longest)
        return false;
    Log::Warn("the cloud isn't complete yet");
    return true;
}

// What was done to this island before it was opened a moment ago. After a minute, what was done since counts, too.
static GamePast OwnPast()
{
    const auto* labor = Logic::LaborManager::Instance();
    const Logic::LaborGain* away = labor ? labor->Gain().get() : nullptr;
    const Data::LaborTracking* tracking = Collection::World()->LaborTracking;
    const DateTime now = Hourglass::ProjectedNow();
    const bool isPlayedOn = away && now - away->End > TimeSpan::FromMinutes(1);
    GamePast past = isPlayedOn ? GamePast::Of(*Collection::GameData()) : TouchCounter::instance->BeforeThisSitting();
    if (past.Touched != DateTime() || Installation::IsNewGame()) return past; // a new one that nobody has touched is nobody's loss
    past.Touched = isPlayedOn ? now : away ? away->Start : tracking ? tracking->Start : now;
    return past;
}

Routine CloudRecovery::Ask()
{
    Ref<RecoveryView> view = RecoveryView::instance;
    if (!view) co_return;
    choice.reset();
    GameSummary own = GameSummary::Of(*Collection::GameData());
    own.Past = OwnPast();
    const SaveGameInfo* info = slots.gameState.Find(CloudSlots::GetKey(slots.gameState.current));
    if (found->Past.Touched == DateTime()) found->Past.Touched = Hourglass::DateTimeFromString(info ? info->lastSaveTime : "");
    view->Show(own, *found, {this, [this](RecoveryView::Choice answer) { choice = answer; }});
    co_await Until([this, view] { return choice || !view; });
    if (!choice) co_return; // its scene has gone
    switch (*choice)
    {
    case RecoveryView::Choice::Here: slots.Open(); break;
    case RecoveryView::Choice::There: co_await Restore(false); break;
    case RecoveryView::Choice::Later: slots.gate = Gate::Closed; break;
    }
}

// ---- Going on with the other one ----

static constexpr const char *Taken = "recovered_game", *Tried = "recovered_game_tried", *Tries = "recovered_game_tries";

static bool NoteTaken(const CloudGame& forced)
{
    Preferences::Set(Taken, forced.Mark);
    Preferences::Delete(Tries);
    return Preferences::Save();
}

// A game that customer support has put there is restored once, after at most three tries. One that couldn't be deleted from the cloud, or
// never gets ready here, would come back at every start.
bool CloudRecovery::MayTakeForced() const
{
    constexpr int Most = 3;
    const std::string& mark = found->Mark;
    if (Preferences::GetString(Taken) == mark) return false;
    int tries = Preferences::GetString(Tried) == mark ? Preferences::GetInt(Tries) + 1 : 1;
    if (tries == Most) return NoteTaken(*found);
    Preferences::Set(Tried, mark);
    Preferences::Set(Tries, tries);
    return Preferences::Save();
}

// Nothing changes in the cloud before the game from there is ready here: if the program ends before, the next start finds everything as it
// was. Then the next upload makes it the newest one. That waits like any other, as a later evening may still be on its way; but a game that
// was put there for the player takes the place of all others at once, or they would be asked about these.
Routine CloudRecovery::Restore(bool isForced)
{
    slots.gate = Gate::Closed;
    if (!Game::ReloadWithGame(found->Bytes)) co_return;
    co_await Until(&Game::IsReady);
    if (FetchedGame::HasFailed()) co_return;
    slots.Open();
    slots.ForceSaveGame();
    if (!isForced) co_return;
    NoteTaken(*found);
    slots.SaveGame(*found, [this](bool) { slots.ForceSaveGame(); });
}

}
