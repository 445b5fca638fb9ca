#pragma once

#include "content/records/items/Item.h"
#include "ui/views/BasicGroupView.h"
#include "ui/widgets/ResourceView.h"

namespace ThornwakeIsland
{

// The bar at the top of the screen that tells how much the player has of everything that has a place in it.
class ResourceListView : public BasicGroupView<Data::Resource, ResourceView>
{
public:
    std::string groupViewNameGems; // their template; the others have groupViewName

    // Where icons of that resource fly to, or null. Its number waits for them.
    ResourceView* GetView(Data::Resource* resource);

    // A counter was tapped: the shop sells more of it.
    static void OnClick(const ResourceView& view);

    void OnCreate() override;

protected:
    bool CreationChecker(Data::Resource* resource) override;
    bool VisibiltyChecker(Data::Resource* resource) override;
    const std::string& TemplateOf(const Data::Resource* resource) const override;
    using BasicGroupView::Add;
    void Add(ResourceView* view) override;
    void ProcessViews() override;
};

}
