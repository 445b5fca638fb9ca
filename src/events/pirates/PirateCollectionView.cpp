#include "events/pirates/PirateCollectionView.h"

#include "content/language/Localization.h"
#include "content/reading/Numbers.h"
#include "content/records/DescriptionInfo.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/letters/Label.h"
#include "events/pirates/PirateManager.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// "flag07_b" is the seventh, and black.
void PirateCollectableView::SetContent(const std::string& flag, bool hasFlag)
{
    constexpr int Names = 36400;
    bool isRed = flag.ends_with("_r");
    bkg->Picture = !hasFlag ? FlagEmpty : isRed ? FlagImageRed : FlagImageBlack;
    centerImage->Override = hasFlag ? Collection::GetIcon(flag) : nullptr;
    centerImage->Object->SetActive(hasFlag);
    std::string digits = flag.substr(0, flag.find('_'));
    digits.erase(0, digits.find_first_of("0123456789"));
    std::optional<int> number = Data::Numbers::ReadInt(digits);
    name->SetText(number ? Localization::Get(Names + *number) : "");
    name->Color = hasFlag ? nameColor : emptyColor;
}

void PirateCollectableView::Swing()
{
    Tweens::Complete(bkg->Object);
    Tweens::PunchPosition(bkg->Object, {4, 0}, 2, 2);
}

void PirateCollectionView::OnCreate()
{
    Localization::OnUpdate.Add(this, &PirateCollectionView::OnLanguage);
}

void PirateCollectionView::OnLanguage()
{
    shown.clear();
    OnModelChange();
}

void PirateCollectionView::Init()
{
    PirateManager::onStateChange.RemoveAll(this);
    PirateManager::onStateChange.Add(this, &PirateCollectionView::OnStateChange);
    if (PirateManager::instance) OnStateChange(PirateManager::instance->State());
}

void PirateCollectionView::Clear()
{
    PirateManager::onStateChange.RemoveAll(this);
    for (PirateCollectableView* flag : collectables)
    {
        Tweens::Complete(flag->bkg->Object);
        Pool::Named("views").Return(flag->Object);
    }
    collectables.clear();
    shown.clear();
}

void PirateCollectionView::OnModelChange()
{
    if (!model || !model->DescriptionInfo) return;
    icon->Picture = Collection::GetIcon(model);
    icon->SetNativeSize();
    nameTxt->SetText(model->DescriptionInfo->Title.Or(""));
    descriptionText->SetText(model->DescriptionInfo->Description.Or(""));
}

void PirateCollectionView::OnStateChange(const PirateState& state)
{
    if (!state.Data || !state.Settings || state.Data->flags == shown) return;
    shown = state.Data->flags;
    const std::vector<std::string>& flags = state.Settings->Rewards.Flags;
    while (collectables.size() < flags.size())
        collectables.push_back(Pool::Named("views").Spawn<PirateCollectableView>("PirateCollectableView", container));
    for (size_t i = 0; i < std::min(flags.size(), shown.size()); ++i)
    {
        collectables[i]->SetContent(flags[i], shown[i] > 0);
        if (i < known.size() && shown[i] > known[i]) collectables[i]->Swing();
    }
    known = shown;
}

}
