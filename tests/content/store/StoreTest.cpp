#include "content/store/Collection.h"

#include "content/records/IconInfo.h"
#include "content/records/game/LiveEvent.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/ShopItem.h"
#include "content/records/recipes/Story.h"
#include "content/store/KeptRecord.h"
#include "engine/core/Event.h"
#include "engine/draw/pictures/Sprites.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland::Data
{

template<class T> static T* Make(const char* id, const char* group)
{
    T* object = New<T>();
    object->Id = id;
    object->Group = group;
    return object;
}

// A game is a value: it needs no installation to be asked.
TEST(AGame, FindsObjectsByIdAndKind)
{
    Engine::RecordScope scope;
    GameData& game = *New<GameData>();
    auto* beach = Make<Explore>("explore_beach", "explore");
    auto* island = Make<FriendExplore>("friend_1", "explore");
    game.AddObject(beach);
    game.AddObject(island);

    EXPECT_EQ(game.GetObject<Location>("explore_beach"), beach);
    EXPECT_EQ(game.GetObject<Item>("explore_beach"), nullptr);
    EXPECT_EQ(game.GetObject("no_such_place"), nullptr);
    EXPECT_EQ(game.GetObject(""), nullptr);
    EXPECT_EQ(game.GetGroup<Explore>("explore"), (std::vector<Explore*>{beach, island}));
    EXPECT_EQ(game.GetGroup<FriendExplore>("explore"), std::vector{island});

    game.SetSelected("explore", beach);
    game.RemoveObject(island);
    EXPECT_EQ(game.GetSelected<Explore>("explore"), beach);
    game.RemoveObject(beach);
    EXPECT_EQ(game.GetSelected<Explore>("explore"), nullptr);
    EXPECT_EQ(game.GetGroup("explore"), nullptr) << "a group goes with its last member";
}

TEST(AGame, RefusesASecondObjectOfOneId)
{
    Engine::RecordScope scope;
    GameData& game = *New<GameData>();
    auto* first = Make<Resource>("resource_wood", "resource");
    game.AddObject(first);
    EXPECT_THROW(game.AddObject(Make<Resource>("resource_wood", "resource")), std::invalid_argument);
    EXPECT_EQ(game.GetObject("resource_wood"), first);
    EXPECT_EQ(game.GetGroup("resource")->Count(), 1);
}

// Plays a small game that was never installed.
class PlayedGame : public testing::Test
{
protected:
    ~PlayedGame() override { Collection::Play(before); }

    Engine::RecordScope scope;
    GameData* before = Collection::Play(New<GameData>());
};

TEST_F(PlayedGame, TellsOfChangesButNotInSilence)
{
    Engine::Trackable listener;
    std::string heard;
    Collection::OnAdded.Add(&listener, [&](Base* object) { heard += "+" + object->Id.Value(); });
    Collection::OnRemoved.Add(&listener, [&](Base* object) { heard += "-" + object->Id.Value(); });
    Collection::OnChanged.Add(&listener, [&](Base* object) { heard += "*" + object->Id.Value(); });
    for (bool isSilent : {false, true})
    {
        std::optional<Collection::Silence> silence;
        if (isSilent) silence.emplace();
        auto* wood = Make<Resource>("wood", "resource");
        Collection::AddObject(wood);
        Collection::TryNotifyChange(wood);
        Collection::RemoveObject(wood);
    }
    EXPECT_EQ(heard, "+wood*wood-wood");
}

TEST_F(PlayedGame, ListsStoriesByProgress)
{
    auto add = [](const char* id, float progress)
    {
        auto* story = Make<Story>(id, "story");
        story->Progress = progress;
        return Collection::AddStory(id, story);
    };
    EXPECT_TRUE(add("storm", 0.5f));
    EXPECT_TRUE(add("smoke", 0));
    EXPECT_TRUE(add("ship", 0.5f));
    EXPECT_FALSE(add("ship", 0)) << "the first one stays";

    std::string ids;
    for (const Story* story : Collection::GetStories()) ids += story->Id.Value() + " ";
    EXPECT_EQ(ids, "smoke storm ship ");
}

TEST_F(PlayedGame, KeepsSmallValuesApart)
{
    Collection::TrySetInt("", 3);
    EXPECT_EQ(Collection::TryGetInt(""), std::nullopt);
    Collection::TrySetInt("gift", 3);
    Collection::TrySetString("gift", "a hat");
    Collection::TrySetString("gift", "two hats");
    EXPECT_EQ(Collection::TryGetInt("gift"), 3);
    EXPECT_EQ(Collection::TryGetString("gift"), "two hats");
    Collection::TryRemoveInt("gift");
    EXPECT_EQ(Collection::TryGetInt("gift"), std::nullopt);
    EXPECT_EQ(Collection::TryGetString("gift"), "two hats");

    Collection::SaveGardenData("garden", "{}");
    Collection::SaveGardenData("garden", "");
    EXPECT_EQ(Collection::LoadGardenData("garden"), "{}") << "an empty text replaces nothing";
    EXPECT_TRUE(Collection::LoadGardenData("winter").IsAbsent());
}

TEST_F(PlayedGame, KeepsTheFirstRecordOfATimedEvent)
{
    auto *first = New<LiveEvent>(), *second = New<LiveEvent>(), *other = New<LiveEvent>();
    Collection::TryAddLiveEvent("halloween", first);
    Collection::TryAddLiveEvent("halloween", second);
    Collection::TryAddLiveEvent("cupid", other);
    EXPECT_EQ(Collection::GetLiveEvents(), (std::vector{first, other}));
}

TEST(Content, HasOneShopItemOfEachId)
{
    Engine::RecordScope scope;
    CookBook& content = *New<CookBook>();
    auto *gems = Make<ShopItem>("gems", "shopItem"), *hat = Make<ShopItem>("hat", "shopItem");
    content.AddShopItem(hat);
    content.AddShopItem(gems);
    EXPECT_THROW(content.AddShopItem(Make<ShopItem>("hat", "shopItem")), std::invalid_argument);
    EXPECT_EQ(content.GetShopItem("hat"), hat);
    EXPECT_EQ(content.GetShopItem("boat"), nullptr);
    EXPECT_EQ(content.GetShopItems(), (std::vector{hat, gems}));
}

struct Visit
{
    int Times = 1;

    template<class Io> void Fields(Io& field) { field("times", Times); }
};

TEST_F(PlayedGame, SaysWhatItKeepsAndCantRead)
{
    std::string said;
    Engine::Trackable listener;
    Engine::Log::Line.Add(&listener, [&](Engine::Log::Level, const std::string& line) { said += line; });
    Visit visit;
    EXPECT_FALSE(KeptRecord::Read("visit", visit)) << "there is none";
    KeptRecord::Write("visit", Visit{.Times = 5});
    EXPECT_TRUE(KeptRecord::Read("visit", visit));
    EXPECT_EQ(said, "");
    Collection::TrySetString("visit", "{broken");
    EXPECT_FALSE(KeptRecord::Read("visit", visit));
    EXPECT_EQ(visit.Times, 5);
    EXPECT_NE(said.find("visit"), said.npos);
}

TEST_F(PlayedGame, FindsPicturesInTheSeasonsLook)
{
    auto sprite = [](const char* name)
    {
        Engine::Sprite made;
        made.Name = name;
        return made;
    };
    Engine::Sprite hut = sprite("hut"), snowyHut = sprite("hut_chr"), secondHut = sprite("hut"), smallSpoon = sprite("spoon_min"),
                   spoon = sprite("spoon");
    Collection::AddIcons({&hut, nullptr, &snowyHut, &secondHut, &smallSpoon, &spoon});

    auto withIcons = [](auto* object, const char* icon, const char* groupIcon)
    {
        object->IconInfo = New<IconInfo>();
        object->IconInfo->IconId = icon;
        object->IconInfo->GroupIconId = groupIcon;
        return object;
    };
    auto* build = withIcons(Make<Build>("build_hut", "build"), "hut", "spoon");
    auto* tool = withIcons(Make<Tool>("tool_spoon", "tool"), "spoon", "spoon_min");
    Collection::AddObject(build);

    EXPECT_EQ(Collection::GetIcon(build, Collection::IconType::Group), &hut) << "places have one picture";
    EXPECT_EQ(Collection::GetIcon(tool), &spoon);
    EXPECT_EQ(Collection::GetIcon(tool, Collection::IconType::Group), &smallSpoon);
    EXPECT_EQ(Collection::GetIcon("build_hut"), &hut);
    EXPECT_EQ(Collection::GetIcon("spoon"), &spoon);
    EXPECT_EQ(Collection::GetIcon(Make<Person>("person_adam", "person")), nullptr);

    Collection::Flavor = "chr";
    EXPECT_EQ(Collection::GetIcon(build), &snowyHut);
    EXPECT_EQ(Collection::GetIcon(tool), &spoon) << "no look for the season";
    Collection::Flavor.clear();
}

}
