#include "services/reminders/Notifications.h"

#include "content/language/Localization.h"
#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/game/GameData.h"
#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Consume.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Rehab.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/Clocks.h"
#include "engine/device/Preferences.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/installation/Installation.h"
#include "rules/work/Hourglass.h"
#include "services/outside/Outside.h"

#include <algorithm>

namespace ThornwakeIsland::Notifications
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

static constexpr const char* Title = "Thornwake Island";
static constexpr const char* Toggle = "notifications_toggle";

namespace
{

// Texts of work, by the kind of its place. 0: there is none.
struct WorkTexts
{
    int Explore, Forage, Build, Consume;
};
constexpr WorkTexts FirstToEnd{284, 285, 286, 288}, LongDone{278, 279, 280, 0};
constexpr int Healed = 283, AllHealed = 668, Medicine = 1349, EngineStops = 281, BottleEmpty = 282;

std::string TitleOf(const Data::DescriptionInfo* info)
{
    return info ? info->Title.Value() : "";
}

std::string BodyOf(const Data::Location* place, const WorkTexts& texts, const std::string& title)
{
    if (place->Id == "forage_adams_medicine") return Localization::Format(Healed, {Localization::Get(Medicine)});
    int text = Is<Data::Explore>(place)   ? texts.Explore
               : Is<Data::Forage>(place)  ? texts.Forage
               : Is<Data::Build>(place)   ? texts.Build
               : Is<Data::Consume>(place) ? texts.Consume
                                          : 0;
    return text ? Localization::Format(text, {title}) : "";
}

class Planner
{
public:
    explicit Planner(const Facts& facts) : facts(facts), agenda{facts.GameNow, facts.DeviceNow} {}

    std::vector<NotificationInfo> Plan()
    {
        AddWork();
        AddBoosts();
        AddHealing();
        OnPlan.Raise(agenda);
        std::ranges::stable_sort(agenda.Planned, std::ranges::greater(), &NotificationInfo::time);
        return std::move(agenda.Planned);
    }

private:
    TimeSpan Left(DateTime end) const { return end - facts.GameNow; }

    void AddWork()
    {
        const Data::Assignment* first = nullptr;
        std::vector<const Data::Assignment*> longWork;
        for (const Data::Assignment* work : facts.Game.Assignments)
        {
            bool isRunning = work->Type == Data::AssignmentType::Duration && work->State == Data::AssignmentState::Working;
            if (!isRunning || !work->Location) continue;
            if (!first || work->End < first->End) first = work;
            if (Left(work->End) >= TimeSpan::FromHours(2) && !Is<Data::Rehab>(work->Location)) longWork.push_back(work);
        }
        if (!first) return;

        AddFirstTaskToCompleteNotification(*first);
        struct Later
        {
            Ids Id;
            int Hours, Text;
        };
        for (const Later& later :
             {Later{Ids::Common1, 24, 274}, Later{Ids::Common2, 58, 275}, Later{Ids::Common3, 88, 276}, Later{Ids::Common4, 160, 277}})
            agenda.Add(later.Id, Left(first->End) + TimeSpan::FromHours(later.Hours), Localization::Get(later.Text));
        for (const Data::Assignment* work : longWork)
            agenda.Add(Ids::MoreThanTwoHours, Left(work->End) + TimeSpan::FromHours(2),
                       BodyOf(work->Location, LongDone, TitleOf(work->Location->DescriptionInfo)));
    }

    // At the time that the game's clock gives, even if the device's clock is wrong.
    void AddFirstTaskToCompleteNotification(const Data::Assignment& work)
    {
        if (Is<Data::Rehab>(work.Location)) return;
        TimeSpan soon = TimeSpan::FromMinutes(5);
        DateTime time = Left(work.End) < soon ? facts.DeviceNow + soon : work.End;
        agenda.Planned.push_back({Ids::FirstTaskToComplete, time, BodyOf(work.Location, FirstToEnd, Title)});
    }

    void AddBoosts()
    {
        const Data::World* world = facts.Game.World;
        auto isActive = [&](const Data::TimedEffect* effect) { return Logic::BaseExtension::IsActive(effect, facts.GameNow); };
        const Data::TimedEffect* engine = isActive(world->SteamEngineAds) ? world->SteamEngineAds : world->SteamEngineGems;
        TimeSpan before = TimeSpan::FromMinutes(20);
        if (isActive(engine) && Left(engine->EffectEnd) > before)
            agenda.Add(Ids::SteamEngine, Left(engine->EffectEnd) - before, Localization::Get(EngineStops));
        if (isActive(world->BottleEffect))
            agenda.Add(Ids::LaborBoost, Left(world->BottleEffect->EffectEnd) + TimeSpan::FromSeconds(5), Localization::Get(BottleEmpty));
    }

    void AddHealing()
    {
        std::vector<const Data::Assignment*> healing;
        if (auto* places = facts.Game.Groups.Find("rehab"))
            for (const Data::Base* object : *places)
                if (auto* place = As<Data::Rehab>(object); place && place->Assignment && !place->Assignment->People.IsEmpty())
                    healing.push_back(place->Assignment);
        if (healing.empty()) return;
        const Data::Assignment& first = *healing.front();
        std::string body = healing.size() > 1 ? Localization::Get(AllHealed)
                                              : Localization::Format(Healed, {TitleOf((*first.People.begin())->DescriptionInfo)});
        agenda.Add(Ids::RehabDone, Left(first.End) + TimeSpan::FromSeconds(1), std::move(body));
    }

    const Facts& facts;
    Agenda agenda;
};

}

void Agenda::Add(Ids id, TimeSpan fromNow, std::string body)
{
    Planned.push_back({id, DeviceNow + fromNow, std::move(body)});
}

void Agenda::AddAt(Ids id, DateTime time, int text)
{
    if (GameNow < time) Planned.push_back({id, time, Localization::Get(text)});
}

std::vector<NotificationInfo> Plan(const Facts& facts)
{
    return Planner(facts).Plan();
}

bool AreWanted()
{
    return Preferences::GetInt(Toggle, 1) != 0;
}

void SetWanted(bool are)
{
    Preferences::Set(Toggle, int(are));
    Preferences::Save();
    if (!are) ClearDeliveredNotifications();
}

void Init()
{
    Outside::Reminders->Channel("thornwake.island.DefaultChannel", "Default", "All notifications");
}

void RegisterNotifications()
{
    CancelScheduledNotifications();
    ClearDeliveredNotifications();
    if (!AreWanted() || !Installation::IsGameDataLoaded()) return;
    for (NotificationInfo& info : Plan({*Collection::GameData(), Data::Hourglass::ProjectedNow(), Clocks::UtcNow()}))
        Log::Guard("a reminder", nullptr, [&] { Outside::Reminders->Schedule({Title, std::move(info.body), info.time}); });
}

void CancelScheduledNotifications()
{
    Outside::Reminders->CancelAll();
}

void ClearDeliveredNotifications()
{
    Outside::Reminders->ClearShown();
}

}
