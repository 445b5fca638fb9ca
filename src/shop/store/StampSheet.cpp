#include "shop/store/StampSheet.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Node.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/letters/Label.h"
#include "rules/shop/ShopManager.h"
#include "shop/offers/ValuePackManager.h"
#include "shop/store/StampBook.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/text/DisplayUtil.h"
#include "ui/text/Localize.h"

#include <algorithm>
#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;

void StampSheet::OnCreate()
{
    instance = this;
    Object->SetActive(false);
    GameNavigation::onBack.Add(this,
                               [this](Node* closing)
                               {
                                   if (closing == Object) End(false);
                               });
}

void StampSheet::Show(const StoreProduct& product, int stamps, std::function<void(bool)> then)
{
    constexpr int ItTakes = 42821, TooMany = 42822;
    constexpr float Widest = 320, Edge = 16, Seconds = 0.3f;
    End(false);
    answer = std::move(then);
    question.Begin();
    ShowContents(product);
    bool canPay = stamps >= product.Stamps;
    std::string takes = std::to_string(product.Stamps), has = std::to_string(stamps);
    price->SetText(has + " / " + takes);
    words->SetText(Localization::Format(canPay ? ItTakes : TooMany, {takes, has}));
    album->SetText(StampBook::WordsFor(stamps));
    yes->SetActive(canPay);
    no->SetActive(canPay);
    alone->SetActive(!canPay);

    GameNavigation::AddSheet(Object);
    Object->ToFront();
    Object->SetActive(true);
    float place = window->Position().Y;
    window->SetSize({std::min(Widest, Object->Size().X - Edge), window->Size().Y});
    window->SetPosition({0, -window->Size().Y});
    Tweens::MoveY(window, place, Seconds).SetEase(Ease::OutCubic);
}

// The more stamps a parcel of gems takes, the larger is its picture.
static const char* PileFor(int stamps)
{
    constexpr std::pair<int, const char*> Piles[] = {{5, "gems_handful"}, {20, "gems_bag"},    {30, "gems_sack"}, {50, "gems_bucket"},
                                                     {125, "gems_box"},   {260, "gems_chest"}, {300, "gems_safe"}};
    auto pile = std::ranges::find_if(Piles, [stamps](const auto& each) { return stamps <= each.first; });
    return pile == std::end(Piles) ? "gems_safe" : pile->second;
}

void StampSheet::ShowContents(const StoreProduct& product)
{
    const Logic::ShopCostGain* offer = ShopManager::Get(ShopManager::GetBySku(product.Id));
    const Data::Base* gained = offer ? Data::Collection::GetObject(offer->GainId.View()) : nullptr;
    const ValuePackData* pack = ValuePackManager::instance ? ValuePackManager::instance->GetValuePackBySku(product.Id) : nullptr;
    if (const auto* person = As<Data::Person>(gained))
    {
        picture->Picture = Data::Collection::GetIcon(person);
        contents->SetText(person->DescriptionInfo ? person->DescriptionInfo->Title.Or("") : "");
    }
    else if (gained)
    {
        picture->Picture = Sprites::Get(PileFor(product.Stamps));
        contents->SetText(DisplayUtil::ToStringWhole(offer->GainItemModifier->Current) + " " +
                          DisplayUtil::ToString(Data::Collection::GetIcon(gained, Data::Collection::IconType::Group)));
    }
    else
    {
        bool areGems = product.Id.starts_with("gem");
        picture->Picture = areGems ? Sprites::Get(PileFor(product.Stamps)) : Data::Collection::GetIcon(pack ? pack->icon : "parcel_rare");
        contents->SetText(pack ? pack->BundleTitle() : "");
    }
    picture->SetNativeSize();
}

void StampSheet::End(bool isWanted)
{
    auto tell = std::exchange(answer, nullptr);
    if (!tell) return;
    Tweens::Complete(window);
    GameNavigation::Remove(Object);
    Object->SetActive(false);
    tell(isWanted);
}

}
