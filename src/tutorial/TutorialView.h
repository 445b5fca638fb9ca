#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "tutorial/TutorialPart.h"
#include "ui/game/TutorialGates.h"

#include <functional>
#include <memory>
#include <vector>

namespace ThornwakeIsland
{

class TutorialHand;

// Leads a newcomer through the first minutes, one part after another. How far they are is saved with the game.
class TutorialView : public TutorialGates
{
public:
    static inline Engine::Ref<TutorialView> instance;

    // Whether new games begin with it. Scripts and tests play like somebody who knows the island, unless they ask for it.
    static inline bool IsOffered = false;

    static inline Engine::Event<> OnTutorialUpdate; // other things are allowed now

    static void Insist(); // when the player tries something else: the hand's bubble bounces

    // Set by the scene.
    std::vector<std::function<std::unique_ptr<TutorialPart>()>> list;
    TutorialHand* hand = nullptr;
    Engine::Node* skipButton = nullptr;

    // ---- Gates: open while no part runs ----
    bool IsActive() const override;
    bool IsSpeaking() const override;
    bool MustSelectInGroup(std::string_view group) const override { return current && current->MustSelectInGroup(group); }
    bool CanSelect(std::string_view id) const override { return !current || current->CanSelect(id); }
    bool CanOpen(std::string_view id) const override { return !current || current->CanOpen(id); }
    bool CanUse(std::string_view id) const override { return !current || current->CanUse(id); }
    bool CanDeploy(const Data::Location* location, const Data::Person* person) const override
    {
        return !current || current->CanDeploy(location, person);
    }

    void Process(); // once a frame, while the game is ready
    void OnSkipClick() { Cancel(false); }
    void Cancel(bool force); // without force only the fourth call counts
    void EndTutorial();

    void OnCreate() override;
    void OnLateFrame() override;

private:
    void Forget(); // the part that runs
    bool IsRidgeFound() const;
    const Engine::Node* WayBack();

    std::unique_ptr<TutorialPart> current; // that of the record's index
    double begun = 0;                      // when it began
    int tapCount = 0;
    Engine::Ref<Engine::Node> looking; // the dial or window that is open …
    double lookingFrom = 0;            // … and since when
};

}
