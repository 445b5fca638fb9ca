#pragma once

#include "content/records/items/Item.h"
#include "ui/views/BasicGroupView.h"
#include "ui/widgets/ResourceView.h"

namespace ThornwakeIsland
{

// The bar at the top of the screen that tells how much the player has of everything.
class ResourceListView : public BasicGroupView<Data::Resource, ResourceView>
{
public:
    // Where icons of that resource fly to, or null. Its number waits for them.
    ResourceView* GetView(Data::Resource* resource);

    void OnCreate() override;
};

}
