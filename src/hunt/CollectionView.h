#pragma once

#include "island/build/BuildView.h"
#include "rules/hunt/HuntData.h"

#include <vector>

namespace Engine
{
class GridLayout;
}

namespace ThornwakeIsland
{

// One householder in the book of the census: a picture, or an outline as long as the player hasn't met them.
class CollectableView : public Engine::Component
{
public:
    // Set by the template.
    Engine::Image *shadowImage = nullptr, *mainImage = nullptr;
    Engine::Label* nameText = nullptr;
    Engine::Node* flagContainer = nullptr; // how often
    Engine::Label* countText = nullptr;
    Engine::Rgba metColor, unknownColor; // of the name

    void SetContent(const Logic::EnemySpawn& enemy, int killCount);
};

// The book of the census among the buildings. It is never finished, and nobody works there.
class CollectionView : public BuildView
{
public:
    // Set by the template.
    Engine::GridLayout* container = nullptr;
    Engine::Label* collectionTitle = nullptr;

    void OnStateChange(const Logic::HuntState& state);

    void OnCreate() override {}
    void Init() override;
    void Refresh() override;
    void Clear() override;
    void OnResize() override;
    void OnPointerDown(Engine::PointerEvent&) override {}
    void OnPointerClick(Engine::PointerEvent&) override {}

protected:
    void OnModelChange() override {}

private:
    std::vector<CollectableView*> collectables;
    std::vector<int> shown; // the counts that they were filled with
};

}
