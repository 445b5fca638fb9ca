#include "settings/achievements/AchievementItem.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "rules/achievements/Achievement.h"
#include "rules/helpers/ItemExtension.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

void AchievementItem::Init(Achievement& model)
{
    achievement = &model;
    model.OnUpdate.Add(this, &AchievementItem::OnUpdate);
    textTitle->SetText(Localization::Get(model.titleTranslationId));
    textDescription->SetText(Localization::Format(model.descriptionTranslationId, {fmt::format("{}", model.counterTarget)}));
    OnUpdate(false, false);
}

void AchievementItem::Destroy()
{
    if (achievement) achievement->OnUpdate.RemoveAll(this);
    achievement = nullptr;
}

void AchievementItem::OnUpdate(bool completed, bool claimed)
{
    const Achievement& model = *achievement;
    bool isDone = model.IsCompleted();
    holderComplete->SetActive(isDone && model.rewardClaimed);
    holderClaim->SetActive(isDone && !model.rewardClaimed);
    holderReward->SetActive(!isDone);
    holderBar->SetActive(!isDone && model.counterTarget > 1);

    textReward->SetText(std::to_string(model.reward));
    textClaim->SetText(std::to_string(model.reward));
    textBar->SetText(fmt::format("{}/{}", int(model.counter), int(model.counterTarget)));
    barFull->SetAnchors({0, 0}, {model.Progress(), 1});

    int earned = isDone ? model.starsCompleted : model.stars;
    for (int i = 0; i < int(stars.size()); ++i) stars[size_t(i)]->SetActive(i < earned);

    if (completed && claimed) OnComplete.Raise();
}

void AchievementItem::OnClaimReward()
{
    if (!achievement || !achievement->IsCompleted() || achievement->rewardClaimed) return;
    if (auto* gems = Data::Collection::GetObject<Data::Item>(ResourceId::GEM))
        Logic::ItemExtension::Change(gems, {.Current = float(achievement->reward)}, Logic::ResourceChangeType::Gain);
    Sound::Play("reward_collect");
    achievement->ClaimReward();
}

}
