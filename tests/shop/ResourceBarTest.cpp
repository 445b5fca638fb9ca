#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/helpers/ItemExtension.h"
#include "scenes/Register.h"
#include "scenes/templates/Widgets.h"
#include "shop/ResourceListView.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Engine::Node;

// Food and wood are known from the beginning.
class ResourceBar : public Island
{
protected:
    ResourceBar()
    {
        RegisterScenes();
        Start(Compile(R"(
            <resource id='resource_gem'><amount current='60' max='9999'/></resource>
            <resource id='resource_rope'><amount max='10'/></resource><resource id='resource_essence'><amount max='10'/></resource>
            <resource id='resource_food'><amount current='8' max='10'/></resource><resource id='resource_wood'><amount current='3' max='10'/></resource>
            <init><unlock><one id='resource_wood'/><one id='resource_food'/><one id='resource_gem'/></unlock></init>)"));
        stage.Add("hud", [this](Node& root) { bar = &AddResourceBar(root); });
        bar->Init();
        bar->Load();
        stage.Run(0.1);
    }

    static void Give(const char* id, float amount)
    {
        Logic::ItemExtension::Change(Item(id), {.Current = amount}, Logic::ResourceChangeType::Gain);
    }
    static Data::Resource* Item(const char* id) { return Data::Collection::GetObject<Data::Resource>(id); }

    // What stands in the bar, from left to right.
    std::string Shown()
    {
        std::string shown;
        for (Node* child : bar->Object->LiveChildren())
            if (child->IsActive()) shown += child->Get<ResourceView>()->Model()->Id.Value().substr(9) + " ";
        return shown;
    }

    Engine::Stage stage;
    ResourceListView* bar = nullptr;
};

TEST_F(ResourceBar, ShowsWhatIsKnownInItsOrder)
{
    EXPECT_EQ(Shown(), "food wood gem ");
    Give("resource_rope", 4);
    Give("resource_essence", 4);
    stage.Run(0.1);
    EXPECT_EQ(Shown(), "food wood rope gem ") << "essence has no place in it";
}

TEST_F(ResourceBar, ANumberWaitsForTheIconsThatFlyThere)
{
    ResourceView* wood = bar->GetView(Item("resource_wood"));
    Give("resource_wood", 4);
    bar->Refresh();
    stage.Run(2.4);
    EXPECT_EQ(stage.TextOf("resources"), "8 3 60");
    stage.Run(0.7);
    EXPECT_EQ(stage.TextOf("resources"), "8 7 60");
    EXPECT_EQ(wood->AnimationTarget()->Parent(), wood->Object);
    EXPECT_EQ(bar->GetView(Item("resource_essence")), nullptr);
}

}
