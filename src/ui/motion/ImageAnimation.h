#pragma once

#include "ui/motion/ImageAnimate.h"

namespace ThornwakeIsland
{

// Pictures that play by themselves whenever they are shown, as the template sets them.
class ImageAnimation : public ImageAnimate
{
public:
    using ImageAnimate::sprites;
    bool autoPlay = true;
    ImageAnimatePlayDirection direction = FORWARD;
    ImageAnimatePlayLoop loop = LOOP;
    float startDelay = 0, loopDelay = 0;
    int playFps = 20;

    void OnEnable() override
    {
        if (autoPlay) Play(direction, loop, {}, startDelay, loopDelay, playFps);
    }
    void OnDisable() override { Stop(true); }
};

}
