#include "content/records/DescriptionInfo.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "rules/wants/Wants.h"
#include "rules/work/Work.h"
#include "save/SaveLoad.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;

using Data::Installation;

class Restart : public Island
{
protected:
    std::string content = Compile(R"(
        <tool id='spade'><amount max='9'/><skillModifier type='explore' current='3'/></tool>
        <person id='adam'><energy current='100' max='100'/><skill type='explore' current='4' max='10'/></person>
        <explore id='beach'><iconInfo><icon id='beach'/></iconInfo><descriptionInfo><title>Beach</title></descriptionInfo>
            <discover><amount max='30'/><duration minutes='5'/><cost><itemAmount id='food' max='2'/></cost></discover>
            <search><duration hours='1'/><parts><itemAmount id='spade' current='3' chance='0.2'/></parts></search></explore>
        <build id='hut'><tier id='hut' level='1' category='utility' order='1' visible='true'/><amount max='20'/>
            <cost><itemAmount id='wood' max='15'/></cost></build>
        <labor id='mill' type='resource'><itemModifier id='wood'/><tier level='1' slots='2' limit='3'/></labor>
        <story id='smoke'><description>Smoke.</description><choice><title>Go</title></choice></story>
        <want id='once'><trigger><one id='beach'/></trigger><gain><itemModifier id='food' current='1'/></gain></want>
        <want id='often' count='infinite'><trigger><one id='beach'/></trigger></want>
        <init><unlock><one id='adam'/><one id='beach'/><one id='mill'/></unlock><itemModifier id='food' current='20'/></init>)");
};

TEST_F(Restart, GivesBackTheSameGame)
{
    Start(content);
    auto* beach = Collection::GetObject<Data::Explore>("beach");
    auto* adam = Collection::GetObject<Data::Person>("adam");
    Logic::LockExtension::Unlock(beach->Discover);
    Logic::Work::AddPermanent(Collection::GetObject<Data::Location>("mill"));
    Logic::Work::Add(beach, adam);
    Logic::Work::SendAll();
    Play("<addMemory id='told'><one id='adam'/></addMemory>");

    auto* generated = New<Data::Story>();
    generated->Id = "search_1";
    generated->Generated = "Part Search";
    generated->Content = "<story><description>A spade!</description></story>";
    Collection::AddStory(generated->Id, generated);
    auto* smoke = New<Data::Story>();
    smoke->Id = "smoke";
    smoke->Content = Collection::CookBook()->GetRecipe("smoke")->Content;
    smoke->Location = beach;
    Collection::AddStory(smoke->Id, smoke);
    Logic::LocationExtension::AddStory(beach, smoke);

    std::string save = Save();
    EXPECT_EQ(save.find("Beach"), std::string::npos) << "what the content gives back needn't be saved";
    EXPECT_EQ(save.find("Smoke."), std::string::npos);

    Start(content, save);
    EXPECT_EQ(Save(), save);
    EXPECT_EQ(Describe("adam"), "adam open at beach 100/100 4/10");
    beach = Collection::GetObject<Data::Explore>("beach");
    EXPECT_EQ(beach->DescriptionInfo->Title, "Beach");
    EXPECT_EQ(Collection::GetObject<Data::Labor>("mill")->Limit, 3);
    EXPECT_EQ(beach->Stories[0]->Content, Collection::CookBook()->GetRecipe("smoke")->Content);
    EXPECT_EQ(Collection::GetStories()[0]->Content, generated->Content);
}

TEST_F(Restart, KeepsWhatWasMadeWhilePlaying)
{
    Start(content);
    Logic::BuffHelper::GeneratePearlBuilding(1);
    Text id = Collection::GetGroup<Data::Build>("build").back()->Id;
    std::string before = Describe(id);
    EXPECT_EQ(Logic::Wants::WantCount(id), 1);
    Start(content, Save());
    EXPECT_EQ(Describe(id), before);
    EXPECT_EQ(Logic::Wants::WantCount(id), 1) << "without its want the building would give nothing";
}

TEST_F(Restart, CountsAsLoadedOnlyWhenAllOfItWentWell)
{
    std::string broken = Compile("<story id='story_flags'/><want id='create_story_flags' count='0'/>", 41);
    Start(content);
    std::string save = Save();

    // An upgrade that fails in the middle.
    Installation::OpenHeap();
    Installation::SetCookBook(Installation::SaveLoad().FromByteArray<Data::CookBook>(broken));
    Collection::CookBook()->GetRecipe("story_flags")->Content = "<story";
    auto* game = Installation::SaveLoad().FromByteArray<Data::GameData>(save);
    Installation::AfterDeserialize(game);
    EXPECT_THROW(Installation::SetGameData(game), std::exception);
    EXPECT_FALSE(Installation::IsGameDataLoaded()) << "or the next pause saves half an upgrade";
    EXPECT_FALSE(Installation::IsLoading());
    EXPECT_FALSE(Installation::IsUpgrading());

    Start(content, save);
    EXPECT_TRUE(Save() == save) << "and the old content still plays";
}

TEST_F(Restart, CarriesAGameOverInSilence)
{
    Start(Compile("<forage id='palm'/>"));
    std::string save = Save(), newer = Compile("", 41);
    Engine::Trackable listener;
    std::string heard;
    Collection::OnRemoved.Add(&listener, [&](Data::Base* object) { heard += object->Id.Value(); });
    Start(newer, save);
    EXPECT_EQ(Describe("palm"), "gone");
    EXPECT_EQ(heard, "") << "no view of the new game knows it";
    Collection::RemoveObject(Collection::GetObject("wood"));
    EXPECT_EQ(heard, "wood");
}

TEST_F(Restart, TellsThatAnotherGameComes)
{
    Start(content);
    Engine::Trackable listener;
    std::string heard;
    Collection::OnBeforeLoaded.Add(&listener, [&] { heard += "before " + Describe("adam") + "; "; });
    Collection::OnAfterLoaded.Add(&listener, [&] { heard += "after " + Describe("adam") + "; "; });
    std::string save = Save();
    Play("<lock><one id='adam'/></lock>");
    Installation::SetGameData(nullptr);
    EXPECT_FALSE(Installation::IsGameDataLoaded());
    EXPECT_EQ(heard, "before adam locked 100/100 4/10; ") << "the old game is still there";
    heard.clear();
    auto* game = Installation::SaveLoad().FromByteArray<Data::GameData>(save);
    Installation::AfterDeserialize(game);
    Installation::SetGameData(game);
    EXPECT_EQ(heard, "before adam locked 100/100 4/10; after adam open 100/100 4/10; ");
    EXPECT_TRUE(Installation::IsGameDataLoaded());

    EXPECT_TRUE(Installation::IsCookBookLoaded());
    Installation::SetCookBook(nullptr);
    EXPECT_FALSE(Installation::IsCookBookLoaded());
    EXPECT_TRUE(Collection::CookBook()->Objects.IsEmpty()) << "nobody has to ask whether there is content";
}

}
