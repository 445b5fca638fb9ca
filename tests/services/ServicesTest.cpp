#include "support/Playing.h"

#include "engine/core/Time.h"
#include "services/ads/RewardedAds.h"
#include "services/outside/Quiet.h"
#include "services/start/ServicesInitializer.h"
#include "ui/game/Game.h"

#include <stdexcept>

using namespace ThornwakeIsland;
using namespace Engine;

namespace
{

// How a service outside lets the game down.
enum Trouble
{
    None,
    Fails,
    Throws,
    Silent // it never answers
};

template<class T> void Begin(Trouble trouble, Answer<T> answer)
{
    if (trouble == Throws) throw std::runtime_error("the service is broken");
    if (trouble == Fails) Tell(std::move(answer), Result<T>::Failed("no luck"));
    if (trouble == None) Tell(std::move(answer));
}

struct LameConsent : NothingToAsk
{
    Trouble Has = None;
    void Start(Answer<ConsentNeeds> answer) override { Begin(Has, std::move(answer)); }
};
struct LameEvents : NoEvents
{
    Trouble Has = None;
    void Start(Answer<Done> answer) override { Begin(Has, std::move(answer)); }
    void Check(Answer<Done> answer) override { Begin(Has, std::move(answer)); }
};
struct LameNetwork : NoSocialNetwork
{
    Trouble Has = None;
    bool IsThere() const override { return Has != None; }
    bool IsStarted() const override { return Has == None; }
    void Start(Answer<Done> answer) override { Begin(Has, std::move(answer)); }
};
struct LameAds : NoAds
{
    Trouble Has = None;
    void Start(Answer<Done> answer) override { Begin(Has, std::move(answer)); }
};

struct LameReminders : NoReminders
{
    Trouble Has = None;
    void Fail()
    {
        if (Has == Throws) throw std::runtime_error("the service is broken");
    }
    void Channel(const std::string&, const std::string&, const std::string&) override { Fail(); }
    void CancelAll() override { Fail(); }
};

class OutsideServices : public Playing
{
protected:
    OutsideServices()
    {
        Outside::Consent = &consent;
        Outside::Events = &events;
        Outside::Social = &social;
        Outside::Ads = &ads;
        Outside::Reminders = &reminders;
    }
    ~OutsideServices() override { Outside::Reset(); }

    LameConsent consent;
    LameEvents events;
    LameNetwork social;
    LameAds ads;
    LameReminders reminders;
};

}

TEST_F(OutsideServices, KeepNobodyFromPlaying)
{
    const std::pair<const char*, Trouble*> services[] = {
        {"consent", &consent.Has}, {"events", &events.Has}, {"social network", &social.Has}, {"ads", &ads.Has}};
    for (auto [name, has] : services)
        for (Trouble trouble : {Fails, Throws, Silent})
        {
            SCOPED_TRACE(testing::Message() << name << " " << trouble);
            *has = trouble;
            stage.Load("Loader");
            double longest = trouble == Silent ? 7 : 3;
            EXPECT_TRUE(stage.RunUntil(&Game::IsReady, longest));
            EXPECT_EQ(RewardedAds::instance != nullptr, trouble != Silent) << "one that fails doesn't keep the others away";
            *has = None;
            Quit();
        }
}

TEST_F(OutsideServices, NeedNotRemindAnybody)
{
    reminders.Has = Throws;
    EXPECT_EQ(Start(), "");
}

TEST_F(OutsideServices, TakeNoTimeWhenTheyAreNotThere)
{
    ServicesInitializer::TimeStats.clear();
    stage.Load("Loader");
    uint64_t begin = Time::Frame();
    EXPECT_TRUE(stage.RunUntil([] { return ServicesInitializer::TimeStats.size() == 6; }, 1));
    EXPECT_LT(Time::Frame() - begin, 10u);
}
