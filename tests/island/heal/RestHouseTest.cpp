#include "engine/core/Stage.h"
#include "engine/input/Button.h"
#include "island/heal/RehabView.h"
#include "scenes/Subjects.h"
#include "scenes/shop/ShopPieces.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{

class RestHouse : public Castaways
{
protected:
    RestHouse()
    {
        RegisterTemplates();
        Open(Compile(
            "<person id='person_adam'><energy max='9' current='9'/><descriptionInfo><title i18n='30200'/></descriptionInfo></person>"
            "<init><unlock><all id='person'/></unlock></init>"));
        stage.Add("shop", [this](Engine::Node& shop) { house = &ShopPieces::AddRestHouse(shop.AddChild("house")); });
        house->Init();
        house->Load();
    }

    std::string Guest()
    {
        stage.Run(0.2);
        return stage.TextOf("shop").substr(0, 12);
    }

    Engine::Stage stage;
    RehabView* house = nullptr;
};

TEST_F(RestHouse, CanBeLeftOutOfThePage)
{
    EXPECT_EQ(Guest(), "") << "nobody lies down";
    Play("<energyModifier current='-99'><one id='person_adam'/></energyModifier>");
    const std::string adam = Guest();
    EXPECT_NE(adam, "");
    house->Close();
    EXPECT_EQ(Guest(), "");
    house->Open();
    EXPECT_EQ(Guest(), adam);

    house->OnVideoAvailable(true);
    EXPECT_TRUE(house->watchAdButton->Interactable);
    house->OnVideoAvailable(false);
    EXPECT_FALSE(house->watchAdButton->Interactable);
}

}
