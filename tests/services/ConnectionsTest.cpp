#include "engine/core/Stage.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "rules/services/FriendsNetwork.h"
#include "rules/settings/Addresses.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "services/backend/BackendConnection.h"
#include "services/outside/FolderNetwork.h"
#include "services/social/SocialButton.h"
#include "services/social/SocialConnection.h"
#include "services/social/SocialManager.h"
#include "support/FaultyBackend.h"
#include "support/PretendNetwork.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;
namespace Hourglass = Data::Hourglass;

namespace
{

class Connections : public testing::Test
{
protected:
    Connections() { Outside::Social = &network; }
    ~Connections() override
    {
        Outside::Reset();
        Hourglass::Invalidate();
    }

    // A start of the program.
    void Start(bool hasNetwork = true, std::set<std::string> failing = {})
    {
        stage.Restart();
        Hourglass::Invalidate();
        backend = std::make_unique<FaultyBackend>();
        backend->Failing = std::move(failing);
        Outside::Backend = backend.get();
        stage.Add("connections",
                  [&](Node& node)
                  {
                      node.Add<SocialManager>();
                      node.Add<BackendConnection>();
                      node.Add<SocialConnection>().isEnabled = hasNetwork;
                  });
        SocialManager::Init();
        stage.Run(0.1);
    }

    void Choose(bool wantsNetwork)
    {
        Preferences::Set("is_fb_connected", int(wantsNetwork));
        Preferences::Save();
    }

    // How often that was asked since the last question.
    int TimesAsked(const std::string& name)
    {
        int times = int(std::ranges::count(backend->Asked, name));
        backend->Asked.clear();
        return times;
    }

    Stage stage;
    std::unique_ptr<FaultyBackend> backend;
    PretendNetwork network;
};

}

TEST_F(Connections, LogInAsWhomTheNetworkSays)
{
    struct Case
    {
        const char* What;
        bool HasNetwork, Starts, WantsIt, LoginWorks;
        const char* Token; // that the player logs in with; none: as this device
        bool WantsItStill;
    };
    for (const Case& c : {
             Case{"there is no network", false, false, false, false, "", false},
             Case{"there is none any more", false, false, true, false, "", true},
             Case{"it doesn't start", true, false, true, false, "", true},
             Case{"the player never chose it", true, true, false, true, "", false},
             Case{"the player chose it", true, true, true, true, "token", true},
             Case{"the player chose it, and refuses now", true, true, true, false, "", false},
         })
    {
        network = {};
        network.Starts = c.Starts;
        network.LoginWorks = c.LoginWorks;
        Choose(c.WantsIt);
        Start(c.HasNetwork);
        EXPECT_EQ(TimesAsked("Login"), 1) << c.What;
        EXPECT_EQ(backend->Ticket.SocialToken, c.Token) << c.What;
        EXPECT_EQ(backend->Ticket.DeviceId.empty(), *c.Token != 0) << c.What;
        EXPECT_TRUE(Hourglass::IsEnforced()) << c.What;
        EXPECT_EQ(Preferences::GetInt("is_fb_connected") > 0, c.WantsItStill) << c.What;
    }
}

TEST_F(Connections, BeginAsSoonAsTheyAreThere)
{
    Choose(true);
    stage.Restart();
    SocialManager::Init();
    stage.Add("connections",
              [](Node& node)
              {
                  node.Add<SocialManager>();
                  node.Add<SocialConnection>();
              });
    stage.Run(0.1);
    EXPECT_THAT(network.Asked, ElementsAre("Login"));
}

// A folder proves nothing to a backend, and a drive may be away for a day.
TEST_F(Connections, StayWithAFolderOfFriendsThatIsNotThere)
{
    FolderNetwork folder("/drive");
    Outside::Social = &folder;
    Outside::Friends = &folder;
    Choose(true);
    for (int start = 0; start < 2; ++start)
    {
        Start();
        EXPECT_TRUE(SocialManager::GetConnection<SocialConnection>()->IsLoggedIn());
        EXPECT_EQ(TimesAsked("Login"), 1);
        EXPECT_EQ(backend->Ticket.DeviceId, App::DeviceId());
        EXPECT_EQ(Preferences::GetInt("is_fb_connected"), 1);
    }

    // Whoever leaves meanwhile is gone as soon as it is back.
    std::string mine = "/drive/" + SocialManager::instance->me.socialId + ".friend";
    SocialManager::GetConnection<SocialConnection>()->Logout();
    stage.Run(0.1);
    Files::WriteWhole(mine, "{}");
    folder.Start({});
    stage.Run(0.1);
    EXPECT_FALSE(Files::Exists(mine));
    Worker::FinishAll();
}

TEST_F(Connections, FollowThePlayerFromOneAccountToTheOther)
{
    Start();
    auto* social = SocialManager::GetConnection<SocialConnection>();
    EXPECT_EQ(TimesAsked("Login"), 1);
    Logic::FriendsNetwork::OnLogin.Raise(); // a story asks
    stage.Run(0.1);
    EXPECT_EQ(TimesAsked("Login"), 1);
    EXPECT_EQ(backend->Ticket.SocialToken, "token");
    EXPECT_TRUE(Logic::FriendsNetwork::IsLoggedIn);
    SocialManager::Init(); // another game is loaded
    stage.Run(0.1);
    EXPECT_EQ(TimesAsked("Login"), 0);

    backend->Hold();
    social->Logout();
    EXPECT_FALSE(Logic::FriendsNetwork::IsLoggedIn);
    social->Connect(); // while the login of this device is on its way
    stage.Run(0.1);
    backend->Release();
    stage.Run(0.1);
    EXPECT_EQ(backend->Ticket.SocialToken, "token");
}

TEST_F(Connections, RenewATokenThatHasExpired)
{
    for (bool works : {true, false})
    {
        network = {};
        network.LoggedIn = true;
        network.HoursLeft = -1;
        network.RefreshWorks = works;
        Choose(true);
        Start();
        EXPECT_EQ(network.Asked, works ? std::vector<std::string>{"Refresh"} : std::vector<std::string>({"Refresh", "Login"}));
        EXPECT_EQ(backend->Ticket.SocialToken, "token");
    }
}

// After 5, 10, 20 seconds and so on, never more than five minutes apart.
TEST_F(Connections, TryALoginAgainThatFailed)
{
    Start(false, {"Login"});
    EXPECT_FALSE(Hourglass::IsChecked()) << "the game waits no longer than it likes to";
    TimesAsked("Login");
    stage.Run(40);
    EXPECT_EQ(TimesAsked("Login"), 3);
    stage.Run(3600);
    EXPECT_EQ(TimesAsked("Login"), 14);
    backend->Failing.clear();
    stage.Run(301);
    EXPECT_TRUE(Hourglass::IsEnforced());
    EXPECT_EQ(TimesAsked("Login"), 1);

    Start();
    backend->Failing = {"Login"};
    SocialManager::GetConnection<SocialConnection>()->Connect();
    stage.Run(1);
    backend->Failing.clear();
    backend->Ticket = {};
    stage.Run(5);
    EXPECT_EQ(backend->Ticket.SocialToken, "token") << "the device was logged in all the time";
}

TEST_F(Connections, BringTheSettingsAndEachDayItsGift)
{
    stage.SetUtc(*DateTime::Of(2026, 12, 22, 23, 59, 0));
    Start();
    EXPECT_EQ(GlobalSettings::GetValue(GlobalSettings::CARD_PACK_COST), 250);
    EXPECT_EQ(GlobalSettings::GetString("dailyRewardData"), R"({"timestamp":20809,"start":1797897600000})");
    TimesAsked("");
    stage.Run(90);
    EXPECT_EQ(GlobalSettings::GetString("dailyRewardData"), R"({"timestamp":20810,"start":1797984000000})");
    EXPECT_EQ(TimesAsked("TitleData"), 1);

    backend->Failing = {"TitleData"}; // a server that is late with its new day
    stage.SetUtc(*DateTime::Of(2026, 12, 24));
    stage.Run(130);
    EXPECT_EQ(TimesAsked("TitleData"), 3) << "once a minute";

    backend->Failing.clear(); // the device's date was wrong, and is set right
    stage.SetUtc(*DateTime::Of(2026, 12, 22, 12));
    stage.Run(61);
    EXPECT_EQ(GlobalSettings::GetString("dailyRewardData"), R"({"timestamp":20809,"start":1797897600000})");
}

TEST_F(Connections, HaveAButtonThatWorksWhereThereIsANetwork)
{
    auto add = [this]
    {
        stage.Add("settings",
                  [](Node& node)
                  {
                      SocialButton& friends = node.Add<SocialButton>();
                      friends.button = &node.Add<Button>();
                      friends.label = &node.AddChild("state").Add<Label>();
                      friends.disconnect = &node.AddChild("disconnect");
                      friends.neighbours = &node.AddChild("neighbours").Add<Label>();
                  });
        return stage.Find("settings")->Get<SocialButton>();
    };
    Start(false);
    EXPECT_FALSE(add()->button->IsInteractable());
    EXPECT_FALSE(stage.Sees("disconnect"));

    Start();
    SocialButton* friends = add();
    EXPECT_FALSE(friends->disconnect->IsShown());
    friends->button->Clicked.Raise();
    stage.Run(0.1);
    EXPECT_TRUE(friends->disconnect->IsShown());
    friends->button->Clicked.Raise();
    EXPECT_THAT(network.Asked, ElementsAre("Login")) << "nobody is invited by a double tap";
    stage.Run(1);
    friends->button->Clicked.Raise();
    EXPECT_THAT(network.Asked, ElementsAre("Login", "Invite"));
    friends->OnDisconnectClick();
    EXPECT_FALSE(friends->disconnect->IsShown());
    EXPECT_FALSE(network.LoggedIn);
}

// ---- Friends ----

TEST_F(Connections, TakeFriendsFromWhateverTheNetworkAnswers)
{
    struct Case
    {
        const char* What;
        std::string Answer;
        std::vector<std::string> Names, Pictures;
    };
    for (const Case& c : {
             Case{"one with a picture, one with the grey one",
                  R"({"data":[{"id":"1","name":"Maud","picture":{"data":{"url":"https://p/1","is_silhouette":false}}},
                              {"id":"2","picture":{"data":{"url":"https://p/2","is_silhouette":true}}}]})",
                  {"Maud", ""},
                  {"https://p/1", ""}},
             Case{"one twice", R"({"data":[{"id":"1","name":"Maud"},{"id":"1","name":"Maude"}]})", {"Maude"}, {""}},
             Case{"some that are none", R"({"data":[7,{"name":"Nobody"},{"id":3},{"id":"1","name":{},"picture":[]}]})", {""}, {""}},
             Case{"no list", R"({"data":{"id":"1"}})", {}, {}},
             Case{"cut off", R"({"data":[{"id":"1","na)", {}, {}},
             Case{"nothing", "", {}, {}},
             Case{"deeper than anybody is", std::string(100'000, '['), {}, {}},
         })
    {
        network = {};
        network.FriendsJson = c.Answer;
        Choose(true);
        Start();
        std::vector<std::string> names, pictures;
        for (const FriendConnection* person : SocialManager::GetFriends(ConnectionType::SOCIAL))
        {
            names.push_back(person->name);
            pictures.push_back(person->imageUrl);
        }
        EXPECT_EQ(names, c.Names) << c.What;
        EXPECT_EQ(pictures, c.Pictures) << c.What;
    }
}

TEST_F(Connections, TellWhereFriendsHaveBeen)
{
    network.FriendsJson = R"({"data":[{"id":"1"},{"id":"2"}]})";
    Choose(true);
    stage.Answer(Addresses::Friends, "{\"error\":0,\"players\":["
                                     "{\"connection\":1,\"connectionId\":\"2\",\"locations\":[\"explore_beach\",\"explore_reef\"]},"
                                     "{\"connection\":1,\"connectionId\":\"9\",\"locations\":[\"explore_beach\"]}, null]}");
    Start();
    SocialManager& manager = *SocialManager::instance;
    EXPECT_THAT(manager.GetFriend(ConnectionType::SOCIAL, "2")->locations, ElementsAre("explore_beach", "explore_reef"));
    EXPECT_THAT(manager.GetFriend(ConnectionType::SOCIAL, "1")->locations, IsEmpty());
    manager.AddFriend(ConnectionType::MAKERS, "1");
    EXPECT_EQ(SocialManager::GetFriends(ConnectionType::SOCIAL).size(), 2u);
    EXPECT_EQ(SocialManager::GetFriends().size(), 3u);

    int updates = 0;
    manager.onFriendsUpdate.Add(&manager, [&] { ++updates; });
    for (const char* answer : {R"({"error":5,"players":[{"connection":1,"connectionId":"2"}]})", "{\"error\":0", ""})
    {
        stage.Answer(Addresses::Friends, answer);
        manager.LoadProgress();
        stage.Run(0.1);
    }
    EXPECT_EQ(updates, 1) << "a refusal is an answer";
    EXPECT_EQ(manager.GetFriend(ConnectionType::SOCIAL, "2")->locations.size(), 2u);
}

TEST_F(Connections, KeepPicturesOfFriendsForTwelveDays)
{
    std::string file = testing::TempDir() + "/friend.png", picture;
    ASSERT_TRUE(Bitmap::Placeholder(8, 8).Save(file));
    ASSERT_FALSE(Disk::Real().Read(file, picture));
    Start();
    SocialManager& manager = *SocialManager::instance;
    std::string shown;
    manager.onImageLoad.Add(&manager, [&](FriendConnection& person) { shown = person.image ? "a picture" : "no picture"; });
    struct Case
    {
        const char* What;
        double HoursLater;
        std::string Id, Url, Answer, Shown;
    };
    for (const Case& c : {
             Case{"cut off", 0, "1", "https://pictures/1", picture.substr(0, 60), ""},
             Case{"good", 0, "1", "https://pictures/1", picture, "a picture"},
             Case{"kept", 299, "1", "https://pictures/1", "", "a picture"},
             Case{"too old", 2, "1", "https://pictures/1", "", ""},
             Case{"nobody to ask", 0, "2", "", "", "no picture"},
             Case{"whose id is a path", 0, "../preferences.json", "https://pictures/3", picture, "a picture"},
         })
    {
        stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromHours(c.HoursLater));
        stage.Answer("https://pictures/", c.Answer);
        FriendConnection& person = manager.AddFriend(ConnectionType::SOCIAL, c.Id);
        person.imageUrl = c.Url;
        shown.clear();
        manager.LoadImage(person);
        stage.Run(0.2);
        EXPECT_EQ(shown, c.Shown) << c.What;
    }
    std::string preferences;
    Files::Read(Files::Cache() + "/preferences.json", preferences);
    EXPECT_NE(preferences, picture);
}
