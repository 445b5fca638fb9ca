#include "garden/popups/GardenPopupLevelStart.h"

#include "content/language/Localization.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "garden/GameGarden.h"
#include "garden/board/pool/Pooler.h"
#include "ui/text/FontReplace.h"

#include <fmt/format.h>
#include <utility>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenPopupLevelStartItem::Init(Sprite* picture, const std::string& words, const std::string& second, bool isNumber)
{
    icon->Picture = picture;
    icon->SetNativeSize();
    text->Object->Get<FontReplace>()->Replace(isNumber ? "en" : "");
    text->SetText(words);
    textSub->SetText(second);
}

void GardenPopupLevelStart::AddGoals(const GameGarden& garden)
{
    constexpr int Goals = 543;
    flagText->SetText(Localization::Get(Goals));
    for (const GardenLevelGoal& goal : garden.model->level->goals)
        if (const GardenProduceConfig* produce = garden.growth.GetProduce(goal.produce))
            Add(produce->icon, fmt::format("{}", goal.target), produce->LevelText(), true);
    SlideInSoon(0.5f);
}

void GardenPopupLevelStart::AddReward(const GameGarden& garden)
{
    constexpr int Reward = 544;
    flagText->SetText(Localization::Get(Reward));
    if (const GardenRewardConfig* reward = garden.growth.GetRewardConfig(garden.model->level->reward))
        Add(garden.growth.IsWinter() ? reward->iconHeader : reward->icon, reward->LevelText(), reward->LevelTextSub(), false);
    SlideInSoon(0.7f);
}

void GardenPopupLevelStart::Add(Sprite* picture, const std::string& words, const std::string& second, bool isNumber)
{
    auto* item = Pooler::Spawn<GardenPopupLevelStartItem>("GardenPopupLevelStartItem", holder);
    if (!item) return;
    item->Init(picture, words, second, isNumber);
    items.push_back(item);
}

void GardenPopupLevelStart::SlideInSoon(float delay)
{
    constexpr float Room = 72; // for a name
    const float step = std::min(Room, holder->Size().X / float(std::max<size_t>(items.size(), 1)));
    for (size_t i = 0; i < items.size(); ++i)
    {
        items[i]->Object->SetPosition({(float(i) - float(items.size() - 1) / 2) * step, 0});
        items[i]->textSub->Object->SetActive(step == Room);
    }
    holder->SetPosition({300, holder->Position().Y});
    Run(SlideIn(delay));
}

Routine GardenPopupLevelStart::SlideIn(float delay)
{
    co_await Wait(delay);
    Sound::Play("logbook_bubble_show");
    Tweens::Move(holder, {0, holder->Position().Y}, 0.6f).SetEase(Ease::OutBack);
}

void GardenPopupLevelStart::Destroy()
{
    StopRoutines();
    Tweens::Kill(holder);
    for (GardenPopupLevelStartItem* item : std::exchange(items, {})) item->Destroy();
    Poolable::Destroy();
}

}
