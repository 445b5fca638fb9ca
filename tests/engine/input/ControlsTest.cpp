#include "engine/core/Stage.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Button.h"
#include "engine/input/Slider.h"
#include "engine/input/TextField.h"
#include "engine/input/Toggle.h"
#include "engine/input/ToggleGroup.h"

#include <gtest/gtest.h>

namespace Engine
{

class ControlsTest : public testing::Test
{
protected:
    template<class T> T& Add(Vec2 place)
    {
        T* control = nullptr;
        stage.Add("control",
                  [&](Node& node)
                  {
                      node.SetSize({100, 40});
                      node.SetPosition(place);
                      node.Add<Graphic>();
                      control = &node.Add<T>();
                  });
        return *control;
    }

    Stage stage;
};

TEST_F(ControlsTest, OneToggleOfAGroupIsOn)
{
    Toggle &first = Add<Toggle>({0, 0}), &second = Add<Toggle>({0, 100});
    ToggleGroup& group = Add<ToggleGroup>({0, 200});
    first.Group = second.Group = &group;
    std::string heard;
    first.Changed.Add(&first, [&](bool on) { heard += on ? "first on " : "first off "; });
    second.Changed.Add(&second, [&](bool on) { heard += on ? "second on " : "second off "; });
    stage.Tap(*first.Object);
    stage.Tap(*first.Object);
    stage.Tap(*second.Object);
    EXPECT_EQ(heard, "first on first off second on ");
    EXPECT_EQ(group.Current(), &second);

    second.Object->Add<CanvasGroup>().Interactable = false;
    first.SetOn(true, false);
    stage.Tap(*second.Object);
    EXPECT_EQ(heard, "first on first off second on ") << "a disabled one can't be tapped, and a quiet change is quiet";
    EXPECT_FALSE(second.IsOn());
}

// Who labours gets up from a seat that is tapped, and the empty seat is no button any more.
TEST_F(ControlsTest, AButtonComesUpAgainEvenWhenATapEndsIt)
{
    Button& button = Add<Button>({0, 0});
    button.Picture = button.Object->Get<Graphic>();
    button.Clicked.Add(&button, [&] { button.SetEnabled(false); });
    stage.Press({0, 0});
    stage.Step();
    EXPECT_LT(button.Picture->Shade.R, 1);
    stage.Release();
    stage.Step();
    EXPECT_EQ(button.Picture->Shade.R, 1);
}

TEST_F(ControlsTest, ASliderFollowsTheFinger)
{
    Slider& slider = Add<Slider>({0, 0});
    slider.Max = 10;
    stage.Press({-25, 0});
    EXPECT_NEAR(slider.Value(), 2.5f, 0.01f);
    stage.Move({400, 0}, 0.1);
    stage.Release();
    EXPECT_EQ(slider.Value(), 10);
}

TEST_F(ControlsTest, ATextFieldTakesTheKeyboardUntilItIsLeft)
{
    TextField& field = Add<TextField>({0, 0});
    std::string entered;
    field.Entered.Add(&field, [&](const std::string& text) { entered = text; });
    Keys::Type("lost");
    stage.Tap(*field.Object);
    Keys::Type("naïve");
    stage.Step();
    stage.Key(Key::Left);
    stage.Key(Key::Left);
    stage.Key(Key::Erase);
    EXPECT_EQ(field.Content(), "nave");
    stage.Key(Key::Enter);
    EXPECT_EQ(entered, "nave");
    EXPECT_EQ(TextField::Typing(), nullptr);

    stage.Tap(*field.Object);
    EXPECT_EQ(TextField::Typing(), &field);
    stage.Press({0, 200});
    stage.Release();
    EXPECT_EQ(TextField::Typing(), nullptr);
}

}
