#include "ui/motion/ImageAnimation.h"

#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "ui/motion/FrameAnimation.h"

#include <gtest/gtest.h>

using namespace Engine;
using ThornwakeIsland::AnimationView;
using ThornwakeIsland::ImageAnimate;
using ThornwakeIsland::ImageAnimation;

namespace
{

// An image with pictures 0 to 3, ten a second.
class Pictures : public testing::Test
{
protected:
    Stage stage;
    Sprite sprites[4];
    ImageAnimate* player = nullptr;

    void SetUp() override
    {
        stage.Add("image",
                  [this](Node& node)
                  {
                      player = &node.Add<ImageAnimate>();
                      player->image = &node.Add<Image>();
                  });
        player->Init({&sprites[0], &sprites[1], &sprites[2], &sprites[3]});
    }

    // What is seen, a digit for each tenth of a second.
    std::string Watch(int tenths)
    {
        std::string seen;
        for (stage.Step(0.05); tenths > 0; --tenths, stage.Step(0.1)) seen += std::to_string(player->image->Override - sprites);
        return seen;
    }
};

}

TEST_F(Pictures, FollowEachOtherAsToldAndSayOnceWhenTheyAreOver)
{
    struct Case
    {
        const char* What;
        ImageAnimate::ImageAnimatePlayDirection Direction;
        ImageAnimate::ImageAnimatePlayLoop Loop;
        float StartDelay, LoopDelay;
        const char* Seen;
        int Ends;
    };
    for (const Case& c : {
             Case{"once", ImageAnimate::FORWARD, ImageAnimate::NONE, 0, 0, "012333", 1},
             Case{"backwards, later", ImageAnimate::REVERSE, ImageAnimate::NONE, 0.2f, 0, "33321000", 1},
             Case{"round and round, with a rest", ImageAnimate::FORWARD, ImageAnimate::LOOP, 0, 0.2f, "012333012333", 0},
             Case{"to and fro, with a rest", ImageAnimate::FORWARD, ImageAnimate::YOYO, 0, 0.2f, "0123210001232", 0},
             Case{"there and back", ImageAnimate::FORWARD, ImageAnimate::YOYO_ONCE, 0, 0, "0123210111", 1},
         })
    {
        int ends = 0;
        player->Play(c.Direction, c.Loop, [&ends] { ++ends; }, c.StartDelay, c.LoopDelay, 10);
        EXPECT_EQ(Watch(int(strlen(c.Seen))), c.Seen) << c.What;
        EXPECT_EQ(ends, c.Ends) << c.What;
        player->Stop(true);
    }
}

TEST_F(Pictures, PlayByThemselvesWhileTheyAreShown)
{
    auto& itself = player->Object->Add<ImageAnimation>();
    itself.image = player->image;
    itself.Init({&sprites[0], &sprites[1], &sprites[2], &sprites[3]});
    itself.autoPlay = true;
    itself.loop = ImageAnimate::LOOP;
    itself.playFps = 10;
    for (int time = 0; time < 2; ++time)
    {
        player->Object->SetActive(false);
        EXPECT_EQ(itself.Frame(), 0);
        player->Object->SetActive(true);
        EXPECT_EQ(Watch(6), "012301");
    }
}

TEST_F(Pictures, WhoeverHearsTheEndMayPlayOn)
{
    int ends = 0;
    auto last = [&ends] { ++ends; };
    player->Play(
        ImageAnimate::FORWARD, ImageAnimate::NONE, [&] { player->Play(ImageAnimate::REVERSE, ImageAnimate::NONE, last, 0, 0, 10); }, 0, 0,
        10);
    EXPECT_EQ(Watch(9), "012332100");
    EXPECT_EQ(ends, 1);

    player->Object->SetActive(false);
    player->Play(ImageAnimate::FORWARD, ImageAnimate::LOOP, last);
    EXPECT_EQ(ends, 2) << "nobody can see it: it is over at once";
}

TEST_F(Pictures, PlayFasterFromTheMomentThatTheyAreTold)
{
    player->Play(ImageAnimate::FORWARD, ImageAnimate::LOOP, {}, 0, 0, 5);
    EXPECT_EQ(Watch(4), "0011");
    player->SetFps(10);
    EXPECT_EQ(Watch(6), "223012");
}

TEST_F(Pictures, OfAFolderBeginWithTheFirstEachTimeTheyAreShown)
{
    AnimationView* fire = nullptr;
    Node& hearth = stage.Add("hearth",
                             [&fire](Node& node)
                             {
                                 fire = &node.Add<AnimationView>();
                                 fire->image = &node.Add<Image>();
                                 fire->fps = 10;
                                 fire->randomStart = false;
                             });
    fire->frames = {&sprites[0], &sprites[1], &sprites[2], &sprites[3]};
    for (int time = 0; time < 2; ++time)
    {
        hearth.SetActive(false);
        hearth.SetActive(true);
        EXPECT_EQ(fire->image->Picture, &sprites[0]);
        stage.Step(0.15);
        EXPECT_EQ(fire->image->Picture, &sprites[1]);
    }
}
