#include "rules/shop/DailyReward.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/DailyPack.h"
#include "rules/shop/Delivery.h"
#include "rules/shop/ShopManager.h"
#include "support/Island.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::Collection;

class DailyRewardTest : public Island
{
protected:
    DailyRewardTest()
    {
        GlobalSettings::Load();
        Start(Compile(R"(
            <resource id='resource_gem'><amount max='99999999'/></resource><resource id='resource_essence'><amount max='9999'/></resource>
            <resource id='resource_food'><amount max='400'/></resource><resource id='resource_wood'><amount max='4000'/></resource>
            <resource id='resource_rope'><amount max='400'/><lock/></resource>)"));
    }
    ~DailyRewardTest() override { GlobalSettings::Load(); }

    static void SetDay(int day)
    {
        GlobalSettings::SetString("dailyRewardData", fmt::format(R"({{"timestamp":{},"start":{}}})", day, day * 86'400'000.0));
    }

    static int Stock(const char* id) { return Logic::ItemExtension::Available(Collection::GetObject<Data::Item>(id)); }

    // What the card says of the day, and what is in the parcel. "1 common gem 5"; only "1 common" when it was opened before.
    std::string Open()
    {
        constexpr const char* Types[] = {"common", "rare", "epic"};
        reward.Load();
        DailyRewardState state = reward.State();
        std::string shown = fmt::format("{} {}", state.days + !state.isCollected, Types[size_t(state.currentReward)]);
        Engine::Random::Shared().Feed({0.3f}); // gems
        std::optional<Data::ItemModifier> gift = reward.Collect();
        Engine::Random::Shared().Feed({});
        return gift ? fmt::format("{} {} {}", shown, gift->Item->Id.View().substr(9), gift->Current) : shown;
    }

    DailyReward reward;
};

TEST_F(DailyRewardTest, GetsBetterFromDayToDay)
{
    struct Case
    {
        int Day;
        const char* Opened;
    };
    for (const Case& c : {
             Case{-1, "0 common"}, // nobody has said which day it is
             Case{100, "1 common gem 5"},
             Case{100, "1 common"},
             Case{99, "1 common"}, // the clock was set back
             Case{101, "2 common gem 10"},
             Case{103, "1 common gem 5"}, // a day was missed
             Case{104, "2 common gem 10"},
             Case{105, "3 rare gem 10"},
             Case{106, "4 rare gem 10"},
             Case{107, "5 rare gem 10"},
             Case{108, "6 rare gem 10"},
             Case{109, "7 rare gem 10"},
             Case{110, "8 rare gem 20"},
             Case{111, "9 epic gem 20"},
             Case{112, "10 epic gem 20"},
             Case{113, "11 epic gem 20"},
             Case{114, "12 epic gem 20"},
             Case{116, "1 common gem 5"},
         })
    {
        if (c.Day > 0) SetDay(c.Day);
        int before = Stock(ResourceId::GEM);
        std::string opened = Open();
        EXPECT_EQ(opened, c.Opened) << "on day " << c.Day;
        size_t gems = opened.find("gem ");
        EXPECT_EQ(Stock(ResourceId::GEM) - before, gems == std::string::npos ? 0 : std::stoi(opened.substr(gems + 4)))
            << "in store by then";
    }
    SetDay(reward.FakeId(1));
    EXPECT_EQ(Open(), "2 common gem 10") << "the day after the last one";
}

TEST_F(DailyRewardTest, SurvivesAClockThatWasWrong)
{
    struct Case
    {
        int Day;
        const char* Opened;
    };
    for (const Case& c : {
             Case{900, "1 common gem 5"}, // two years ahead; nobody waits until then
             Case{100, "2 common gem 10"},
             Case{100, "2 common"},
             Case{101, "3 rare gem 10"},
             Case{3, "4 rare gem 10"}, // it has lost its date
             Case{102, "5 rare gem 10"},
         })
    {
        SetDay(c.Day);
        EXPECT_EQ(Open(), c.Opened) << "on day " << c.Day;
    }
}

TEST_F(DailyRewardTest, KeepsWhatItHadWhenSettingsCantBeRead)
{
    GlobalSettings::SetString("dailyRewardContent",
                              R"({"Order":"1","Rewards":[{},{"Resource":{"Amount":1},"Gem":{"Chance":9,"Amount":77}}]})");
    SetDay(100);
    reward.Load();
    EXPECT_EQ(reward.Content().Order, "0011111122") << "the common ones would be empty";

    std::string good = R"({"Order":"0","Rewards":[{"Resource":{"Amount":1},"Gem":{"Chance":9,"Amount":77}}]})";
    for (const char* bad : {"", "{", "[]", R"({"Order":""})", R"({"Order":"0123","Rewards":[]})"})
    {
        GlobalSettings::SetString("dailyRewardContent", good);
        reward.Load();
        GlobalSettings::SetString("dailyRewardContent", bad);
        GlobalSettings::SetString("dailyRewardData", bad);
        reward.Load();
        EXPECT_EQ(reward.Content().Order, "0") << bad;
        EXPECT_EQ(reward.Data().timestamp, 100) << bad;
    }
}

// Nothing is lost because a store is full.
TEST_F(DailyRewardTest, BringsGemsWhereAResourceHasNoRoom)
{
    auto* food = Collection::GetObject<Data::Resource>(ResourceId::FOOD);
    SetDay(100);
    reward.Load();
    for (auto [stock, item, amount] :
         {std::tuple(0.f, "resource_food", 40), {360.f, "resource_food", 40}, {361.f, "resource_gem", 5}, {400.f, "resource_gem", 5}})
    {
        food->Amount->RawCurrent = stock;
        Engine::Random::Shared().Feed({0.1f}); // a resource
        Data::ItemModifier gift = reward.Content().GainReward(DailyRewardType::Common);
        Engine::Random::Shared().Feed({});
        EXPECT_EQ(gift.Item->Id, item) << stock;
        EXPECT_EQ(gift.Current, amount) << stock;
    }

    food->Amount->RawCurrent = 390;
    Delivery comes(food, 100);
    EXPECT_EQ(comes.Amount, 10);
    EXPECT_EQ(comes.Gems, -ShopManager::CalculateCost(90, food));
}

// Those who write the settings may leave out what they don't want to give.
TEST_F(DailyRewardTest, IsNeverEmpty)
{
    struct Case
    {
        const char* Set;
        float Stock; // of food, which has room for 400
        const char* Item;
        int Amount;
    };
    for (const Case& c : {
             Case{R"("Resource":{"Chance":50,"Amount":10},"Essence":{"Chance":50,"Amount":9})", 0, "resource_food", 40},
             Case{R"("Resource":{"Chance":50,"Amount":10},"Essence":{"Chance":50,"Amount":9})", 400, "resource_gem", 1},
             Case{R"("Gem":{"Chance":50,"Amount":7})", 0, "resource_gem", 7},
         })
    {
        auto content = DailyRewardContent::Read(fmt::format(R"({{"Order":"0","Rewards":[{{{}}}]}})", c.Set));
        ASSERT_TRUE(content) << c.Set;
        Collection::GetObject<Data::Resource>(ResourceId::FOOD)->Amount->RawCurrent = c.Stock;
        Engine::Random::Shared().Feed({0}); // the first that there is
        Data::ItemModifier gift = content->GainReward(DailyRewardType::Common);
        Engine::Random::Shared().Feed({});
        EXPECT_EQ(gift.Item->Id, c.Item) << c.Set;
        EXPECT_EQ(gift.Current, c.Amount) << c.Set;
    }
}

TEST_F(DailyRewardTest, BringsAHelperWithEachTenth)
{
    auto helpers = []
    { return std::ranges::count(Collection::GetGroup<Data::Person>("person"), "consumable_person", &Data::Person::Generated); };
    for (int day = 1; day <= 20; ++day)
    {
        SetDay(100 + day);
        Open();
        EXPECT_EQ(helpers(), day / 10) << "on day " << day;
    }
}

TEST_F(DailyRewardTest, PacksTheSameParcelWheneverOneLooks)
{
    DailyPackData pack, again;
    pack.Generate(100, DailyPackData::AnySize);
    again.Generate(100, DailyPackData::AnySize);
    pack.SaveCurrent();
    DailyPackData kept = DailyPackData::LoadCurrent();
    EXPECT_EQ(kept.gemAmount, again.gemAmount);
    EXPECT_EQ(kept.resourceOneId, again.resourceOneId);
    EXPECT_EQ(kept.resourceTwoAmount, again.resourceTwoAmount);
}

// All that is in it is worth what the size says, but for what rounding takes; and half of that are gems, or what they have paid for.
TEST_F(DailyRewardTest, PacksParcelsOfTheirWorth)
{
    constexpr int Values[] = {1900, 6000, 12500};
    Play("<world usePearls='true' useHeal='true'/>");
    for (int day = 1; day <= 60; ++day)
    {
        DailyPackData pack;
        int size = day % 3;
        pack.Generate(day, size);
        EXPECT_NE(pack.resourceOneId, pack.resourceTwoId);
        EXPECT_NE(pack.resourceOneId, "resource_rope") << "nobody knows it yet";
        auto worth = [](const std::string& id, int amount)
        { return std::abs(ShopManager::CalculateCost(float(amount), Collection::GetObject<Data::Resource>(id))); };
        float resources = worth(pack.resourceOneId, pack.resourceOneAmount) + worth(pack.resourceTwoId, pack.resourceTwoAmount);
        int extra = pack.itemAmount * (pack.itemType == DailyPackData::Pearls ? 200 : 100);
        EXPECT_GT(extra, 0);
        EXPECT_NEAR(resources + float(pack.gemAmount + extra), Values[size], 4) << "day " << day;
        EXPECT_GE(pack.gemAmount + extra, Values[size] / 2) << "day " << day;
    }
}

}
