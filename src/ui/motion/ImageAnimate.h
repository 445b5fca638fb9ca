#pragma once

#include "engine/core/Action.h"
#include "engine/core/Node.h"

#include <vector>

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// Plays pictures one after the other on an image: once, round and round, or to and fro.
class ImageAnimate : public Engine::Component
{
public:
    enum ImageAnimatePlayDirection
    {
        FORWARD,
        REVERSE
    };
    enum ImageAnimatePlayLoop
    {
        NONE, // once; the last picture stays
        LOOP,
        YOYO,
        YOYO_ONCE // there and back; ends on the picture next to the first
    };

    Engine::Image* image = nullptr;

    void Init(std::vector<Engine::Sprite*> frames); // shows the first one in its own size
    int FrameCount() const { return int(sprites.size()); }
    int Frame() const { return frame; }
    void SetFrame(int index); // the nearest there is
    void SetFps(int fps);     // 1 to 60; also for what plays already

    // The callback is called once, when it ends by itself; at once where it can't be seen. Delays are seconds before the first
    // step, and before each new round.
    void Play(ImageAnimatePlayDirection direction, ImageAnimatePlayLoop loop, Engine::Action<> callback = {}, float startDelay = 0,
              float loopDelay = 0, int fps = 20);
    bool IsPlaying() const { return playing.IsRunning(); }
    void Stop(bool rewind); // without the callback
    void Destroy();         // and forgets the pictures

private:
    Engine::Routine Animate(ImageAnimatePlayLoop loop, float startDelay, float loopDelay);
    void End();
    int FirstFrame() const { return playDirection == REVERSE ? FrameCount() - 1 : 0; }

    std::vector<Engine::Sprite*> sprites;
    int frame = 0;
    float interval = 0.05f; // seconds
    ImageAnimatePlayDirection playDirection = FORWARD;
    Engine::Action<> callback;
    Engine::RoutineHandle playing;
};

}
