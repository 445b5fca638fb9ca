#pragma once

#include "content/records/items/Item.h"
#include "ui/views/BasicGroupView.h"
#include "ui/views/ContainerView.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

// One part, and how many the player has.
class PartView : public ContainerView<Data::Part>
{
public:
    // Set by the template.
    Engine::Image* icon = nullptr;
    Engine::Label* amountText = nullptr;

    void Refresh() override;
};

// The parts for buildings that the player has.
class PartsListView : public BasicGroupView<Data::Part, PartView>
{
public:
    Engine::Node* title = nullptr; // of the row, where there is one; it leaves when the parts need its room

    void OnCreate() override;

protected:
    using BasicGroupView::Add;
    void Add(PartView* view) override;
    void ProcessViews() override;
    bool CreationChecker(Data::Part* part) override;
    bool VisibiltyChecker(Data::Part* part) override { return CreationChecker(part); }
};

}
