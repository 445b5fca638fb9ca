#include "services/outside/FriendsFolder.h"

#include <filesystem>
#include <fstream>
#include <functional>
#include <gmock/gmock.h>
#include <sys/stat.h>

using namespace ThornwakeIsland;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace
{

using Make = std::function<void(const std::string& path)>;

Make Holds(std::string text)
{
    return [text = std::move(text)](const std::string& path) { std::ofstream(path) << text; };
}

const char* const Otto = R"({"name":"Otto","face":"person_maud","places":["explore_beach"]})";

// On a real disk: no other has links and pipes.
class SharedFolder : public testing::Test
{
protected:
    SharedFolder() { std::filesystem::create_directories(shared); }
    ~SharedFolder() override { std::filesystem::remove_all(place); }

    void Put(const std::string& file, const Make& make) const { make(shared + "/" + file); }

    // The ids of those who are there, and their names.
    std::vector<std::string> Seen() const
    {
        std::vector<std::string> seen;
        for (const FriendsFolder::Player& player : folder.Read().Value.value_or(FriendsFolder::Players()))
            seen.push_back(player.Id + ": " + player.Name);
        return seen;
    }

    static std::string NewPlace()
    {
        std::string name = testing::TempDir() + "/friends-XXXXXX";
        return mkdtemp(name.data()) ? name : "";
    }

    const std::string place = NewPlace(), shared = place + "/shared", kept = place + "/friends.json";
    const FriendsFolder folder{shared, kept};
};

}

TEST_F(SharedFolder, ShowsNobodyButWhoCouldBeAFriend)
{
    struct Case
    {
        const char* What;
        std::string File;
        Make Put;
        const char* Seen;
    };
    for (const Case& c :
         {
             Case{"a friend", "otto.friend", Holds(Otto), "otto: Otto"},
             Case{"marks", "a.friend", Holds(R"({"name":"<b>Otto</b> {0}"})"), "a: <b>Otto</b> {0}"},
             Case{"a long name", "a.friend", Holds(R"({"name":"Ottokar von der langen Bank"})"), "a: Ottokar von der langen B"},
             Case{"letters that nobody sees", "a.friend", Holds("{\"name\":\"  Ot\\u0007\\u202eto\\n\\u200b\"}"), "a: Otto"},
             Case{"things of another kind", "a.friend", Holds(R"({"name":[7],"face":{},"places":"explore_beach"})"), "a: "},
             Case{"no object", "a.friend", Holds("[]"), nullptr},
             Case{"half a file", "a.friend", Holds(R"({"name":"Ot)"), nullptr},
             Case{"deeper than anybody is", "a.friend", Holds(std::string(9'000, '[')), nullptr},
             Case{"ten megabytes", "a.friend", Holds(R"({"name":"Otto"})" + std::string(10'000'000, ' ')), nullptr},
             Case{"an id with marks", "<b>a.friend", Holds(Otto), nullptr},
             Case{"an id that is a path", "..friend", Holds(Otto), nullptr},
             Case{"an id that is too long", std::string(65, 'a') + ".friend", Holds(Otto), nullptr},
             Case{"what other programs leave", "a.friend.temp", Holds(Otto), nullptr},
             Case{"a copy that they leave", "f98d764d-3088-4ff6-a6c5-1a8891b5ade1-laptop.friend", Holds(Otto), nullptr},
             Case{"a link", "a.friend", [this](auto& path) { std::filesystem::create_symlink(place + "/mine", path); }, nullptr},
             Case{"a pipe", "a.friend", [](auto& path) { mkfifo(path.c_str(), 0600); }, nullptr},
             Case{"a folder", "a.friend", [](auto& path) { std::filesystem::create_directory(path); }, nullptr},
         })
    {
        std::ofstream(place + "/mine") << Otto;
        Put(c.File, c.Put);
        if (c.Seen)
            EXPECT_THAT(Seen(), ElementsAre(c.Seen)) << c.What;
        else
            EXPECT_THAT(Seen(), IsEmpty()) << c.What;
        std::filesystem::remove_all(shared + "/" + c.File);
        std::filesystem::remove(kept);
    }
}

TEST_F(SharedFolder, ReadsTheFiftyThatWereWrittenLast)
{
    for (int i = 0; i < 5000; ++i) Put("stranger" + std::to_string(i) + ".friend", Holds(Otto));
    Put("otto.friend", Holds(Otto));
    std::filesystem::last_write_time(shared + "/otto.friend", std::filesystem::file_time_type::clock::now() + std::chrono::hours(1));
    EXPECT_THAT(Seen(), SizeIs(50));
    EXPECT_EQ(Seen().front(), "otto: Otto");
}

TEST_F(SharedFolder, KeepsWhoWasThereAsLongAsItCanNotBeRead)
{
    EXPECT_FALSE(folder.Read()) << "nobody was ever there";
    Put("otto.friend", Holds(Otto));
    Put("mina.friend", Holds(R"({"name":"Mina"})"));
    ASSERT_THAT(Seen(), SizeIs(2));
    Put("otto.friend", Holds(R"({"name":"Ot)")); // the rest is on its way
    EXPECT_THAT(Seen(), SizeIs(2));

    std::filesystem::rename(shared, place + "/elsewhere");
    EXPECT_THAT(Seen(), SizeIs(2));
    EXPECT_FALSE(folder.Write({"cora", "Cora", "", {}}));
    EXPECT_FALSE(folder.Remove("mina"));
    EXPECT_FALSE(std::filesystem::exists(shared)) << "it would look like the drive";
    std::filesystem::create_directory(shared); // where the drive will be
    EXPECT_FALSE(folder.Write({"cora", "Cora", "", {}}));
    EXPECT_THAT(Seen(), SizeIs(2));

    std::filesystem::remove(shared);
    std::filesystem::rename(place + "/elsewhere", shared);
    ASSERT_TRUE(folder.Write({"cora", "Cora", "person_ines", {"explore_beach"}}));
    ASSERT_TRUE(folder.Remove("mina"));
    EXPECT_THAT(Seen(), ElementsAre("cora: Cora")) << "nothing is kept of Otto any more, and his file is still cut off";
}

TEST_F(SharedFolder, CanBeUsedAgainAfterSomebodyHasEmptiedIt)
{
    Put("otto.friend", Holds(Otto));
    ASSERT_THAT(Seen(), SizeIs(1));
    std::filesystem::remove(shared + "/otto.friend");
    EXPECT_FALSE(folder.Write({"cora", "Cora", "", {}}));
    folder.Forget(); // she disconnects
    EXPECT_TRUE(folder.Write({"cora", "Cora", "", {}}));
    EXPECT_THAT(Seen(), ElementsAre("cora: Cora"));
}
