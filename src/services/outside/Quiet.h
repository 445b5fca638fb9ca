#pragma once

#include "services/outside/Outside.h"

namespace ThornwakeIsland
{

// What stands in Outside where there is no service. They start without a fault, and do nothing.

class NoBackend : public PlayerBackend // all requests fail
{
public:
    bool IsThere() const override { return false; }
    bool IsLoggedIn() const override { return false; }
    void Login(const LoginTicket&, Answer<PlayerProfile> answer) override { Refuse(std::move(answer)); }
    void Profile(Answer<PlayerProfile> answer) override { Refuse(std::move(answer)); }
    void TitleData(const std::vector<std::string>&, Answer<KeyTexts> answer) override { Refuse(std::move(answer)); }
    void Time(Answer<Engine::DateTime> answer) override { Refuse(std::move(answer)); }
    void ReadData(const std::vector<std::string>&, Answer<KeyTexts> answer) override { Refuse(std::move(answer)); }
    void WriteData(DataUpdate, Answer<Done> answer) override { Refuse(std::move(answer)); }
    void Catalog(const std::string&, Answer<std::vector<CatalogItem>> answer) override { Refuse(std::move(answer)); }
    void Inventory(Answer<std::vector<ItemInstance>> answer) override { Refuse(std::move(answer)); }
    void Consume(const std::string&, Answer<Done> answer) override { Refuse(std::move(answer)); }
    void AdPlacements(const std::string&, Answer<std::vector<AdPlacement>> answer) override { Refuse(std::move(answer)); }
    void EndAd(const AdPlacement&, Answer<Done> answer) override { Refuse(std::move(answer)); }
    void ClaimAd(const AdPlacement&, Answer<bool> answer) override { Refuse(std::move(answer)); }

private:
    template<class T> static void Refuse(Answer<T> answer) { Tell(std::move(answer), Result<T>::Failed("there is no backend")); }
};

class NoSocialNetwork : public SocialNetwork // started at once, and nobody is ever logged in
{
public:
    bool IsThere() const override { return false; }
    void Start(Answer<Done> answer) override { Tell(std::move(answer)); }
    bool IsStarted() const override { return true; }
    bool IsLoggedIn() const override { return false; }
    SocialToken Token() const override { return {}; }
    void Login(Answer<Done> answer) override { Tell(std::move(answer)); }
    void Refresh(Answer<Done> answer) override { Tell(std::move(answer)); }
    void Logout() override {}
    void Friends(Answer<std::string> answer) override { Tell(std::move(answer), Result<std::string>::Failed("there is no network")); }
    void Invite(const std::string&) override {}
    void ReportActivation() override {}
    void SetPrivacy(const SocialPrivacy&) override {}
};

class NoEvents : public EventSink // nothing leaves the machine
{
public:
    bool IsThere() const override { return false; }
    void Start(Answer<Done> answer) override { Tell(std::move(answer)); }
    void Check(Answer<Done> answer) override { Tell(std::move(answer)); }
    void SetUser(const std::string&) override {}
    void SetCollecting(bool) override {}
    void Send(const std::string&, const EventFields&) override {}
    void TrackAd(const AdInfo&) override {}
    void TrackPurchase(const std::string&, const std::string&, float, const std::string&, const std::string&) override {}
    void Log(const std::string&) override {} // the game's own log has all of it
    void Exception(const std::string&) override {}
    void SetKey(const std::string&, const std::string&) override {}
};

class NoAds : public AdNetwork // none is ever ready, and nothing is ever reported
{
public:
    void Start(Answer<Done> answer) override { Tell(std::move(answer)); }
    void SetUser(const std::string&) override {}
    void SetConsent(bool, bool) override {}
    void Load(AdType, const std::string&) override {}
    bool IsReady(const std::string&) const override { return false; }
    void Show(const std::string&, const std::string&, const std::string&) override {}
};

class NoBanners : public BannerNetwork // none is ever seen, so none takes any room
{
public:
    void Create(const std::string&, const AdViewConfiguration&) override {}
    void Destroy(const std::string&) override {}
    void SetShown(const std::string&, bool) override {}
    void SetAutoRefresh(const std::string&, bool) override {}
    void SetPlace(const std::string&, const AdViewConfiguration&) override {}
    void SetWidth(const std::string&, float) override {}
    void SetColor(const std::string&, Engine::Rgba) override {}
    Engine::Rect Layout(const std::string&) const override { return {}; }
    float AdaptiveHeight(float) const override { return 0; }
    float Density() const override { return 1; }
};

class NothingToAsk : public ConsentService // there is nothing to consent to
{
public:
    void Start(Answer<ConsentNeeds> answer) override { Tell(std::move(answer)); }
    void ShowBanner(Answer<Done> answer) override { Tell(std::move(answer)); }
    std::vector<std::pair<std::string, bool>> Consents() const override { return {}; }
    SaleOptOut OptOut() const override { return {}; }
};

class NoReminders : public Reminders
{
public:
    void Channel(const std::string&, const std::string&, const std::string&) override {}
    void Schedule(const Reminder&) override {}
    void CancelAll() override {}
    void ClearShown() override {}
};

}
