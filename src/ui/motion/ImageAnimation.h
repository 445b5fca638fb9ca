#pragma once

#include "ui/motion/ImageAnimate.h"

namespace ThornwakeIsland
{

// Pictures that play by themselves whenever they are shown, as their scene has set them.
class ImageAnimation : public ImageAnimate
{
public:
    bool autoPlay = false;
    ImageAnimatePlayDirection direction = FORWARD;
    ImageAnimatePlayLoop loop = NONE;
    float startDelay = 0, loopDelay = 0; // seconds
    int playFps = 20;

    void OnEnable() override
    {
        if (autoPlay) Play(direction, loop, {}, startDelay, loopDelay, playFps);
    }
    void OnDisable() override { Stop(true); }
};

}
