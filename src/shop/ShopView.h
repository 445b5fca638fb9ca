#pragma once

#include "content/records/recipes/ShopItem.h"
#include "shop/ShopItemView.h"
#include "ui/views/BasicGroupView.h"

#include <set>

namespace Engine
{
class Canvas;
class Image;
class Toggle;
}

namespace ThornwakeIsland
{

class CounterView;
class PersonShopItemView;
class ShopCategoryView;
class GemShopCategoryView;
class ResourceShopCategoryView;
class PersonShopCategoryView;

// The shop, with a tab each for gems, supplies and castaways. It covers all but the stock, which stays in sight.
class ShopView : public BasicGroupView<Data::ShopItem, ShopTile>
{
public:
    // Set by the scene.
    Engine::Canvas *canvas = nullptr, *resourcesCanvas = nullptr;
    Engine::Image* ground = nullptr; // behind it
    GemShopCategoryView* gemCategory = nullptr;
    ResourceShopCategoryView* resourceCategory = nullptr;
    PersonShopCategoryView* personCategory = nullptr;
    CounterView* counterView = nullptr;    // how many people can be had for the essence that is there
    float offsetTop = 3, offsetBottom = 3; // between the panel and the edges of its place

    // Nothing happens while the tutorial keeps the shop closed, or where a kind of entry has no tab.
    void Open();
    void Open(Data::ShopItemType type);
    void Open(Engine::Toggle* tab);
    void Close();
    void OnBackButton();

    bool IsOpen() const { return isOpen; }
    bool IsOpen(Data::ShopItemType type) const; // and shows that tab

    PersonShopItemView* PersonTile(std::string_view shopItem) const; // null when it isn't for sale

    void OnCreate() override;
    void OnLateFrame() override;
    void Init() override;
    void Load() override;
    void Unload() override;

protected:
    bool CreationChecker(Data::ShopItem* item) override;
    bool VisibiltyChecker(Data::ShopItem* item) override { return CreationChecker(item); }
    const std::string& TemplateOf(const Data::ShopItem* item) const override;
    void Add(Data::ShopItem* item) override;
    void Add(ShopTile* tile) override;
    void Remove(Data::ShopItem* item) override;
    void Remove(ShopTile* tile) override;
    void ProcessViews() override;

private:
    void ForEachCategory(void (*tell)(ShopCategoryView&));
    ShopCategoryView* CategoryOf(Data::ShopItemType type) const;
    Engine::Node* ContainerOf(const Data::ShopItem& item) const;
    void ShowStamps();
    std::optional<int> stamps; // as they are shown
    bool IsSeen(const ShopTile& tile) const;
    void OnNavigation(Engine::Node* view);
    float ClosedHeight() const; // as a difference from the whole
    void RaiseStock(bool on);

    // The card of a person who was hired stays until their figure has left it.
    bool IsLeaving(const ShopTile* tile) const;
    Engine::Routine RemoveLater(Data::ShopItem* item);
    std::set<Data::ShopItem*> leaving;

    std::vector<Data::ShopItem*> offers;
    bool isOpen = false;
};

}
