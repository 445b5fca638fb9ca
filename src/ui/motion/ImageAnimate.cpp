/*
 * Steps an image through a row of sprites in a coroutine. Play sets rate and direction, ends what
 * ran before and starts Animate, which moves the frame index until the loop mode ends it, then
 * calls End. SetFrame turns the shared index into a picture on the image.
 */
#include "ui/motion/ImageAnimate.h"

#include "engine/draw/Image.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void ImageAnimate::Init(std::vector<Sprite*> frames)
{
    sprites = std::move(frames);
    SetFrame(0);
    if (!sprites.empty()) image->Object->SetSize(sprites[0]->Size);
}

void ImageAnimate::SetFrame(int index)
{
    if (sprites.empty()) return;
    frame = std::clamp(index, 0, FrameCount() - 1);
    image->Override = sprites[frame];
}

void ImageAnimate::SetFps(int fps)
{
    interval = 1.0f / float(std::clamp(fps, 1, 60));
}

void ImageAnimate::Play(ImageAnimatePlayDirection direction, ImageAnimatePlayLoop loop, Action<> whenOver, float startDelay,
                        float loopDelay, int fps)
{
    if (sprites.empty()) return;
    SetFps(fps);
    playDirection = direction;
    // Comes after the direction is set, since the rewind goes to that direction's first frame, and
    // before the callback is stored, since Stop empties it.
    Stop(true);
    callback = std::move(whenOver);
    if (Object->IsShown())
        Run(playing, Animate(loop, startDelay, loopDelay));
    else
        End();
}

Routine ImageAnimate::Animate(ImageAnimatePlayLoop loop, float startDelay, float loopDelay)
{
    const int forward = playDirection == REVERSE ? -1 : 1;
    int step = forward;
    if (startDelay > 0) co_await Wait(startDelay);
    for (;;)
    {
        co_await Wait(interval);
        if (int next = frame + step; next >= 0 && next < FrameCount())
        {
            SetFrame(next);
            continue;
        }
        if (loop == NONE) break;
        if (loop == LOOP)
        {
            if (loopDelay > 0) co_await Wait(loopDelay);
            SetFrame(FirstFrame());
            continue;
        }
        // To and fro with three pictures: 0 1 2, turn, 1 0, turn, 1. The second turn makes a
        // round, so YOYO_ONCE breaks there on picture 1. A single picture stays at 0, as SetFrame
        // clamps.
        step = -step;
        bool isRound = step == forward;
        if (isRound && loop == YOYO && loopDelay > 0) co_await Wait(loopDelay);
        SetFrame(frame + step);
        if (isRound && loop == YOYO_ONCE) break;
    }
    End();
}

void ImageAnimate::End()
{
    Action<> call = std::exchange(callback, {}); // it may play something else
    call();
}

void ImageAnimate::Stop(bool rewind)
{
    callback = {};
    playing.Stop();
    if (rewind) SetFrame(FirstFrame());
}

void ImageAnimate::Destroy()
{
    Stop(false);
    sprites.clear();
    frame = 0;
}

}
