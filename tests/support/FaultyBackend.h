#pragma once

#include "services/outside/FolderBackend.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

namespace ThornwakeIsland
{

// An account in a folder that also fails, or answers late, when a test wants it to. Requests are called by their names.
class FaultyBackend : public PlayerBackend
{
public:
    explicit FaultyBackend(const std::string& shared = "") : Folder(shared) {}

    FolderBackend Folder;
    std::set<std::string> Failing; // "Login"
    std::vector<std::string> Asked;
    LoginTicket Ticket; // of the last login
    int PurchasesInCents = 0;

    void Hold() { isHeld = true; } // answers nobody until Release
    void Release()
    {
        isHeld = false;
        for (auto& request : std::exchange(held, {})) request();
    }

    bool IsLoggedIn() const override { return isLoggedIn; }
    void Login(const LoginTicket& ticket, Answer<PlayerProfile> answer) override
    {
        Ticket = ticket;
        Pass("Login", std::move(answer),
             [this](Answer<PlayerProfile> to)
             {
                 isLoggedIn = true;
                 Tell(std::move(to), PlayerProfile{"somebody", PurchasesInCents});
             });
    }
    void Profile(Answer<PlayerProfile> answer) override
    {
        Pass("Profile", std::move(answer),
             [this](Answer<PlayerProfile> to) { Tell(std::move(to), PlayerProfile{"somebody", PurchasesInCents}); });
    }
    void TitleData(const std::vector<std::string>& keys, Answer<KeyTexts> answer) override
    {
        Pass("TitleData", std::move(answer), [this, keys](Answer<KeyTexts> to) { Folder.TitleData(keys, std::move(to)); });
    }
    void Time(Answer<Engine::DateTime> answer) override
    {
        Pass("Time", std::move(answer), [this](Answer<Engine::DateTime> to) { Folder.Time(std::move(to)); });
    }
    void ReadData(const std::vector<std::string>& keys, Answer<KeyTexts> answer) override
    {
        Pass("ReadData", std::move(answer), [this, keys](Answer<KeyTexts> to) { Folder.ReadData(keys, std::move(to)); });
    }
    void WriteData(DataUpdate update, Answer<Done> answer) override
    {
        Pass("WriteData", std::move(answer), [this, update](Answer<Done> to) { Folder.WriteData(update, std::move(to)); });
    }
    void Catalog(const std::string& version, Answer<std::vector<CatalogItem>> answer) override
    {
        Pass("Catalog", std::move(answer), [this, version](auto to) { Folder.Catalog(version, std::move(to)); });
    }
    void Inventory(Answer<std::vector<ItemInstance>> answer) override
    {
        Pass("Inventory", std::move(answer), [this](auto to) { Folder.Inventory(std::move(to)); });
    }
    void Consume(const std::string& instance, Answer<Done> answer) override
    {
        Pass("Consume", std::move(answer), [this, instance](auto to) { Folder.Consume(instance, std::move(to)); });
    }
    void AdPlacements(const std::string& app, Answer<std::vector<AdPlacement>> answer) override
    {
        Pass("AdPlacements", std::move(answer), [this, app](auto to) { Folder.AdPlacements(app, std::move(to)); });
    }
    void EndAd(const AdPlacement& placement, Answer<Done> answer) override
    {
        Pass("EndAd", std::move(answer), [this, placement](auto to) { Folder.EndAd(placement, std::move(to)); });
    }
    void ClaimAd(const AdPlacement& placement, Answer<bool> answer) override
    {
        Pass("ClaimAd", std::move(answer), [this, placement](auto to) { Folder.ClaimAd(placement, std::move(to)); });
    }

private:
    template<class T, class Ask> void Pass(const std::string& name, Answer<T> answer, Ask ask)
    {
        Asked.push_back(name);
        auto who = std::make_shared<Answer<T>>(std::move(answer));
        auto go = [this, name, who, ask]
        {
            if (Failing.contains(name)) return Tell(std::move(*who), Result<T>::Failed("no luck"));
            ask(std::move(*who));
        };
        if (isHeld)
            held.push_back(go);
        else
            go();
    }

    bool isLoggedIn = false, isHeld = false;
    std::vector<std::function<void()>> held;
};

}
