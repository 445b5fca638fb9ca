#pragma once

#include "support/Playing.h"

#include "content/records/Amount.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "services/outside/Outside.h"
#include "support/FaultyBackend.h"

namespace ThornwakeIsland
{

// Somebody who stays for a year, and has been wherever the seasons ask for.
class YearOnTheIsland : public Playing
{
protected:
    YearOnTheIsland() { Outside::Backend = &backend; }
    ~YearOnTheIsland() override { Outside::Reset(); }

    void Begin(int year, int month, int day)
    {
        GoTo(year, month, day);
        ASSERT_EQ(Start(), "");
        AnswerStories();
    }

    static void Know(std::initializer_list<const char*> places)
    {
        for (const char* place : places)
        {
            auto* site = Data::Collection::GetObject<Data::Explore>(place);
            if (Logic::LockExtension::IsLocked(site)) Logic::LocationExtension::Unlock(site);
            site->Discover->Amount->RawCurrent = site->Discover->Amount->Max;
        }
    }

    // Whoever goes there next finds it out.
    static void LeaveTheLastBit(const char* place)
    {
        for (const char* price : {"resource_food", "resource_wood", "resource_rope", "resource_coal"}) SetStock(price, 300);
        Data::Amount* amount = Data::Collection::GetObject<Data::Explore>(place)->Discover->Amount;
        amount->RawCurrent = amount->Max * 0.999f;
    }

    void FindOut(const char* place)
    {
        LeaveTheLastBit(place);
        Visit(place);
    }

    void GoTo(int year, int month, int day) { stage.SetUtc(*Engine::DateTime::Of(year, month, day, 12, 30)); }

    // The season of that day is there, or has gone, within two minutes.
    void Live(int year, int month, int day)
    {
        GoTo(year, month, day);
        stage.Run(125);
    }

    static bool IsTold(const char* story) { return Data::Collection::GameData()->Stories.Get(story) != nullptr; }
    static bool IsOpen(const char* place)
    {
        const Data::Base* site = Data::Collection::GetObject(place);
        return !Logic::LockExtension::IsLocked(site) && !Logic::LockExtension::IsBlacklisted(site);
    }
    bool Sees(const char* node) { return stage.Find(node) && stage.Find(node)->IsShown(); }

    FaultyBackend backend; // has a calendar
};

}
