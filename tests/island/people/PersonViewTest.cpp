#include "island/people/PersonView.h"

#include "content/records/Equipment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/core/Stage.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/PersonExtension.h"
#include "scenes/Subjects.h"
#include "scenes/templates/People.h"
#include "support/Island.h"
#include "ui/people/CharacterView.h"
#include "ui/people/SkillListView.h"
#include "ui/people/SkillView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// One card, of somebody who carries a rake.
class Card : public Island
{
protected:
    Card()
    {
        Start(Compile(R"(
            <tool id='rake' layout='Front'><iconInfo><icon id='tool_billhook'/></iconInfo><skillModifier type='forage' current='2'/></tool>
            <tool id='spyglass'><skillModifier type='explore' current='3'/></tool>
            <hat id='straw'><iconInfo><icon id='hat_palm'/></iconInfo><skillModifier type='build' current='1'/></hat>
            <buff id='soup'><energyModifier current='5'/><skillModifier type='build' current='1'/></buff>
            <key id='opener'/>
            <person id='adam'><energy current='53' max='100'/>
                <lookInfo><body id='adam_body'/><head id='adam_head'/><hair id='adam_hair'/><armEquiped id='adam_arm_tool'/><armNotEquiped id='adam_arm'/></lookInfo>
                <skill type='explore' current='9' max='10'/><skill type='forage' current='2' max='10'/><skill type='build' current='5' max='10'/>
                <equipment useTool='true' useHat='false'/></person>
            <explore id='cave'><discover><amount max='9'/></discover></explore>
            <forage id='palm'><gain><itemAmount id='wood' current='9'/></gain></forage>
            <forage id='drawer'><gain><itemAmount id='spyglass' current='1'/></gain></forage>
            <forage id='stand'><gain><itemAmount id='straw' current='1'/></gain></forage>
            <forage id='pot'><gain><itemAmount id='soup' current='1'/></gain></forage>
            <forage id='box'><gain><itemAmount id='opener' current='1'/></gain></forage>
            <build id='hut'/><labor id='mill'><itemModifier id='wood'/></labor>
            <init><unlock><one id='adam'/></unlock></init>)"));
        Collection::AddIcons(Sprites::Folder("people"));
        adam = Collection::GetObject<Data::Person>("adam");
        Logic::PersonExtension::Equip(adam, Collection::GetObject<Data::Tool>("rake"));
        RegisterTemplates();
        card = Pool::Named("views").Spawn<PersonView>("PersonView", &stage.Add("screen", [](Node&) {}));
        card->Init();
        card->SetModel(adam);
        stage.Run(0.1);
    }

    // The numbers of all skills that aren't dimmed.
    std::string Skills() const
    {
        static constexpr const char* Names[] = {"explore", "forage", "build", "fight"};
        std::string skills;
        for (size_t i = 0; i < std::size(Names); ++i)
            if (const SkillView& view = *card->skillListView->viewList[i].view; view.canvasGroup->Alpha > 0.5f)
                skills += (skills.empty() ? "" : ", ") + (Names[i] + (" " + view.statText->Plain()));
        return skills;
    }

    Stage stage;
    Data::Person* adam = nullptr;
    PersonView* card = nullptr;
};

TEST_F(Card, ShowsWhatAPlaceWouldDo)
{
    struct
    {
        const char *Place, *Skills;
    } cases[] = {
        {"", "explore 9, forage 4, build 5, fight 0"},
        {"cave", "explore 9"},
        {"palm", "forage 4"},
        {"mill", "forage 4"},
        {"hut", "build 5"},
        {"drawer", "explore 10+, forage 2"}, // better eyes than count, but no rake any more
        {"stand", ""},                       // he wears no hats
        {"pot", "build 6"},
        {"box", ""},
        {"", "explore 9, forage 4, build 5, fight 0"},
    };
    for (auto& [place, skills] : cases)
    {
        card->SetPotentialDrop(Collection::GetObject<Data::Location>(place));
        stage.Run(0.5);
        EXPECT_EQ(Skills(), skills) << place;
    }
}

TEST_F(Card, LayersFallTogether)
{
    CharacterView& figure = *card->CharacterView();
    auto at = [](const Image* layer) { return layer->Object->Position(); };
    EXPECT_EQ(at(figure.bodyImage), (Vec2{0, 0}));
    EXPECT_EQ(at(figure.headImage), (Vec2{0, 0}));
    EXPECT_EQ(at(figure.handImage), (Vec2{0, 0}));
    EXPECT_EQ(at(figure.toolImage), (Vec2{47, 30}));
    EXPECT_EQ(figure.Object->Size(), (Vec2{64, 104}));
    EXPECT_LT(figure.toolImage->Object->SiblingIndex(), figure.handImage->Object->SiblingIndex()) << "it lies in the hand";
    EXPECT_GT(figure.toolImage->Object->SiblingIndex(), figure.bodyImage->Object->SiblingIndex());

    adam->Equipment->CanEquipHat = true;
    Logic::PersonExtension::Equip(adam, Collection::GetObject<Data::Hat>("straw"));
    figure.Refresh();
    EXPECT_FALSE(figure.headImage->Object->IsActive());
    EXPECT_EQ(at(figure.headWithHat), (Vec2{0, 0}));
    EXPECT_EQ(at(figure.hatImage), (Vec2{7, 73}));
}

// It comes from the pool as somebody left it.
TEST_F(Card, NobodyLooksLikeNobody)
{
    CharacterView& figure = *card->CharacterView();
    figure.Clear();
    figure.Init();
    figure.SetPerson(nullptr);
    EXPECT_FALSE(figure.bodyImage->Object->IsActive());
    EXPECT_FALSE(figure.headImage->Object->IsActive());
}

}
