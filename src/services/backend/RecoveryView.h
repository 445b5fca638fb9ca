#pragma once

#include "engine/core/Action.h"
#include "ui/dialogs/DialogView.h"
#include "ui/widgets/SingleTaps.h"

#include <cstdint>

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
// going back puts the question off.
class RecoveryView : public DialogView
{
public:
    static inline Engine::Ref<RecoveryView> instance;
    static bool IsShown() { return instance && instance->IsVisible(); }

    // Set by the scene.
    struct Island
    {
        Engine::Node* frame = nullptr;     // round the island that the player would miss more
        Engine::Image* landmark = nullptr; // of the site that was opened last
        Engine::Label* places = nullptr;
        Engine::Label* day = nullptr;
    };
    Island here, there;
    Engine::Image *yes = nullptr, *no = nullptr;       // the pictures of both answers
    Engine::Sprite *strong = nullptr, *weak = nullptr; // for the button that chooses the framed island, and for the other

    enum class Choice : uint8_t
    {
        Here,
        There, // the game from the cloud
        Later  // to be asked another time
    };
    using Callback = Engine::Action<Choice>;

    // The window closes when the callback's owner has gone.
    void Show(const GameSummary& present, const GameSummary& other, Callback callback);

    void OnYesClick() { Tap(Choice::There); }
    void OnNoClick() { Tap(Choice::Here); }

    void OnCreate() override;
    void OnFrame() override;
    void OnShadeClick() override {}

protected:
    using DialogView::Show;
    void OnNavigation(Engine::Node* view) override;

private:
    void Tap(Choice choice);
    void Answer(Choice choice);

    Callback callback; // until there is an answer
    SingleTaps taps;
};

}
