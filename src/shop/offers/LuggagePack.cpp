#include "shop/offers/LuggagePack.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/IconInfo.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/sound/Sound.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"
#include "ui/messages/ToastView.h"
#include "ui/text/DisplayUtil.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::Collection;

LuggagePack::LuggagePack(std::string pack, std::string sku, std::string sign, Contents contents) : holds(std::move(contents))
{
    settings.name = std::move(pack);
    storeSKU = "valuepack." + sku;
    discount = 50;
    icon = std::move(sign);
}

Data::Person* LuggagePack::Person() const
{
    return Collection::GetObject<Data::Person>(holds.Person);
}

std::vector<Data::Location*> LuggagePack::Places() const
{
    std::vector<Data::Location*> places;
    for (const std::string& id : holds.Places)
        if (auto* place = Collection::GetObject<Data::Location>(id)) places.push_back(place);
    return places;
}

std::vector<Data::Location*> LuggagePack::Luggage() const
{
    std::vector<Data::Location*> luggage = Places();
    std::erase_if(luggage, [this](const Data::Location* place) { return place->Id == "labor_" + holds.Person; });
    return luggage;
}

int LuggagePack::Gems() const
{
    const Logic::ShopCostGain* offer = holds.ShopItem.empty() ? nullptr : ShopManager::Get(ShopManager::Get(holds.ShopItem));
    return offer && offer->GainItemModifier ? int(offer->GainItemModifier->Current) : holds.Gems;
}

// ---- What stands on it ----

template<class T> static std::string TitleOf(const T* object)
{
    return object && object->DescriptionInfo ? object->DescriptionInfo->Title.Or("") : "";
}

std::string LuggagePack::BundleTitle() const
{
    constexpr int AndLuggage = 345;
    std::string whose = holds.Title ? Localization::Get(holds.Title) : TitleOf(Person());
    return whose.empty() ? Localization::Get(AndLuggage) : whose + Localization::Space() + Localization::Get(AndLuggage);
}

std::string LuggagePack::BundleDescription() const
{
    return Localization::Get(holds.Description);
}

static Data::Item* TakenAt(const Data::Location* place)
{
    auto* spot = As<Data::Forage>(place);
    return spot && spot->ItemAmount ? spot->ItemAmount->Item : nullptr;
}

// Its name, and in small letters below it what there is to say of it.
static PackItemData Describe(const Data::Location* place)
{
    const Data::Item* item = TakenAt(place);
    const Data::IconInfo* icons = item ? item->IconInfo : place->IconInfo;
    const Data::DescriptionInfo* words = item ? item->DescriptionInfo : place->DescriptionInfo;
    std::string about = DisplayUtil::ReplaceWithIcons(words ? words->Description.View() : "");
    return {(item ? TitleOf(item) : TitleOf(place)) + "\n<size=8><color=#7C1B34FF>" + about + "</color></size>", "",
            icons ? icons->IconId.Or("") : ""};
}

std::vector<PackItemData> LuggagePack::PackItems() const
{
    constexpr int Potion = 154, HalfTheTime = 770;
    std::vector<PackItemData> items;
    if (int gems = Gems())
        items.push_back(
            {TitleOf(Collection::GetObject<Data::Item>(ResourceId::GEM)), DisplayUtil::ToStringWhole(float(gems)), "gems_bucket"});
    if (holds.Potions)
        items.push_back({Localization::Get(Potion),
                         fmt::format("{} x {} {}", holds.Potions, PotionValue, DisplayUtil::ToString(Collection::GetIcon("enT"))),
                         "consumables_potion_red"});
    if (holds.HalvesWork) items.push_back({Localization::Get(HalfTheTime), "", "time_reduction"});
    for (const Data::Location* place : Luggage())
    {
        items.push_back(Describe(place));
        if (holds.Boast) items.back().title = Localization::Get(holds.Boast);
    }
    return items;
}

std::vector<Data::Item*> LuggagePack::Wears() const
{
    std::vector<Data::Item*> things;
    for (const Data::Location* place : Places())
        if (Data::Item* item = TakenAt(place)) things.push_back(item);
    return things;
}

// ---- It has come ----

void LuggagePack::Unpack() const
{
    using Logic::ResourceChangeType;
    if (int gems = Gems())
        Logic::ItemExtension::Change(Collection::GetObject<Data::Item>(ResourceId::GEM), {.Current = float(gems)}, ResourceChangeType::Buy,
                                     ResourceId::GEM, "");
    if (!Is<Data::Mech>(Person())) Logic::LockExtension::Unlock(Person()); // machines come when somebody gets in
    for (Data::Location* place : Places()) Logic::LocationExtension::Unlock(place);
    if (holds.Potions) Logic::BuffHelper::GenerateBuyerPackPotion(PotionValue, holds.Potions);
    if (!holds.HalvesWork) return;
    auto* half = Collection::World()->PermanentTimerReduction = New<Data::PercentReduction>();
    half->Id = "-50% off";
    half->Enabled = true;
    half->Percent = 0.5;
}

// A message: who has come, then what came with them.
std::string LuggagePack::News() const
{
    std::vector<std::string> words;
    if (const Data::Person* person = Person()) words.push_back("<#E04349>" + TitleOf(person) + "</color>");
    if (int gems = Gems()) words.push_back(DisplayUtil::ToStringWhole(float(gems)));
    if (holds.Potions) words.push_back(std::to_string(holds.Potions));
    for (const Data::Location* place : Luggage()) words.push_back(TitleOf(place));
    words.resize(3);
    return Localization::Format(holds.News, {words[0], words[1], words[2]});
}

void LuggagePack::OnPurchase(const std::string&)
{
    Unpack();
    settings.isBought = true;
    settings.isDiscounted = false;
    settings.WriteSettings();

    Show::People();
    Show::Places(Logic::Dial::Forage);
    Show::Places(Logic::Dial::Labor);
    Show::Stocks();
    ToastView::AddToastMessage(News());
    Engine::Sound::Play("reward_collect");
}

}
