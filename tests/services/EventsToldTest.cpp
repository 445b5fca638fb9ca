#include "support/Playing.h"

#include "engine/device/Files.h"
#include "rules/language/Gain.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/Quiet.h"
#include "shop/store/BillingManager.h"
#include "shop/store/DeskStore.h"
#include "shop/store/StampSheet.h"
#include "tutorial/TutorialView.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::ElementsAre;

namespace
{

struct EventLines : NoEvents
{
    std::vector<std::string> Told;
    std::string Finished; // as the last one said

    bool IsThere() const override { return true; }
    void Send(const std::string& name, const EventFields& fields) override
    {
        std::string line = name;
        for (const auto& [key, value] : fields)
        {
            if (key == "Finished") Finished = value;
            for (const char* of :
                 {"StepId", "Status", "Sku", "Value", "FailReason", "Amount", "Balance", "hard_currency_change", "discount_percent"})
                if (key == of) line += " " + value;
        }
        if (name.starts_with("Iap") || name.starts_with("Currency") || name == "Tutorial" || name == "purchase") Told.push_back(line);
    }
    void TrackPurchase(const std::string& store, const std::string& currency, float amount, const std::string& item,
                       const std::string&) override
    {
        Told.push_back(store + " " + item + " " + std::to_string(int(amount)) + " " + currency);
    }
};

class EventsTold : public Playing
{
protected:
    EventsTold() { Outside::Events = &events; }
    ~EventsTold() override
    {
        Outside::Reset();
        BillingManager::Store = nullptr;
        TutorialView::IsOffered = false;
    }

    EventLines events;
};

}

TEST_F(EventsTold, SpeakOfGemsFirstStepsAndTheEnd)
{
    TutorialView::IsOffered = true;
    Start();
    AnswerStories();
    events.Told.clear();
    Logic::Gain::Parse("<gain><itemModifier id='resource_gem' current='5'/></gain>", nullptr);
    int gems = Stock("resource_gem");
    EXPECT_THAT(events.Told, ElementsAre("CurrencyGain 5 " + std::to_string(gems)));
    events.Told.clear();
    TutorialView::instance->Cancel(true);
    EXPECT_THAT(events.Told, ElementsAre("Tutorial 1 Failed"));

    EXPECT_EQ(events.Finished, "False");
    AnalyticsManager::StoryEnd("", "story_ship_leaves", "complete");
    Logic::Gain::Parse("<gain><itemModifier id='resource_gem' current='5'/></gain>", nullptr);
    EXPECT_EQ(events.Finished, "True");
}

TEST_F(EventsTold, SpeakOfPurchases)
{
    Files::WriteWhole(Files::Data() + "/store.json", R"({"stamps": 300, "day": 1})");
    FolderBackend account;
    DeskStore store(account);
    Outside::Backend = &account;
    BillingManager::Store = &store;
    Start();
    AnswerStories();
    for (bool isWanted : {false, true})
    {
        events.Told.clear();
        BillingManager::instance->Purchase("gems.first");
        ASSERT_TRUE(stage.RunUntil([] { return StampSheet::instance->IsShown(); }, 1));
        isWanted ? StampSheet::instance->OnYesClick() : StampSheet::instance->OnNoClick();
        stage.Run(0.5);
        std::string price = std::to_string(store.Product("gems.first")->Stamps);
        if (isWanted)
            EXPECT_THAT(events.Told, ElementsAre("IapStarted gems.first " + price, "purchase 200 0", "IapSuccessful gems.first " + price,
                                                 "google gems.first " + price + " stamps", "CurrencyGain 250 310"));
        else
            EXPECT_THAT(events.Told,
                        ElementsAre("IapStarted gems.first " + price, "purchase 0 0", "IapFailed gems.first " + price + " cancelled"));
    }
}
