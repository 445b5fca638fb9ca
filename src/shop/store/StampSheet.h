#pragma once

#include "engine/core/Component.h"
#include "ui/widgets/FirstSight.h"

#include <functional>

namespace Engine
{
class Image;
class Label;
class Node;
}

namespace ThornwakeIsland
{

class Localize;
struct StoreProduct;

// Maud's counter: what a parcel takes, what the player has, and the question whether it is to be stamped. It lies above everything
// else, like the sheet of any other store.
class StampSheet : public Engine::Component
{
public:
    static inline Engine::Ref<StampSheet> instance;

    // Set by the scene.
    Engine::Node* window = nullptr;
    Engine::Image* picture = nullptr; // of what is in the parcel …
    Engine::Label* contents = nullptr;
    Engine::Label* price = nullptr; // … and what it takes
    Engine::Label* words = nullptr;
    Localize* album = nullptr;                                    // what there is to know of stamps
    Engine::Node *yes = nullptr, *no = nullptr, *alone = nullptr; // without enough stamps there is only one answer

    bool IsShown() const { return answer != nullptr; }

    // Calls back once: whether the player wants it, and can pay.
    void Show(const StoreProduct& product, int stamps, std::function<void(bool)> answer);
    void OnYesClick()
    {
        if (question.IsSeen()) End(true);
    }
    void OnNoClick() { End(false); }

    void OnCreate() override;
    void OnDisable() override { End(false); }

private:
    void ShowContents(const StoreProduct& product);
    void End(bool isWanted);

    std::function<void(bool)> answer; // while it is shown
    FirstSight question;              // it may come where the parcel was tapped
};

}
