#include "services/backend/CloudSlots.h"

#include "engine/core/Stage.h"
#include "rules/work/Hourglass.h"
#include "services/backend/CloudGame.h"
#include "services/outside/Outside.h"
#include "support/FaultyBackend.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::ElementsAre;
namespace Hourglass = Data::Hourglass;

namespace
{

class Slots : public testing::Test
{
protected:
    Slots()
    {
        Outside::Backend = &backend;
        Hourglass::EnforceServerTime(true, Clocks::UtcNow());
        slots.gate = CloudSlots::Gate::Open;
    }
    ~Slots() override
    {
        Outside::Reset();
        Hourglass::Invalidate();
    }

    bool Save(const std::string& text, int progress = 1)
    {
        CloudGame game;
        game.Id = "maud";
        game.Progress = progress;
        game.Text = text;
        std::optional<bool> answer;
        slots.SaveGame(game, [&](bool isUploaded) { answer = isUploaded; });
        stage.Run(0.1);
        return answer.value();
    }

    KeyTexts Cloud()
    {
        KeyTexts all;
        backend.Folder.ReadData({}, [&](const Result<KeyTexts>& texts) { all = *texts; });
        stage.Run(0.1);
        return all;
    }

    Stage stage;
    FaultyBackend backend;
    CloudSlots slots;
};

}

TEST_F(Slots, KeepOlderGamesBesideTheNewest)
{
    struct Case
    {
        int Counter; // before
        int Slot;
    };
    std::vector<int> first;
    for (const char* text : {"a", "b", "c"})
    {
        EXPECT_TRUE(Save(text)) << "nobody waits until every slot is filled";
        first.push_back(slots.gameState.current);
    }
    EXPECT_THAT(first, ElementsAre(5, 4, 0));
    EXPECT_FALSE(Save("d")) << "half an hour hasn't passed";
    for (const Case& c : {Case{39, 4}, Case{40, 0}, Case{59, 4}, Case{99, 5}, Case{2147483647, 5}})
    {
        slots.ReadIndex(R"({"used":4,"increment":)" + std::to_string(c.Counter) + "}");
        for (int slot : {0, 4, 5}) slots.gameState.Put({c.Counter, 1, CloudSlots::GetKey(slot), "0", ""});
        backend.Folder.WriteData(
            {.Write = {{"info", R"({"increment":)" + std::to_string(c.Counter) + "}"}, {"saveGame1", "old"}}, .Remove = {}, .BuiltOn = {}},
            {});
        EXPECT_TRUE(Save("e")) << c.Counter;
        EXPECT_EQ(slots.gameState.current, c.Slot) << c.Counter;
        EXPECT_EQ(Cloud().count("saveGame1"), 0u) << "only one quick slot is used, the others are emptied";
    }
}

TEST_F(Slots, TellInTheIndexWhatIsInThem)
{
    stage.SetUtc(Hourglass::DateTimeFromString("1709647629123"));
    Hourglass::EnforceServerTime(true, Clocks::UtcNow());
    EXPECT_TRUE(Save("text", 12));
    KeyTexts cloud = Cloud();
    EXPECT_EQ(cloud["saveGame5"], "text");
    EXPECT_EQ(
        cloud["info"],
        R"({"current":5,"used":1,"force":false,"increment":0,"lastSaveTime":"1709647629123","infoKeys":["saveGame5"],)"
        R"("infoValues":[{"increment":0,"progress":12,"keyId":"saveGame5","lastSaveTime":"1709647629123","gameId":"maud","mark":"3b8ba7c7-4"}]})");
}

TEST_F(Slots, CountWhatDidNotArriveAsMissing)
{
    EXPECT_FALSE(Save(std::string(285'001, 'x')));
    EXPECT_TRUE(Save(std::string(285'000, 'x')));
    backend.Failing = {"WriteData"};
    EXPECT_FALSE(Save("b"));
    EXPECT_FALSE(slots.gameState.Find("saveGame4"));
    backend.Failing.clear();
    EXPECT_TRUE(Save("c"));
    EXPECT_EQ(Cloud()["saveGame4"], "c");
    Hourglass::EnforceServerTime(false, Clocks::UtcNow());
    EXPECT_FALSE(Save("d")) << "the clock may be wrong";
}

TEST_F(Slots, LeaveAloneWhatAnotherDeviceHasSaved)
{
    EXPECT_TRUE(Save("ours"));
    backend.Folder.WriteData({.Write = {{"info", R"({"increment":7})"}, {"saveGame4", "theirs"}}, .Remove = {}, .BuiltOn = {}}, {});
    EXPECT_FALSE(Save("ours again"));
    EXPECT_EQ(Cloud()["saveGame4"], "theirs");
    EXPECT_EQ(slots.gate, CloudSlots::Gate::Unknown);

    slots.ReadIndex(Cloud()["info"]);
    EXPECT_TRUE(slots.hasAnotherSaved);
    slots.Open();
    backend.Hold(); // the answer never comes
    slots.SaveGame(CloudGame(), [](bool) {});
    CloudSlots next;
    next.ReadIndex(Cloud()["info"]);
    EXPECT_FALSE(next.hasAnotherSaved) << "the upload didn't arrive";
    backend.Release();
    next.ReadIndex(Cloud()["info"]);
    EXPECT_FALSE(next.hasAnotherSaved) << "it did";
}
