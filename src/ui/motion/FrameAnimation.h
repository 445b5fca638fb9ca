#pragma once

#include "engine/core/Node.h"

#include <vector>

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// A few pictures that follow each other for as long as they are shown.
class FrameAnimation : public Engine::Component
{
public:
    // Lets a node's picture go through these.
    static FrameAnimation& On(Engine::Node& picture, const std::vector<const char*>& names, float fps);

    Engine::Image* image = nullptr;
    std::vector<Engine::Sprite*> frames;
    float fps = 12;
    float rest = 0;         // seconds between two rounds, in which nothing is shown
    bool isLoopable = true; // off: it stays on the last one
    bool autoPlay = true;
    bool randomStart = true; // so that neighbours are out of step

    void Play(); // does nothing when it was called before, and Stop wasn't
    void Stop();

    void OnEnable() override;
    void OnDisable() override { Stop(); }

protected:
    virtual void UpdateFrame(Engine::Sprite& shown);

    int currentFrameIndex = 0; // playing begins with the one after it

private:
    Engine::Routine FrameIterator();

    bool isPlaying = false;
    Engine::RoutineHandle anim;
};

// The same with all pictures of a folder. They take the place of the image's own, each in its own size.
class AnimationView : public FrameAnimation
{
public:
    explicit AnimationView(std::string id = "anim") : id(std::move(id)) { fps = 1; }

    void OnCreate() override;
    void OnEnable() override;

protected:
    void UpdateFrame(Engine::Sprite& shown) override;

private:
    std::string id;
};

}
