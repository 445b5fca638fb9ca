#include "engine/core/Stage.h"
#include "ui/views/ContainerView.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace ThornwakeIsland;

namespace
{

// Writes down what it is told: c for another model, r for a refresh.
class Notebook : public ContainerView<int>
{
public:
    std::string notes;
    void Refresh() override { notes += 'r'; }
    void OnModelChange() override { notes += 'c'; }
};

}

TEST(BasicView, DrawsItsModelAndWaitsWhenItIsToldTo)
{
    Stage stage;
    Notebook* view = nullptr;
    stage.Add("view", [&](Node& node) { view = &node.Add<Notebook>(); });
    auto heard = [&] { return std::exchange(view->notes, ""); };

    int boat = 0;
    view->SetModel(&boat);
    EXPECT_EQ(heard(), "cr");
    view->SetModel(&boat);
    EXPECT_EQ(heard(), "r");
    view->SetModel(nullptr);
    EXPECT_EQ(heard(), "c");

    RoutineHandle now = view->Run(view->RefreshDelay(0, 0));
    EXPECT_EQ(heard(), "r");
    EXPECT_FALSE(now.IsRunning());
    RoutineHandle later = view->Run(view->RefreshDelay(0.2f, 0.2f));
    stage.Run(0.1);
    EXPECT_EQ(heard(), "");
    stage.Run(0.2);
    EXPECT_EQ(heard(), "r");
    EXPECT_TRUE(later.IsRunning()) << "it holds up what comes after it";
}
