#include "island/map/MapIslandButton.h"

#include "engine/core/Stage.h"
#include "engine/draw/Graphic.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland
{

TEST(MapIslandButton, HearsTapsAndLeavesTheMapToWhoeverHoldsIt)
{
    Engine::Stage stage;
    MapIslandButton* island = nullptr;
    stage.Add("island",
              [&](Engine::Node& node)
              {
                  node.SetSize({40, 40});
                  node.Add<Engine::Graphic>();
                  island = &node.Add<MapIslandButton>();
              });
    int taps = 0;
    island->OnClick.Add(island, [&] { ++taps; });
    for (auto [seconds, heard] : {std::pair{0.1, 1}, {0.3, 1}, {0.1, 2}})
    {
        stage.Press({});
        stage.Run(seconds);
        stage.Release();
        EXPECT_EQ(taps, heard);
    }
}

}
