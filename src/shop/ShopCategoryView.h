#pragma once

#include "ui/views/BasicView.h"

namespace Engine
{
class GridLayout;
class Label;
}

namespace ThornwakeIsland
{

class BuildTabView;
class Localize;

// A page of the shop. It is seen while its tab is on.
class ShopCategoryView : public BasicView
{
public:
    // Set by the scene.
    Engine::Node* content = nullptr;    // holds the entries
    Engine::GridLayout* grid = nullptr; // of a page of tiles; they fill its width
    BuildTabView* tab = nullptr;

    Engine::Node* Content() const { return content; }
    BuildTabView* Tab() const { return tab; }
    bool IsOn() const;

    void Init() override;
    void Refresh() override { Show(IsOn()); }
    void OnResize() override;

private:
    void Show(bool isOn);
};

class GemShopCategoryView : public ShopCategoryView
{
public:
    Engine::Node* wideContent = nullptr; // below the tiles
    Engine::Node* stampLine = nullptr;   // where parcels take stamps: how many there are
    Engine::Label* stampText = nullptr;
    Localize* stampWords = nullptr;
};

class ResourceShopCategoryView : public ShopCategoryView
{
};

// From top to bottom: people in the rest house, the one who comes with luggage, those for hire, and those who are paid in essence.
class PersonShopCategoryView : public ShopCategoryView
{
public:
    Engine::Node *rehabContainer = nullptr, *valuePackContainer = nullptr, *peopleContainer = nullptr, *essenceContainer = nullptr;
};

}
