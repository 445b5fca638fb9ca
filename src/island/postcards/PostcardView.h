#pragma once

#include "engine/core/Node.h"

#include <functional>
#include <memory>

namespace Engine
{
class Camera;
class Label;
class RawImage;
class RenderTexture;
}

namespace ThornwakeIsland::Data
{
class Slot;
}

namespace ThornwakeIsland
{

struct Postcard;

// Shows a postcard above everything else, for five seconds. The player may close it before, with its button or the back key.
class PostcardView : public Engine::Component
{
public:
    static inline Engine::Ref<PostcardView> instance;

    PostcardView();
    ~PostcardView() override;

    // Set by the scene.
    Engine::RawImage* view = nullptr;
    Engine::Node* evening = nullptr;  // its light, above a view of the camp
    Engine::Camera* camera = nullptr; // looks at the camp
    Engine::Label* words = nullptr;
    Engine::Node* bar = nullptr;

    static constexpr float Seconds = 5;

    bool IsShown() const { return onEnd != nullptr; }

    // Calls back once, when it has gone: whether it was there until the end.
    void Show(const Postcard& card, std::function<void(bool isWatched)> then);
    void Close() { End(false); }

    void OnCreate() override;
    void OnDisable() override { End(false); }
    void OnAfterRender(Engine::Painter&) override;

private:
    Engine::Routine Wait();
    void End(bool isWatched);
    void Paint(const Postcard& card);
    void PaintMap(Engine::Vec2 place);
    void PaintCamp(Engine::Node& buildings, const Data::Slot& plot, bool isEvening);

    std::unique_ptr<Engine::RenderTexture> picture;
    std::function<void(bool)> onEnd; // while it is shown
};

}
