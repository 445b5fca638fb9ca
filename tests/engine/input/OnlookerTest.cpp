#include "engine/input/Onlooker.h"
#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/letters/Label.h"

#include <gtest/gtest.h>

namespace Engine
{

class OnlookerTest : public testing::Test
{
protected:
    static Node& AddCard(Node& parent, const char* name, const char* text, Vec2 place)
    {
        Node& card = parent.AddChild(name);
        card.SetPosition(place);
        card.SetSize({100, 50});
        card.Add<Image>();
        Node& caption = card.AddChild("caption");
        caption.Stretch();
        caption.Add<Label>(text);
        return card;
    }

    Stage stage;
};

TEST_F(OnlookerTest, FindsCardsByNamePathAndWords)
{
    stage.Add("people",
              [](Node& people)
              {
                  AddCard(people, "card", "Maud", {0, 100}).SetActive(false);
                  AddCard(people, "card", "<b>Rufus</b>", {0, 0});
                  AddCard(people, "card", "Ambrose", {0, -100});
              });
    Onlooker eyes;
    for (auto [name, text] : {std::pair{"card", "Rufus"}, {"people/card", "Rufus"}, {"Ambrose", "Ambrose"}, {"card Ambrose", "Ambrose"}})
    {
        Node* found = eyes.Find(name);
        ASSERT_TRUE(found) << name;
        EXPECT_EQ(eyes.TextOf(*found), text) << name;
    }
    EXPECT_FALSE(eyes.Sees("Maud"));
    EXPECT_EQ(eyes.Find("card Adam"), nullptr);
}

TEST_F(OnlookerTest, SeesOnlyWhatAPlayerSees)
{
    Node* card = nullptr;
    Node* window = nullptr;
    Node& root = stage.Add("root",
                           [&](Node& node)
                           {
                               window = &node.AddChild("window");
                               window->SetSize({100, 100});
                               window->Add<RectMask>();
                               window->Add<CanvasGroup>();
                               card = &AddCard(*window, "card", "Ambrose", {});
                           });
    auto sees = [&] { return stage.Sees("card"); };
    EXPECT_TRUE(sees());
    card->SetPosition({0, 80});
    EXPECT_FALSE(sees()) << "masked away";
    card->SetPosition({});
    root.SetPosition({500, 0});
    EXPECT_FALSE(sees()) << "outside the screen";
    root.SetPosition({});
    window->Get<CanvasGroup>()->Alpha = 0;
    EXPECT_FALSE(sees()) << "see-through";
    window->Get<CanvasGroup>()->Alpha = 1;
    root.Add<Canvas>().SetEnabled(false);
    EXPECT_FALSE(sees()) << "its canvas is switched off";
}

}
