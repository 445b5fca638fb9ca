#include "rules/wants/Wants.h"
#include "content/records/Amount.h"
#include "content/records/places/Forage.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/wants/WantManager.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;

class Wants : public Island
{
protected:
    void Start(const std::string& wants)
    {
        Island::Start(Compile("<forage id='beach'><amount max='10'/></forage><forage id='palm'><amount max='10'/></forage>" + wants));
        Collection::GetObject<Data::Forage>("beach")->Amount->RawCurrent = 9;
    }

    static std::string Fire(std::string_view triggerId)
    {
        Data::Base* beach = Collection::GetObject("beach");
        Logic::WantManager::TriggerWants(triggerId, beach);
        std::string told;
        for (const Text& tag : beach->Memory) told += tag.Value();
        beach->Memory = nullptr;
        return told;
    }

    // A want that leaves its tag on the beach.
    static std::string Want(const std::string& tag, const std::string& attributes = "", const std::string& check = "",
                            const std::string& triggers = "<one id='beach'/>")
    {
        return "<want id='" + tag + "' " + attributes + "><trigger>" + triggers + "</trigger><check>" + check +
               "</check><gain><addMemory id='" + tag + "'><one id='beach'/></addMemory></gain></want>";
    }
};

TEST_F(Wants, FireWhenTheirMomentHasCome)
{
    struct Case
    {
        const char* What;
        std::string Wants;
        std::string First, Second; // what the first and the second firing tell
        int Listed;                // wants that still wait at the beach
    };
    auto progress = [](const char* more)
    { return "<locationProgress more='" + std::string(more) + "'><one id='beach'/></locationProgress>"; };
    for (const Case& c : {
             Case{"once", Want("a"), "a", "", 0},
             Case{"a number is once, too", Want("a", "count='3'"), "a", "", 0},
             Case{"for ever", Want("a", "count='infinite'"), "a", "a", 1},
             Case{"never", Want("a", "count='0'"), "", "", 0},
             Case{"not yet", Want("a", "", progress("0.95")), "", "", 1},
             Case{"the least progress first",
                  Want("a", "", progress("0.8")) + Want("b", "", progress("0.3")) + Want("c", "", progress("0.8")), "bac", "", 0},
             Case{"a rule without sense keeps no other back",
                  Want("a") + "<want id='x'><trigger><one id='beach'/></trigger><gain><select><lock/></select></gain></want>" +
                      "<want id='y'><trigger><one id='beach'/></trigger><check><itemAmount item='none' max='1'/></check></want>" +
                      Want("b"),
                  "ab", "", 1},
             Case{"at another place", Want("a", "", "", "<one id='palm'/>"), "", "", 0},
         })
    {
        Start(c.Wants);
        EXPECT_EQ(Fire("beach"), c.First) << c.What;
        EXPECT_EQ(Fire("beach"), c.Second) << c.What;
        EXPECT_EQ(Logic::Wants::WantCount("beach"), c.Listed) << c.What;
    }
}

TEST_F(Wants, AreKnownAsCompletedWhereverTheyWereListed)
{
    Start(Want("a", "", "", "<one id='beach'/><one id='palm'/>") + Want("b"));
    Fire("palm");
    const Data::Want* want = Logic::Wants::GetWant("a");
    EXPECT_EQ(Logic::Wants::WantCount("palm"), 0);
    EXPECT_EQ(Logic::Wants::WantCount("beach"), 1);
    EXPECT_EQ(Logic::Wants::GetWantsFromCompletedTrigger("beach").front(), want);
    EXPECT_EQ(Logic::Wants::GetWantsFromCompletedTrigger("palm").front(), want);

    Logic::Wants::ResetWant("a");
    EXPECT_EQ(Fire("palm"), "a") << "as if it were new";
}

TEST_F(Wants, GetNumbersThatAreFree)
{
    Start(Want("a") + Want("b") + Want("c") + Want("d"));
    Logic::Wants::RemoveWant(Logic::Wants::GetWant("c"));
    auto* late = New<Data::Want>();
    late->Content = "<want/>";
    Logic::Wants::AddWant(late);
    EXPECT_EQ(Logic::Wants::GetWantId(late), 4) << "with 0, 1 and 3 taken";
}

TEST_F(Wants, KeepWhatIsLeftOfThemInTheGame)
{
    std::string content = Compile("<forage id='beach'/>" + Want("a") + Want("b") + Want("c", "count='infinite'"));
    Island::Start(content);
    Logic::WantManager::TriggerWant(Logic::Wants::GetWant("a"), nullptr);
    Island::Start(content, Save());
    EXPECT_FALSE(Collection::GameData()->WantAmounts.Contains("a"));
    EXPECT_EQ(Fire("beach"), "bc");
    Island::Start(content, Save());
    EXPECT_EQ(Fire("beach"), "c");

    content = Compile("<forage id='beach'/>" + Want("a"));
    Island::Start(content);
    EXPECT_EQ(Fire("beach"), "a");
    Island::Start(content, Save());
    EXPECT_EQ(Fire("beach"), "") << "when all are used up, too";
}

TEST_F(Wants, StartOverWhenNewerContentSaysSo)
{
    Start(Want("old") + Want("changed") + Want("waiting", "", "<locked><one id='beach'/></locked>"));
    Play("<unlock><one id='beach'/></unlock>");
    EXPECT_EQ(Fire("beach"), "oldchanged");
    std::string save = Save();
    Island::Start(Compile("<forage id='beach'><amount max='10'/></forage>" + Want("old") + Want("changed", "version='41'") +
                              Want("waiting") + Want("late", "version='40'") + Want("new", "version='41'"),
                          41),
                  save);
    EXPECT_EQ(Fire("beach"), "changedwaitingnew") << "a want that comes with an older number never fires in a game that runs";
}

TEST_F(Wants, OfSitesThatWereFoundAreDoneInNewerContent)
{
    std::string sites;
    for (std::string id : {"explore_reef", "explore_meadow"})
        sites += "<explore id='" + id + "'><discover><amount max='9'/></discover></explore>" + Want(id, "", "", "<one id='" + id + "'/>");
    Start(sites);
    for (const char* id : {"explore_reef", "explore_meadow"})
        Logic::ItemExtension::ChangeToFull(Collection::GetObject<Data::Location>(id)->Amount);
    std::string save = Save();
    Island::Start(Compile("<forage id='beach'/>" + sites, 41), save);
    EXPECT_EQ(Fire("explore_reef"), "");
    EXPECT_EQ(Fire("explore_meadow"), "explore_meadow") << "there is more to tell";
}

}
