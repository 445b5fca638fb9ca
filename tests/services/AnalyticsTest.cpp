#include "services/analytics/AnalyticsManager.h"

#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/device/Web.h"
#include "engine/device/Worker.h"
#include "rules/settings/Addresses.h"
#include "rules/shop/ShopManager.h"
#include "services/outside/Quiet.h"
#include "shop/Purchase.h"
#include "support/Island.h"

using namespace ThornwakeIsland;

namespace
{

struct EventList : NoEvents
{
    bool IsThere() const override { return true; }
    void Send(const std::string& name, const EventFields& fields) override
    {
        told += name;
        for (auto& [key, value] : fields)
        {
            if (key == "resource_summary" || key == "type" || key == "amount" || (name == "gems_spent" && key == "context"))
                told += " " + value;
            EXPECT_NE(value, Engine::App::DeviceId()) << "players log in with it";
        }
        told += "; ";
    }
    void Exception(const std::string& words) override { told += "failure " + words + "; "; }
    void SetKey(const std::string& key, const std::string& value) override { keys[key] = value; }
    std::string told;
    std::map<std::string, std::string> keys;
};

}

using Analytics = Island;

TEST_F(Analytics, TellsWhatIsEarned)
{
    EventList list;
    Outside::Events = &list;
    Start(Compile("<init><itemModifier id='wood' current='5'/></init>"));
    AnalyticsManager::Init();
    list.told.clear(); // what the island begins with, when somebody listened before
    Play("<itemModifier id='wood' current='3'/>");
    EXPECT_EQ(list.told, "economy_transactions gain 3 wood 8; ");
    Outside::Reset();
}

TEST_F(Analytics, TellsWhatSuppliesWerePaidWith)
{
    EventList list;
    Outside::Events = &list;
    Start(Compile(R"(
        <resource id='resource_gem'><amount current='50' max='9999'/></resource><resource id='resource_food'><amount current='450' max='500'/></resource>
        <shopItem id='food' type='resource'><cost id='resource_gem' value='1'><itemModifier id='resource_gem' current='-1'/></cost>
            <gain id='resource_food' value='1'><itemModifier id='resource_food' current='1'/></gain></shopItem>)"));
    ShopManager::Load();
    AnalyticsManager::Init();
    BuySupplies(*ShopManager::Get("food"), [] {});
    EXPECT_EQ(list.told, "gems_spent Buy resources with gems 13; economy_transactions cost 13 resource_gem 37; "
                         "economy_transactions buy 50 resource_food 500; economy_transactions pay -13 resource_gem, 50 resource_food 37; ");
    Outside::Reset();
}

TEST_F(Analytics, TellsThatSomebodyWasHired)
{
    EventList list;
    Outside::Events = &list;
    Start(Compile(R"(
        <resource id='resource_gem'><amount current='50' max='9999'/></resource><person id='person_otto'/>
        <shopItem id='otto' type='person'><cost id='resource_gem' value='20'><itemModifier id='resource_gem' current='-20'/></cost>
            <gain id='person_otto' value='1'><unlock><one id='person_otto'/></unlock></gain></shopItem>)"));
    ShopManager::Load();
    AnalyticsManager::Init();
    BuyFromShop(*ShopManager::Get("otto"));
    EXPECT_EQ(list.told, "gems_spent Buy a character from shop 20; economy_transactions cost 20 resource_gem 30; ");
    Outside::Reset();
}

TEST_F(Analytics, KnowsWhoPlaysWhenSomethingFails)
{
    EventList list;
    Outside::Events = &list;
    AnalyticsManager::Identifier id("testId", "game");
    id.Set("7");
    id.Set(""); // logged out: for this run
    EXPECT_EQ(id.Get(), "");
    id.Restore();
    EXPECT_EQ(list.keys["game"], "7");

    AnalyticsManager::Init();
    Engine::Log::Guard("the shop", nullptr, [] { throw std::runtime_error("no tent"); });
    EXPECT_EQ(list.told, "failure the shop: no tent; ");
    EXPECT_NE(list.keys["device"], Engine::App::DeviceId());
    Outside::Reset();
}

TEST_F(Analytics, SendsAReportOnlyWhereThatWasSetUp)
{
    std::string sent;
    Engine::Web::SetSource(
        [&](const Engine::WebRequest& request)
        {
            sent = request.Url + " " + request.Body;
            return Engine::WebAnswer{.Status = 500, .Bytes = "", .Error = ""};
        });
    AnalyticsManager::SendFailureReport("no content");
    EXPECT_EQ(sent, "");
    Addresses::ErrorReports = "https://reports.example/error.php";
    AnalyticsManager::SendFailureReport("no content & no save");
    Engine::Worker::FinishAll();
    EXPECT_EQ(sent, "https://reports.example/error.php data=no%20content%20%26%20no%20save");
    Addresses::ErrorReports.clear();
    Engine::Web::SetSource(nullptr);
}
