#include "events/cupids/CupidView.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "events/cupids/CupidItem.h"
#include "events/seasons/XmasButton.h"
#include "rules/events/LiveEvents.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "shop/ResourceListView.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void CupidView::OnCreate()
{
    GameMember::Join(Place::Cupid, this);
}

void CupidView::Load()
{
    Run(sending, Send());
}

void CupidView::Unload()
{
    sending.Stop();
    while (!items.empty()) items.back()->Destroy();
}

// The remote settings can't let them come more often than every ten seconds.
static float Delay()
{
    constexpr int Usual = 1200, Shortest = 10;
    int seconds = GlobalSettings::GetValue(GlobalSettings::CUPID_DELAY);
    return float(seconds > 0 ? std::max(seconds, Shortest) : Usual);
}

static const char* OfTheSeason()
{
    if (Logic::LiveEvents::Xmas.IsActive()) return "CupidItemXmas";
    return Logic::LiveEvents::Valentines.IsActive() ? "CupidItemValentines" : "CupidItem";
}

Routine CupidView::Send()
{
    for (;;)
    {
        co_await Wait(Delay());
        auto* cupid = Pool::Named("views").Spawn<CupidItem>(OfTheSeason(), Object);
        if (!cupid) co_return;
        const Rect sky = Object->LocalRect();
        items.push_back(cupid);
        cupid->Init(*this, {sky.X - 20, sky.Y * 0.8f}, {sky.Max().X + 20, sky.Max().Y * 0.8f}, 5);
    }
}

void CupidView::AddParticle(CupidItem& cupid)
{
    if (Logic::LiveEvents::Xmas.IsOn())
        PaySocks(cupid);
    else
        PayGems(cupid);
}

void CupidView::PaySocks(CupidItem& cupid)
{
    const StoryRewardItem socks = Logic::LiveEvents::Xmas.rewards.GetFlyingFart();
    auto* part = Data::Collection::GetObject<Data::Part>(socks.Type == StoryRewardType::GoldenSock   ? Logic::XmasLiveEvent::GOLDEN_SOCK
                                                         : socks.Type == StoryRewardType::NormalSock ? Logic::XmasLiveEvent::NORMAL_SOCK
                                                                                                     : "");
    if (!part || !part->Amount) return;
    if (XmasButton::instance && XmasButton::instance->AnimationTarget)
        AnimationSequence::AnimateIcon(GameMember::Find<ResourceListView>(), part, cupid.Object, XmasButton::instance->AnimationTarget,
                                       std::min(socks.Amount, 5), 1, 0, true);
    Logic::ItemExtension::Change(part, {.Current = float(socks.Amount)}, Logic::ResourceChangeType::Gain, "Cupid", part->Id.View());
}

void CupidView::PayGems(CupidItem& cupid)
{
    auto* gems = Data::Collection::GetObject<Data::Resource>("resource_gem");
    if (!gems || !gems->Amount) return;
    if (ResourceListView* resources = GameMember::Find<ResourceListView>())
        if (ResourceView* counter = resources->GetView(gems))
            AnimationSequence::AnimateIconNoQueue(gems, cupid.Object, counter->AnimationTarget(), 1, 0, true);
    const int amount = Random::Shared().Range(GlobalSettings::GetValue(GlobalSettings::CUPID_REWARD_MIN),
                                              GlobalSettings::GetValue(GlobalSettings::CUPID_REWARD_MAX));
    Logic::ItemExtension::Change(gems, {.Current = float(std::max(amount, 0))}, Logic::ResourceChangeType::Gain, "Cupid", gems->Id.View());
}

}
