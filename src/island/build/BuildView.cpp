#include "island/build/BuildView.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "engine/draw/Particles.h"
#include "engine/input/Button.h"
#include "engine/input/Toggle.h"
#include "engine/letters/Label.h"
#include "island/build/BuildDialView.h"
#include "island/build/BuildRows.h"
#include "island/build/LocationPartsView.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/WorkRush.h"
#include "shop/MissingView.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/messages/ToastView.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"
#include "ui/views/GameMember.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::BuildCategory;
using Data::Collection;

void BuildView::OnCreate()
{
    toggle->Changed.Add(this, &BuildView::OnToggleView);
    buyNow->Clicked.Add(this, &BuildView::OnBuyNow);
    Localization::OnUpdate.Add(this, &BuildView::ShowWords);
}

void BuildView::Init()
{
    DialLocationView::Init();
    changableStats.emplace(costsContainer);
    amountStatView = mainStats->Add<AmountStatView>();
    amountStatView->useDoneWhenFull = true;
    timeStatView = mainStats->Add<TimeStatView>();
    timeStatView->RushEnd.Add(this, &BuildView::RushEnded);
    rushButton = mainStats->Add<RushStatView>();
}

void BuildView::Clear()
{
    DialLocationView::Clear();
    rushParticleSystem->Clear();
    rushEndParticleSystem->Clear();
}

// ---- What is chosen ----

void BuildView::OnPointerDown(PointerEvent& finger)
{
    if (BuildDialView* dial = GameMember::Find<BuildDialView>()) dial->Press(this, finger);
}

void BuildView::OnPointerUp(PointerEvent& finger)
{
    if (BuildDialView* dial = GameMember::Find<BuildDialView>()) dial->Release(finger);
}

void BuildView::OnPointerClick(PointerEvent&)
{
    BuildDialView* dial = GameMember::Find<BuildDialView>();
    if (dial && dial->WasTapped()) dial->Close();
}

int BuildView::CompareTo(const BuildView& other) const
{
    return model->Tier->Order < other.model->Tier->Order ? -1 : 1;
}

// ---- What it shows ----

void BuildView::OnModelChange()
{
    if (!model) return;
    taps.Begin();
    price.Begin();
    icon->Picture = Collection::GetIcon(model);
    icon->SetNativeSize();
    BuildRows::FitPicture(*icon);
    if (const BuildDialView* dial = GameMember::Find<BuildDialView>())
    {
        amountStatView->SetFullSprite(dial->fullSprite);
        timeStatView->SetFullSprite(dial->fullSprite);
        if (auto* frame = selectorImage->Get<Image>()) frame->Color = dial->outlineColor; // the census has a frame of its own
    }
    timeStatView->ResetTickTime();
    toggle->SetOn(model->Question, false);
    rushButton->Offer(
        model, [this] { return WorkRush::PriceOf(model); },
        [this](const Data::ItemModifier& price) { WorkRush::Finish(model, price, true); });
    ShowWords();
}

// Medicine tells how much energy it gives. That grows with the castaways; all sizes name what one portion does.
static std::string Describe(const Data::Build& build)
{
    const Data::DescriptionInfo& words = *build.DescriptionInfo;
    if (!build.Tier || build.Tier->Category != BuildCategory::Heal) return words.Description.Or("");
    float energy = std::nearbyint(BuffHelper::GetHealEffect(BuffHelper::HealType::Potion).Current);
    return fmt::format("{} {}{{enT}}", words.Description.Or(""), energy);
}

void BuildView::ShowWords()
{
    constexpr int BuildNow = 652;
    if (!model || !model->DescriptionInfo) return;
    nameTxt->SetText(DisplayUtil::ToUpper(model->DescriptionInfo));
    buyNowText->SetText(DisplayUtil::ToUpper(Localization::Get(BuildNow)));
    ShowDescription();
}

void BuildView::SetSeen(bool seen)
{
    if (seen == face->IsActive()) return;
    face->SetActive(seen);
    Refresh();
}

void BuildView::Refresh()
{
    if (!model || !face->IsShown()) return;
    bool isBuilt = BaseExtension::IsFull(model->Amount);
    statsArea->SetActive(!isBuilt);
    medal->SetActive(isBuilt);
    selectorImage->SetActive(selected);
    ShowWork();
    ShowOffer();
    ShowDescription();
    BuildRows::ShowCosts(*model, *changableStats, *costTitle);
    partsView->Object->SetActive(!model->Parts.IsEmpty());
    partsView->SetParts(&model->Parts);
}

void BuildView::ShowWork()
{
    int count = LocationExtension::IsOccupied(model) ? model->Assignment->People.Count() : 0;
    people->SetActive(count > 0);
    if (count > 0) peopleStatView->SetText(count, PeopleStatType::Person);

    amountStatView->SetAmount(model->Amount);
    amountStatView->SetFutureAmount(LocationExtension::SkillAtWork(model, Data::SkillType::Build));
    timeStatView->SetTime(model);
    rushButton->ShowWhile(LocationExtension::IsBusyWorking(model));
}

void BuildView::ShowOffer()
{
    MissingItem price;
    if (IsConsumable())
    {
        if (!model->Cost.IsEmpty()) price = ItemExtension::ToMissingItem(model->Cost[0]);
        canBuy = true;
    }
    else
    {
        MissingManager::Info info = ShopManager::GetInstantBuyFull(model);
        price = info->Sum;
        BuildCategory category = model->Tier ? model->Tier->Category : BuildCategory::None;
        canBuy = info->CanBuy && category != BuildCategory::HuntBig && category != BuildCategory::HuntSmall;
    }
    buyNow->Object->Get<Image>()->Picture = IsConsumable() ? buyResourceSprite : buyGemSprite;
    buyNowText->Color = buyNowPrice->Color = IsConsumable() ? resourcesColor : gemColor;
    buyNowPrice->SetText(fmt::format("{}{}", price.Required, DisplayUtil::ToString(Collection::GetIcon(price.Item))));
}

void BuildView::ShowDescription()
{
    bool isDescribed = model->Question || !canBuy;
    if (isDescribed && model->DescriptionInfo) descriptionText->SetText(DisplayUtil::ReplaceWithIcons(Describe(*model)));
    descriptionText->Object->SetActive(isDescribed);
    buyNow->Object->SetActive(!isDescribed);
    toggle->Object->SetActive(canBuy);
    toggleImage->Override = isDescribed ? toggleOffSprite : nullptr;
}

void BuildView::OnToggleView(bool isOn)
{
    if (!model) return;
    model->Question = isOn;
    ShowDescription();
}

// ---- Building at once ----

std::function<void()> BuildView::Later(Step step)
{
    return [self = Ref(this), what = model, step]
    {
        if (self && self->model == what) (self.Get()->*step)();
    };
}

void BuildView::OnBuyNow()
{
    if (price.IsSeen() && taps.TakeInTurn()) IsConsumable() ? BuyPotion() : BuyBuilding();
}

void BuildView::BuyPotion()
{
    if (BaseExtension::IsFull(model->Amount)) return;
    if (LocationExtension::IsPayed(model) || LocationExtension::Pay(model))
        Finish();
    else
        OfferMissing(MissingManager::Buy(model), &BuildView::BuyPotion);
}

std::function<int()> BuildView::PriceNow()
{
    return [self = Ref(this), what = model]
    {
        bool isWanted = self && self->model == what && !BaseExtension::IsFull(what->Amount);
        return isWanted ? std::abs(ShopManager::GetInstantBuyFull(what)->Sum.Required) : 0;
    };
}

void BuildView::BuyBuilding()
{
    MissingManager::Info info = ShopManager::GetInstantBuyFull(model);
    if (!info->CanPay || info->Sum.Required <= GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD)) return Commit();
    ConfirmationView::Show(
        [commit = Later(&BuildView::Commit)](bool yes)
        {
            if (yes) commit();
        },
        PriceNow(), model);
}

// The price may have changed since the player saw it, or the gems may have gone elsewhere.
void BuildView::Commit()
{
    if (BaseExtension::IsFull(model->Amount)) return;
    MissingManager::Info info = ShopManager::GetInstantBuyFull(model);
    if (!ShopManager::TryToPay(*info, "insta buy", "insta buy"))
    {
        MissingManager::Info gems = MissingManager::Buy(info->Sum, false);
        gems->GemsNow = PriceNow();
        return OfferMissing(gems, &BuildView::Commit);
    }
    LocationExtension::Pay(model);
    Finish();
}

void BuildView::OfferMissing(const MissingManager::Info& info, Step then)
{
    if (!info->CanBuy) return ToastView::AddToastMessage(Localization::Get(Logic::Refusal::CantBeBought));
    info->Callback = Later(then);
    MissingView::Show(info);
}

void BuildView::Finish()
{
    timeStatView->Rush();
    rushParticleSystem->Play();
    ShopManager::BuyInstantly(model);
}

void BuildView::RushEnded()
{
    rushParticleSystem->Stop();
    rushEndParticleSystem->Play();
}

void BuildView::NewEffect()
{
    if (face->IsShown()) RushEnded();
}

}
