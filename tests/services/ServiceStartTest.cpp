#include "engine/core/Stage.h"
#include "engine/device/Preferences.h"
#include "services/ads/AdNetworkInitializer.h"
#include "services/outside/Quiet.h"
#include "services/start/ConsentInitializer.h"
#include "services/start/EventsInitializer.h"
#include "services/start/PlayerConsent.h"
#include "services/start/ReportsInitializer.h"
#include "services/start/ServicesInitializer.h"
#include "services/start/SocialInitializer.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{

// What the others were told of it, in the end.
std::string toldSocial, toldEvents, toldAds;

std::string begun; // and who has said so

std::string Words(bool first, bool second)
{
    return std::string(first ? "yes" : "no") + (second ? " yes" : " no");
}

struct Asking : NothingToAsk
{
    ConsentNeeds Needs;
    std::vector<std::pair<std::string, bool>> Given;
    SaleOptOut Sale;
    bool Works = true;
    std::optional<Answer<Done>> Banner; // while it is shown

    void Start(Answer<ConsentNeeds> answer) override
    {
        Tell(std::move(answer), Works ? Result(Needs) : Result<ConsentNeeds>::Failed("no luck"));
    }
    void ShowBanner(Answer<Done> answer) override { Banner = std::move(answer); }
    std::vector<std::pair<std::string, bool>> Consents() const override { return Given; }
    SaleOptOut OptOut() const override { return Sale; }
};
struct HearingNetwork : NoSocialNetwork
{
    bool IsRunning = true, Works = true;
    bool IsStarted() const override { return IsRunning; }
    void Start(Answer<Done> answer) override
    {
        IsRunning = Works;
        Tell(std::move(answer));
    }
    void SetPrivacy(const SocialPrivacy& privacy) override { toldSocial = Words(privacy.IsLimited, privacy.MayTrack); }
};
struct HearingEvents : NoEvents
{
    bool CanReport = true, IsSilent = false;
    void Start(Answer<Done> answer) override
    {
        if (!IsSilent) Tell(std::move(answer));
    }
    void Check(Answer<Done> answer) override { Tell(std::move(answer), CanReport ? Result(Done()) : Result<Done>::Failed("too old")); }
    void SetCollecting(bool may) override { toldEvents = may ? "yes" : "no"; }
};
struct HearingAds : NoAds
{
    void SetConsent(bool has, bool doNotSell) override { toldAds = Words(has, doNotSell); }
};

class ServiceStart : public testing::Test
{
protected:
    ServiceStart()
    {
        Outside::Consent = &consent;
        Outside::Social = &social;
        Outside::Events = &events;
        Outside::Ads = &ads;
        toldSocial = toldEvents = toldAds = "";
    }
    ~ServiceStart() override { Outside::Reset(); }

    void Start(bool isPatient = false)
    {
        ServicesInitializer::TimeStats.clear();
        Node& node = stage.Add("start",
                               [&](Node& node)
                               {
                                   node.Add<AdNetworkInitializer>();
                                   node.Add<SocialInitializer>().OnInitialized.Add([] { begun += "friends "; });
                                   node.Add<ReportsInitializer>();
                                   node.Add<EventsInitializer>().WaitForInit = isPatient;
                                   node.Get<EventsInitializer>()->OnInitialized.Add([] { begun += "events "; });
                                   node.AddChild("asks").Add<ConsentInitializer>();
                                   node.Add<ServicesInitializer>();
                               });
        running = node.Get<ServicesInitializer>()->Initialize();
        stage.Run(0.2);
    }

    Asking consent;
    HearingNetwork social;
    HearingEvents events;
    HearingAds ads;
    Stage stage;
    RoutineHandle running;
};

}

TEST_F(ServiceStart, TellsEachServiceWhatThePlayerAgreesTo)
{
    struct Case
    {
        const char* What;
        bool Works;
        std::vector<std::pair<std::string, bool>> Given;
        SaleOptOut Sale;
        const char *Social, *Events, *Ads;
    };
    const std::vector<std::pair<std::string, bool>> all = {{"ocv9HNX_g", true}, {"42vRvlulK96R-F", true}, {"v324c3_9o", true}};
    for (const Case& c : {
             Case{"everything", true, all, {}, "no yes", "yes", "yes no"},
             Case{"nothing is known", true, {}, {}, "no no", "no", "no no"},
             Case{"not to be sold", true, all, {true, true}, "yes yes", "yes", "yes yes"},
             Case{"never told that it is", true, all, {false, true}, "no yes", "yes", "yes no"},
             Case{"nobody could ask", false, all, {}, "yes no", "no", "no yes"},
         })
    {
        stage.Restart();
        consent.Works = c.Works;
        consent.Given = c.Given;
        consent.Sale = c.Sale;
        Start();
        EXPECT_FALSE(running.IsRunning()) << c.What;
        EXPECT_EQ(toldSocial, c.Social) << c.What;
        EXPECT_EQ(toldEvents, c.Events) << c.What;
        EXPECT_EQ(toldAds, c.Ads) << c.What;
    }
}

TEST_F(ServiceStart, WaitsForThePlayersAnswerAndFollowsLaterOnes)
{
    consent.Needs.MustAsk = true;
    events.CanReport = false;
    Start();
    EXPECT_TRUE(PlayerConsent::IsAsking);
    EXPECT_EQ(toldSocial, "") << "nobody begins before";
    consent.Given = {{"ocv9HNX_g", true}, {"42vRvlulK96R-F", true}};
    Tell(std::move(*consent.Banner));
    stage.Run(0.2);
    EXPECT_FALSE(running.IsRunning());
    EXPECT_EQ(toldSocial, "no yes");

    consent.Given.clear();
    consent.OnUpdate.Raise();
    EXPECT_EQ(toldSocial, "no no");
    EXPECT_EQ(toldEvents, "") << "what doesn't work here is left alone";
}

TEST_F(ServiceStart, IsOnlyPatientForSoLong)
{
    events.IsSilent = true;
    Start(true);
    EXPECT_TRUE(running.IsRunning());
    stage.Run(2);
    EXPECT_FALSE(running.IsRunning());
    EXPECT_NEAR(double(ServicesInitializer::TimeStats["ByteBrewInitializer"]), 2000, 50);
}

TEST_F(ServiceStart, SaysWhatHasBegun)
{
    for (auto [wasRunning, works, says] : {std::tuple(false, true, "events friends "), {false, false, "events "}, {true, true, "events "}})
    {
        stage.Restart();
        begun.clear();
        social.IsRunning = wasRunning;
        social.Works = works;
        Start();
        EXPECT_EQ(begun, says) << wasRunning << works;
    }
}

TEST_F(ServiceStart, MayBeginByItselfAndDoesSoOnce)
{
    for (bool isByItself : {false, true})
    {
        begun.clear();
        Node& node = stage.Add("start",
                               [&](Node& node)
                               {
                                   node.Add<ServicesInitializer>().InitializeOnAwake = isByItself;
                                   node.Add<EventsInitializer>().OnInitialized.Add([] { begun += "events "; });
                               });
        stage.Run(0.2);
        EXPECT_EQ(begun, isByItself ? "events " : "");
        node.Get<ServicesInitializer>()->Initialize();
        stage.Run(0.2);
        EXPECT_EQ(begun, "events ");
    }
}

TEST_F(ServiceStart, KnowsThePlayerAgain)
{
    Preferences::Set("CUID", "");
    std::string player = ServicesInitializer::CustomUserId();
    EXPECT_EQ(player.size(), 36u);
    stage.Restart();
    EXPECT_EQ(ServicesInitializer::CustomUserId(), player);
    std::string run = ServicesInitializer::SessionId();
    EXPECT_EQ(ServicesInitializer::SessionId(), run);
    ServicesInitializer::SetSessionId("");
    EXPECT_NE(ServicesInitializer::SessionId(), run) << "no two runs have the same";
}
