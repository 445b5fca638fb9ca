#pragma once

#include "engine/core/Action.h"
#include "engine/core/values/DateTime.h"
#include "ui/dialogs/DialogView.h"

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

struct GameSummary;

// Shows the game on this device beside one from the cloud, and asks which of them is to go on. A tap beside the window does nothing, and
// going back means to stay with the game on this device.
class RecoveryView : public DialogView
{
public:
    static inline Engine::Ref<RecoveryView> instance;
    static bool IsShown() { return instance && instance->IsVisible(); }

    // Set by the scene.
    struct Island
    {
        Engine::Node* frame = nullptr;     // round the island that is further on, or else was played last
        Engine::Image* landmark = nullptr; // of the site that was opened last
        Engine::Label* places = nullptr;
        Engine::Label* day = nullptr;
    };
    Island here, there;
    Engine::Image *yes = nullptr, *no = nullptr;       // the pictures of both answers
    Engine::Sprite *strong = nullptr, *weak = nullptr; // for the button that chooses the framed island, and for the other

    using Callback = Engine::Action<bool>; // whether the player wants the game from the cloud

    // Both games come with the time when they were last played, which isn't shown if it is unknown. The
    // window closes when the callback's owner has gone.
    void Show(const GameSummary& present, Engine::DateTime played, const GameSummary& other, Engine::DateTime saved, Callback callback);

    void OnYesClick() { Answer(true); }
    void OnNoClick() { Answer(false); }

    void OnCreate() override;
    void OnFrame() override;
    void OnShadeClick() override {}

protected:
    using DialogView::Show;
    void OnNavigation(Engine::Node* view) override;

private:
    void Answer(bool isWanted);

    Callback callback; // until there is an answer
};

}
