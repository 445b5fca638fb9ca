#include "Measure.h"
#include "Played.h"

#include "content/records/Assignment.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "engine/draw/driver/Drawing.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/Gain.h"
#include "rules/managers/LocationManager.h"
#include "rules/work/Work.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/reminders/Notifications.h"
#include "shop/ShopView.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/logbook/LogbookView.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>
#include <malloc.h>

// What the whole island costs while it is looked at, played, and left alone.
namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

static void Start(Stage& stage)
{
    Screen::SetWindow({720, 1280});
    Bench::BeginGame(stage);
    stage.Run(5);
}

// Gives the first answer to whatever stories ask, and closes the logbook behind them.
static void AnswerStories()
{
    const StoryBook* book = StoryManager::instance->Current();
    if (std::shared_ptr<StoryPage> page = book ? book->Page() : nullptr)
        for (const auto& choice : page->Choices)
            if (book->Page() == page) choice->Select();
    if (!StoryManager::HasStoryies() && LogbookView::instance->IsVisible()) LogbookView::instance->Hide();
}

template<class T> static bool Send(const char* places, Data::Person* person)
{
    auto& manager = *Logic::LocationManager<T>::Instance();
    for (T* place : Collection::GetGroup<T>(places))
        if (!Logic::LockExtension::IsLocked(place) && !manager.Refuse(place, person))
        {
            manager.Assign(place, person);
            return true;
        }
    return false;
}

// Everybody who is free goes to the first place that takes them.
static void SendEverybody()
{
    for (Data::Person* person : Collection::GetGroup<Data::Person>("person"))
        if (Logic::PersonExtension::IsAvailable(person) && !person->Assignment && !Logic::PersonExtension::IsDead(person))
            Send<Data::Build>("build", person) || Send<Data::Explore>("explore", person) || Send<Data::Forage>("forage", person) ||
                Send<Data::Labor>("labor", person);
}

// Workshops full of people; no wish of theirs comes true.
static void PutToWork(int people)
{
    std::vector<Data::Labor*> workshops = Collection::GetGroup<Data::Labor>("labor");
    std::erase_if(workshops, [](const Data::Labor* workshop)
                  { return workshop->Type != Data::LaborType::Resource || Logic::LockExtension::IsLocked(workshop); });
    const auto* model = Collection::GetObject<Data::Person>("person_robert");
    for (int i = 0; i < people; ++i)
    {
        auto* person = New<Data::Person>(*model);
        person->Id = fmt::format("person_{}", i);
        person->Assignment = nullptr;
        Collection::AddObject(person);
        Logic::Work::Add(workshops[size_t(i) % workshops.size()], person);
    }
}

static double Megabytes()
{
    return double(mallinfo2().uordblks) / (1 << 20);
}

MEASURE(Island)
{
    Stage stage;
    Start(stage);
    Logic::Gain::Parse("<gain><unlock><all id='labor'/><all id='forage'/><all id='build'/></unlock></gain>", nullptr);
    for (int seconds = 0; seconds < 20; ++seconds)
    {
        AnswerStories();
        stage.Run(1);
    }
    auto frame = [&] { stage.Step(); };
    Bench::AtMost("a frame of the island at rest", Bench::Milliseconds(frame), "ms", 0.6);
    Bench::AtMost("memory that such a frame asks for", Bench::Allocations(frame), "times", 0);

    Bench::AtMost("how often it is drawn in a second", Bench::PicturesOfASecond(stage), "times", 30);
    ShopView& shop = *GameMember::Find<ShopView>();
    shop.Open(Data::ShopItemType::Gem);
    stage.Run(2);
    Bench::AtMost("  behind the open shop", Bench::PicturesOfASecond(stage), "times", 0);
    shop.OnBackButton();
    stage.Run(2);

    Drawing::Current().IsBlind = true; // a day has many frames
    auto playADay = [&](bool isPlayed)
    {
        double before = Megabytes();
        for (int quarters = 0; quarters < 24 * 3600 * 4; ++quarters)
        {
            stage.Step(0.25);
            if (!isPlayed || quarters % 40) continue;
            AnswerStories();
            SendEverybody();
        }
        return Megabytes() - before;
    };
    Bench::AtMost("what a day at rest leaves behind", playADay(false), "MB", 0.03);
    Bench::AtMost("what a day of play leaves behind", playADay(true), "MB", 10);

    PutToWork(30);
    stage.Run(5);
    DateTime utc = Clocks::UtcNow();
    auto second = [&]
    {
        stage.SetUtc(utc = utc + TimeSpan::FromSeconds(1));
        Logic::Work::Tick();
    };
    Bench::AtMost("the second's step with 30 people at work", Bench::Milliseconds(second), "ms", 1);
    SendEverybody();
    Logic::Work::SendAll();
    Bench::AtMost("planning reminders when the player leaves", Bench::Milliseconds(&Notifications::RegisterNotifications), "ms", 0.006);

    constexpr int Changes = 1000;
    for (Achievement& achievement : AchievementManager::Achievements()) achievement.counter = 0; // it counts no more once it is reached
    auto changeStocks = []
    {
        for (int times = 0; times < Changes; ++times) AchievementManager::TriggerEvent(EventTrigger::COLLECT, ResourceId::WOOD, 0);
    };
    Bench::AtMost("what a changed stock costs the achievements", Bench::Milliseconds(changeStocks) / Changes * 1000, "us", 2.5);
    Bench::AtMost("  memory asked for in it", Bench::Allocations(changeStocks), "times", 0);
    auto spendGems = [] { AnalyticsManager::GemsSpent("bench", "nobody", 1); };
    Bench::AtMost("memory that an event asks for which nobody hears", Bench::Allocations(spendGems), "times", 0);
}

}
