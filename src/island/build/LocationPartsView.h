#pragma once

#include "content/records/Amount.h"
#include "ui/views/BasicView.h"

#include <optional>
#include <vector>

namespace Engine
{
class Button;
class Graphic;
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

// The parts that a building or a place asks for: a slot for each, or a bar when one part is needed several times. It slides out
// of sight when there is nothing to show.
class LocationPartsView : public BasicView
{
public:
    struct Slot
    {
        Engine::Button* Button; // on the picture that is the slot
        Engine::Image* Icon;
        Engine::Graphic* Reach = nullptr; // wider than the picture, where a miss would mean the card behind
    };

    // Set by the template.
    Engine::Node* partContainer = nullptr;
    std::vector<Slot> slots;
    Engine::Sprite *noSprite = nullptr, *hiddenSprite = nullptr, *shownSprite = nullptr; // nothing to show, a part that is missing, a part
    Engine::Node *barContainer = nullptr, *bar = nullptr;
    Engine::Image* barIcon = nullptr; // of the part that is counted
    Engine::Label *leftText = nullptr, *rightText = nullptr;
    bool canShowCost = false;    // what is still to be delivered, and whether the player has it
    bool canShowUnknown = false; // or else all parts
    bool canAnimate = false, canShowPopups = false;

    void SetParts(const Engine::List<Data::ItemAmount*>* needed); // or null
    void Refresh() override;
    void OnCreate() override;

private:
    void RefreshBar(const Data::ItemAmount& part);
    bool RefreshSlots(); // whether there is anything to show
    bool RefreshSlot(const Slot& slot, const Data::ItemAmount* part);

    const Engine::List<Data::ItemAmount*>* parts = nullptr;
    std::optional<float> slidTo;
};

}
