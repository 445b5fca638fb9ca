#include "shop/packs/CardPackXmasView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/letters/Label.h"
#include "rules/events/LiveEvents.h"
#include "rules/helpers/ItemExtension.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Logic::XmasLiveEvent;

static const Logic::XmasRewards& Rewards()
{
    return Logic::LiveEvents::Xmas.rewards;
}

void CardPackXmasView::OnCreate()
{
    PackView::OnCreate();
    instance = this;
    Data::Collection::OnBeforeLoaded.Add(this, &PackView::Unload);
    Logic::LiveEvents::OnUpdate.Add(this,
                                    [this](const Logic::LiveEventTrigger& event)
                                    {
                                        const bool isOver = &event == &Logic::LiveEvents::Xmas && !event.IsActive();
                                        if (isOver && IsVisible() && buyContainer->IsActive()) Hide(); // else one is being opened
                                    });
}

int CardPackXmasView::Price() const
{
    return Rewards().CardPackPrice;
}

void CardPackXmasView::ShowPackAgain()
{
    if (!enableBuying || state != DialogState::OPEN) return;
    Logic::LiveEvents::Xmas.IsActive() ? Show() : Hide();
}

void CardPackXmasView::Refresh()
{
    constexpr int Inside = 689;
    PackView::Refresh();
    const std::vector<StoryRangedRewardItem> ranges = Rewards().GetCardPackRanges();
    auto write = [](const StoryRangedRewardItem& range, const char* sock)
    { return fmt::format("{}-{}<i><b><sprite name=\"{}\"></b></i>", range.Min, range.Max, sock); };
    const std::string& words = Localization::Get(Inside);
    rangeTxt->SetText(
        Localization::Fill(words == "NA" ? "Guaranteed: {0} and {1}." : words, {write(ranges[0], "soS_2"), write(ranges[1], "soS")}));
}

void CardPackXmasView::Take()
{
    for (const StoryRewardItem& reward : Rewards().GetCardPack())
    {
        const bool isGolden = reward.Type == StoryRewardType::GoldenSock;
        const char* sock = isGolden ? XmasLiveEvent::GOLDEN_SOCK : XmasLiveEvent::NORMAL_SOCK;
        Logic::ItemExtension::Change(Data::Collection::GetObject<Data::Item>(sock), {.Current = float(reward.Amount)},
                                     Logic::ResourceChangeType::Gain, "Card pack Xmas", sock);
        texts[isGolden ? 0 : 1]->SetText(std::to_string(reward.Amount));
    }
}

}
