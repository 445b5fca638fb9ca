#include "shop/ShopView.h"

#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Toggle.h"
#include "engine/letters/Label.h"
#include "rules/settings/GlobalSettings.h"
#include "shop/DialogNewCharacterUnlocked.h"
#include "shop/ShopCategoryView.h"
#include "shop/store/BillingManager.h"
#include "shop/store/StampBook.h"
#include "shop/tiles/GemShopItemView.h"
#include "shop/tiles/PersonShopItemView.h"
#include "ui/device/DeviceHelper.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/text/Localize.h"
#include "ui/views/BuildTabView.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/CounterView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::ShopItemType;
using Logic::LockExtension::IsSealed;

static constexpr float Seconds = 0.5f;

void ShopView::OnCreate()
{
    BasicGroupView::OnCreate();
    GameMember::Join(Place::ShopView, this);
    Object->SetActive(false);
    ground->Object->SetActive(false);
    Object->SetPosition({});
    auto device = DeviceHelper::LayoutType();
    bool hasIsland = device == DeviceHelper::IphoneDynamicIsland;
    if (!hasIsland && device != DeviceHelper::IPhoneNotchX) return;
    offsetTop = hasIsland ? 43.f : 23.f;
    offsetBottom = 7;
    Object->SetPosition({0, hasIsland ? -19.f : -8.f});
}

void ShopView::Init()
{
    BasicGroupView::Init();
    ForEachCategory([](ShopCategoryView& category) { category.Init(); });
    ShopManager::onBuy.RemoveAll(this);
    ShopManager::onBuy.Add(this, [this](Logic::CostGain*) { Refresh(); });
    GameNavigation::onBack.Remove(this, &ShopView::OnNavigation);
    GameNavigation::onBack.Add(this, &ShopView::OnNavigation);
}

void ShopView::Load()
{
    offers = ShopManager::ShopItems();
    TakeModels(&offers);
}

void ShopView::Unload()
{
    Tweens::Kill(Object);
    Object->SetActive(false);
    ground->Object->SetActive(false);
    if (std::exchange(isOpen, false)) RaiseStock(false);
    leaving.clear();
    BasicGroupView::Unload();
    TakeModels(nullptr);
    offers.clear();
}

// ---- Opening and closing ----

void ShopView::ForEachCategory(void (*tell)(ShopCategoryView&))
{
    tell(*gemCategory);
    tell(*resourceCategory);
    tell(*personCategory);
}

ShopCategoryView* ShopView::CategoryOf(ShopItemType type) const
{
    switch (type)
    {
    case ShopItemType::Gem: return gemCategory;
    case ShopItemType::Resource: return resourceCategory;
    case ShopItemType::Person: return personCategory;
    default: return nullptr;
    }
}

void ShopView::Open(ShopItemType type)
{
    if (ShopCategoryView* category = CategoryOf(type)) Open(category->tab->toggle);
}

void ShopView::Open(Toggle* tab)
{
    if (!Game::TutorialCanOpen("people")) return;
    Open();
    tab->SetOn(true);
}

void ShopView::Open()
{
    if (!Game::TutorialCanOpen("people")) return;
    GameNavigation::Add(Object);
    Refresh();
    if (std::exchange(isOpen, true)) return;
    if (DialogNewCharacterUnlocked::instance) DialogNewCharacterUnlocked::instance->Object->SetActive(false); // else it hangs above this
    for (Data::ShopItem* gone : std::exchange(leaving, {})) Remove(gone);
    Object->SetActive(true);
    ground->Object->SetActive(true);
    ForEachCategory([](ShopCategoryView& category) { category.Refresh(); }); // tabs know their widths only now
    RaiseStock(true);
    Tweens::Kill(Object);
    Object->SetSizeDelta({0, ClosedHeight()});
    Tweens::SizeDelta(Object, {0, -offsetBottom - offsetTop}, Seconds).SetEase(Ease::OutBack);
    Tweens::Kill(ground);
    Tweens::Fade(ground, 1, Seconds / 2);
}

void ShopView::Close()
{
    if (!std::exchange(isOpen, false)) return;
    GameNavigation::Remove(Object);
    Tweens::Kill(Object);
    Object->SetSizeDelta({0, -offsetTop - offsetBottom});
    Tweens::SizeDelta(Object, {0, ClosedHeight()}, Seconds)
        .SetEase(Ease::InBack)
        .OnEnd(this,
               [this]
               {
                   Object->SetActive(false);
                   ground->Object->SetActive(false);
                   RaiseStock(false);
               });
    Tweens::Kill(ground);
    Tweens::Fade(ground, 0, Seconds / 2).SetDelay(Seconds / 2);
}

float ShopView::ClosedHeight() const
{
    return offsetTop + offsetBottom - Object->Parent()->Size().Y;
}

// The stock's canvas lies behind the dials, and the shop before them.
void ShopView::RaiseStock(bool on)
{
    if (resourcesCanvas) resourcesCanvas->Layer = on ? canvas->Layer : SortLayer::Normal;
}

void ShopView::OnBackButton()
{
    GameNavigation::Back(Object);
}

void ShopView::OnNavigation(Node* view)
{
    if (view == Object) Close();
}

bool ShopView::IsOpen(ShopItemType type) const
{
    const ShopCategoryView* category = CategoryOf(type);
    return isOpen && category && category->IsOn();
}

static std::optional<int> StampsAtHand()
{
    const BillingManager* billing = BillingManager::instance.Get();
    return billing ? billing->Stamps() : std::nullopt;
}

// Dials may open and close behind it, and have cameras of their own.
void ShopView::OnLateFrame()
{
    canvas->View = Game::CurrentCamera();
    if (isOpen && StampsAtHand() != stamps) Refresh(); // midnight has brought a stamp
    BasicGroupView::OnLateFrame();
}

// ---- What is for sale ----

bool ShopView::CreationChecker(Data::ShopItem* item)
{
    const Logic::ShopCostGain* offer = ShopManager::Get(item);
    if (!offer || (offer->HasSKU() && !ShopManager::HasStore)) return false;
    auto isToCome = [](const Logic::ShopCostGain* pair)
    {
        auto* person = pair ? Collection::GetObject<Data::Person>(pair->GainId.View()) : nullptr;
        return person && IsSealed(person);
    };
    switch (item->Type)
    {
    case ShopItemType::Person:
    case ShopItemType::Sock: return offer->GainId.IsEmpty() || isToCome(offer);
    case ShopItemType::Essence:
        return Collection::World()->UseEssence && (offer->GainId.IsEmpty() || isToCome(offer)) &&
               (item->Dependency.IsEmpty() || !isToCome(ShopManager::Get(ShopManager::Get(item->Dependency.View()))));
    default: return true;
    }
}

// The largest parcel has a row of its own.
static bool IsWide(const Data::ShopItem& item)
{
    return item.Id == "gem_shop_item_7";
}

const std::string& ShopView::TemplateOf(const Data::ShopItem* item) const
{
    static const std::string Gem = "GemShopItem", WideGem = "WideGemShopItem", Resource = "ResourceShopItem", Person = "PersonShopItem",
                             Essence = "EssenceShopItem", None;
    switch (item->Type)
    {
    case ShopItemType::Gem: return IsWide(*item) ? WideGem : Gem;
    case ShopItemType::Resource: return Resource;
    case ShopItemType::Person: return Person;
    case ShopItemType::Essence: return Essence;
    default: return None;
    }
}

Node* ShopView::ContainerOf(const Data::ShopItem& item) const
{
    switch (item.Type)
    {
    case ShopItemType::Gem: return IsWide(item) ? gemCategory->wideContent : gemCategory->content;
    case ShopItemType::Resource: return resourceCategory->content;
    case ShopItemType::Essence: return personCategory->essenceContainer;
    default: return personCategory->peopleContainer;
    }
}

void ShopView::Add(Data::ShopItem* item)
{
    if (Pool::Named("views").Has(TemplateOf(item))) BasicGroupView::Add(item);
}

void ShopView::Add(ShopTile* tile)
{
    Node* container = ContainerOf(*tile->Model());
    if (tile->Object->Parent() != container) tile->Object->SetParent(container);
    BasicGroupView::Add(tile);
}

// ---- Who was hired ----

bool ShopView::IsLeaving(const ShopTile* tile) const
{
    return Object->IsShown() && tile->Object->IsShown() && dynamic_cast<const PersonShopItemView*>(tile);
}

void ShopView::Remove(ShopTile* tile)
{
    if (!IsLeaving(tile)) BasicGroupView::Remove(tile);
}

void ShopView::Remove(Data::ShopItem* item)
{
    ShopTile* tile = Get(item);
    if (!tile) return;
    if (!IsLeaving(tile))
    {
        BasicGroupView::Remove(tile);
        BasicGroupView::Remove(item);
    }
    else if (leaving.insert(item).second)
        Run(RemoveLater(item));
}

Routine ShopView::RemoveLater(Data::ShopItem* item)
{
    co_await Wait(1.5f);
    leaving.erase(item);
    if (ShopTile* tile = Get(item)) BasicGroupView::Remove(tile);
    BasicGroupView::Remove(item);
    Refresh();
}

// ---- What is seen ----

bool ShopView::IsSeen(const ShopTile& tile) const
{
    const Data::ShopItem& item = *tile.Model();
    switch (item.Type)
    {
    case ShopItemType::Person: return !Game::IsTutorialActive() || item.Id == "person_shop_item_oliver";
    case ShopItemType::Essence: return !Game::IsTutorialActive();
    default: return !std::ranges::count(GlobalSettings::ShopItemsHide(), item.Id.Value());
    }
}

void ShopView::ProcessViews()
{
    // People who cost least come first; products of the store have no price in gems, and come last.
    auto price = [](const ShopTile* tile)
    {
        const auto& cost = tile->CostGain()->CostItemModifier;
        return cost ? -cost->Current : std::numeric_limits<float>::max();
    };
    std::vector<ShopTile*> people;
    int affordable = 0;
    bool isAnyPaidInEssence = false;
    for (ShopTile* tile : viewList)
    {
        bool isSeen = IsSeen(*tile);
        tile->Object->SetActive(isSeen);
        if (tile->Model()->Type == ShopItemType::Person) people.push_back(tile);
        if (tile->Model()->Type != ShopItemType::Essence) continue;
        isAnyPaidInEssence |= isSeen;
        affordable += isSeen && ShopManager::CanPay(tile->CostGain());
    }
    std::ranges::stable_sort(people, {}, price);
    for (size_t i = 0; i < people.size(); ++i) people[i]->Object->SetSiblingIndex(int(i));
    personCategory->essenceContainer->SetActive(isAnyPaidInEssence);
    counterView->UpdateCount(this, affordable);
    ShowStamps();
}

// Shows how many stamps there are, and marks the largest parcel that they can pay for.
void ShopView::ShowStamps()
{
    stamps = StampsAtHand();
    gemCategory->stampLine->SetActive(stamps.has_value());
    gemCategory->stampText->SetText(std::to_string(stamps.value_or(0)));
    gemCategory->stampWords->SetText(StampBook::WordsFor(stamps.value_or(0)));
    GemShopItemView* largest = nullptr;
    for (ShopTile* tile : viewList)
        if (auto* gems = dynamic_cast<GemShopItemView*>(tile))
        {
            gems->SetMarked(false);
            if (gems->IsInReach()) largest = gems;
        }
    if (largest) largest->SetMarked(true);
}

PersonShopItemView* ShopView::PersonTile(std::string_view shopItem) const
{
    return dynamic_cast<PersonShopItemView*>(Get(ShopManager::Get(shopItem)));
}

}
