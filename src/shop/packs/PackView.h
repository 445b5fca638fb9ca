#pragma once

#include "ui/dialogs/DialogView.h"
#include "ui/widgets/FirstSight.h"

namespace Engine
{
class Button;
class ClipPlayer;
class Label;
}

namespace ThornwakeIsland
{

// Base of the windows that sell a closed envelope for gems, and open it. What is in it belongs to the player as soon as it is paid;
// then comes the show.
class PackView : public DialogView
{
public:
    // Set by the scene.
    Engine::Node *buyContainer = nullptr, *packContainer = nullptr; // the envelope for sale, and the one that is opened
    Engine::Label* buyText = nullptr;
    Engine::Button *buyButton = nullptr, *okButton = nullptr;
    Engine::Button* againButton = nullptr; // to the next envelope; missing where each visit sells one
    Engine::ClipPlayer* envelope = nullptr;
    Engine::Node* panel = nullptr; // what was in it
    float height = 350;
    const char* clip = "card pack"; // in which the envelope opens

    void OnBuyClick();
    virtual void Refresh(); // shows the offer again

    void Show() override;
    void Hide() override; // not before the player has seen what was inside
    void Unload() override;

protected:
    virtual int Price() const = 0;
    virtual void Take() = 0; // draws a pack, gives it, and puts it on the panel

    void OnHideEnd() override;

    bool enableBuying = true;

private:
    void Buy();
    Engine::Routine Flow();
    void SetSelling(bool isSelling);

    bool done = true; // nothing is being opened
    FirstSight price; // it comes where "One more" was, and where the window was opened
    Engine::RoutineHandle opening;
};

}
