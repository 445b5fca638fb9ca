#pragma once

#include "content/records/people/Person.h"
#include "engine/input/Button.h"
#include "ui/stats/StatView.h"
#include "ui/widgets/SingleTaps.h"

#include <functional>
#include <string>

namespace ThornwakeIsland
{

// One worker's place in a workshop: empty, or who is there and for how long they still produce.
class PersonSlotStatView : public StatView
{
public:
    static constexpr const char* Template = "PersonSlotStatView";

    // Set by the template.
    Engine::Image* activeImage = nullptr; // as large as the slot; the mask shows the share of it that is left of the time
    Engine::Node* mask = nullptr;
    Engine::Button* button = nullptr;
    Engine::Sprite *EmptySlot = nullptr, *EmptyBackground = nullptr, *ActiveBackground = nullptr, *DisabledBackground = nullptr;
    Engine::Sprite *ExitSprite = nullptr, *ClockSprite = nullptr;

    bool UseTime = false;     // shows what is left of the time in which they produce
    bool ShowTime = false;    // and tells it, instead of the name
    std::string OverrideText; // a count, instead of the name

    void SetModel(Data::Person* person); // null: the place is empty. Takes back onClick
    Data::Person* Model() const { return model; }
    void SetInteractable(bool on);
    bool Interactable() const { return button->Interactable; }

    std::function<void(Data::Person*)> onClick;

    void OnCreate() override;
    void OnEnable() override { Refresh(); }
    void OnResize() override;
    void Refresh() override;
    void Clear() override;

private:
    void WriteName();

    Data::Person* model = nullptr;
    SingleTaps taps{0.4}; // the next one moves up below the finger
};

}
