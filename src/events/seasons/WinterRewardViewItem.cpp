#include "events/seasons/WinterRewardViewItem.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "engine/letters/Label.h"
#include "island/map/ExploreMapView.h"
#include "rules/events/WinterLiveEvent.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void WinterRewardViewItem::Init(const Logic::WinterReward& reward)
{
    constexpr Rgba Shadow{0, 0, 0, 0.27f};
    auto write = [&](int text) { return (reward.unlocked ? "" : "<color=#00000080>") + Localization::Get(text); };
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    mapIcon->SetEnabled(reward.unlocked && map && map->SnapshotThumb(reward.locationId, *mapIcon));
    mapIconBorder->Picture = !reward.unlocked ? borderLocked : reward.completed ? borderCompleted : borderOpen;
    title->SetText(write(reward.titleId));
    subtitle->SetText(write(reward.subtitleId));
    rewardIcon->Picture = Data::Collection::GetIcon(reward.rewardIcon);
    rewardIcon->SetNativeSize();
    rewardIcon->Color = reward.unlocked ? Rgba{1, 1, 1, 1} : Shadow;
    rewardCheck->SetActive(reward.unlocked && reward.completed);
}

}
