#pragma once

#include "rules/stories/StoryReward.h"

namespace ThornwakeIsland::Logic
{

// What everybody pays in socks at Christmas, as the remote setting "xmasRewards" may have it. Each elf that was hired finds more
// normal socks.
struct XmasRewards
{
    struct Range : StoryRangedRewardItem
    {
        template<class Io> void Fields(Io& field)
        {
            field("Type", Type, 9);
            field("Chance", Chance);
            field("Min", Min);
            field("Max", Max);
        }
    };
    using Ranges = std::vector<Range>;

    struct SockCardPack
    {
        Ranges SelectionFirst{Range{{StoryRewardType::NormalSock, 100, 50, 150}}, Range{{StoryRewardType::GoldenSock, 50, 3, 7}}};
        Ranges SelectionSecond{Range{{StoryRewardType::NormalSock, 50, 400, 600}}, Range{{StoryRewardType::GoldenSock, 50, 1, 2}}};

        template<class Io> void Fields(Io& field)
        {
            field("SelectionFirst", SelectionFirst);
            field("SelectionSecond", SelectionSecond);
        }
    };

    double UpgradeFactor = 1.3;
    int NormalFactor = 1, GoldenFactor = 1;
    int CardPackPrice = 290; // gems
    Range FlyingFart{{StoryRewardType::NormalSock, 100, 2, 5}};
    Ranges Hunt{Range{{StoryRewardType::NormalSock, 50, 5, 10}}, Range{{StoryRewardType::NormalSock, 50, 5, 15}},
                Range{{StoryRewardType::NormalSock, 50, 5, 20}}, Range{{StoryRewardType::GoldenSock, 1, 1, 1}},
                Range{{StoryRewardType::GoldenSock, 1, 1, 1}},   Range{{StoryRewardType::GoldenSock, 3, 1, 1}}};
    std::vector<int> DailyRewards{2, 3, 3, 5, 9, 6, 5, 2, 4, 7, 3, 7, 3, 2, 6, 8, 3, 5, 7, 4, 6, 6, 4, 6, 7, 5, 4, 6, 7, 5, 4};
    SockCardPack CardPack;

    template<class Io> void Fields(Io& field)
    {
        field("UpgradeFactor", UpgradeFactor);
        field("NormalFactor", NormalFactor);
        field("GoldenFactor", GoldenFactor);
        field("CardPackPrice", CardPackPrice);
        field("FlyingFart", FlyingFart);
        field("Hunt", Hunt);
        field("DailyRewards", DailyRewards);
        field("CardPack", CardPack);
    }

    // From a remote text. What it lacks, or has empty, is built in.
    static XmasRewards Read(std::string_view text);

    static int GetNumberOfUpgrades();             // elves that were hired
    static std::string GetSockPercentText(int n); // what so many of them add: "+30%"

    double GetStoryRewardNormalFactor() const; // for what stories give
    double GetStoryRewardGoldFactor() const { return GoldenFactor; }
    std::vector<StoryRewardItem> GetHunt() const;
    StoryRewardItem GetFlyingFart() const;
    StoryRewardItem GetDailyReward(int day) const;

    std::vector<StoryRewardItem> GetCardPack() const;             // golden ones first
    std::vector<StoryRangedRewardItem> GetCardPackRanges() const; // what may be inside: golden socks, then normal ones

private:
    double Growth() const;
};

}
