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
#include "shop/store/Store.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/text/DisplayUtil.h"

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
    ShowContents(product);
    bool canPay = stamps >= product.Stamps;
    std::string takes = std::to_string(product.Stamps), has = std::to_string(stamps);
    price->SetText(takes + " / " + has);
    words->SetText(Localization::Format(canPay ? ItTakes : TooMany, {takes, has}));
    yes->SetActive(canPay);
    no->SetActive(canPay);
    alone->SetActive(!canPay);

    GameNavigation::Add(Object);
    Object->ToFront();
    Object->SetActive(true);
    float place = window->Position().Y;
    window->SetSize({std::min(Widest, Object->Size().X - Edge), window->Size().Y});
    window->SetPosition({0, -window->Size().Y});
    Tweens::MoveY(window, place, Seconds).SetEase(Ease::OutCubic);
}

// Gems look the more, the more they take. Value packs are a surprise until they are opened at the offers.
static const char* ParcelOf(const StoreProduct& product)
{
    constexpr std::pair<int, const char*> Gems[] = {{1, "gems_handful"}, {4, "gems_bag"},    {6, "gems_sack"}, {10, "gems_bucket"},
                                                    {25, "gems_box"},    {50, "gems_chest"}, {60, "gems_safe"}};
    if (!product.Id.starts_with("gem")) return "parcel_rare";
    auto pile = std::ranges::find_if(Gems, [&](const auto& each) { return product.Stamps <= each.first; });
    return pile == std::end(Gems) ? "gems_safe" : pile->second;
}

void StampSheet::ShowContents(const StoreProduct& product)
{
    const Logic::ShopCostGain* offer = ShopManager::Get(ShopManager::GetBySku(product.Id));
    const Data::Base* gained = offer ? Data::Collection::GetObject(offer->GainId.View()) : nullptr;
    const auto* person = As<Data::Person>(gained);
    picture->Picture = person ? Data::Collection::GetIcon(person) : Sprites::Get(ParcelOf(product));
    picture->SetNativeSize();
    if (person)
        contents->SetText(person->DescriptionInfo ? person->DescriptionInfo->Title.Or("") : "");
    else if (gained)
        contents->SetText(DisplayUtil::Format(int(offer->GainItemModifier->Current)) + " " +
                          DisplayUtil::ToString(Data::Collection::GetIcon(gained, Data::Collection::IconType::Group)));
    else
        contents->SetText("");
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
