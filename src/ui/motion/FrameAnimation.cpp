#include "ui/motion/FrameAnimation.h"

#include "engine/core/Random.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"

namespace ThornwakeIsland
{

using namespace Engine;

FrameAnimation& FrameAnimation::On(Node& picture, const std::vector<const char*>& names, float fps)
{
    FrameAnimation& animation = picture.Add<FrameAnimation>();
    animation.image = picture.Get<Image>();
    for (const char* name : names) animation.frames.push_back(Sprites::Get(name));
    animation.fps = fps;
    return animation;
}

void FrameAnimation::OnEnable()
{
    if (randomStart) currentFrameIndex = Random::Shared().Range(0, int(frames.size()));
    if (autoPlay)
        Play();
    else if (!frames.empty())
        UpdateFrame(*frames[currentFrameIndex]);
}

void FrameAnimation::Play()
{
    if (std::exchange(isPlaying, true)) return;
    Run(anim, FrameIterator());
}

void FrameAnimation::Stop()
{
    anim.Stop();
    isPlaying = false;
}

Routine FrameAnimation::FrameIterator()
{
    const int count = int(frames.size());
    while (count > 0)
    {
        if (++currentFrameIndex >= count)
        {
            currentFrameIndex = isLoopable ? 0 : count - 1;
            if (!isLoopable) break;
            image->SetEnabled(rest == 0);
            if (rest > 0) co_await Wait(rest);
            image->SetEnabled(true);
        }
        UpdateFrame(*frames[currentFrameIndex]);
        co_await Wait(1 / fps);
    }
}

void FrameAnimation::UpdateFrame(Sprite& shown)
{
    image->Override = &shown;
}

void AnimationView::OnCreate()
{
    frames = Sprites::Folder(id);
}

void AnimationView::OnEnable()
{
    currentFrameIndex = int(frames.size()) - 1; // from the beginning, unless chance decides
    FrameAnimation::OnEnable();
}

void AnimationView::UpdateFrame(Sprite& shown)
{
    image->Picture = &shown;
    image->SetNativeSize();
    image->Object->SetPosition({0, 0});
}

}
