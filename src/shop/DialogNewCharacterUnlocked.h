#pragma once

#include "ui/people/SkillListView.h"

namespace Engine
{
class CanvasGroup;
class Label;
}

namespace ThornwakeIsland
{

class CharacterView;
class EnergyView;

// Shows a newcomer who was hired. They jump from their card in the shop down to the beach, the shop closes, and for a moment the camp
// is theirs: nothing else is in the way, a sheet tells who they are, and their bars fill one after the other. Then all is as it was.
class DialogNewCharacterUnlocked : public Engine::Component
{
public:
    static inline Engine::Ref<DialogNewCharacterUnlocked> instance;

    // Set by the scene.
    Engine::Node* characterContainer = nullptr; // stands where the feet are
    Engine::Vec2 targetPosition;                // where characterContainer ends up, on the beach
    Engine::Node* luggage = nullptr;            // beside the newcomer
    Engine::CanvasGroup* personViewCanvasGroup = nullptr;
    Engine::Label* personName = nullptr;
    EnergyView* energyView = nullptr;
    std::vector<SkillListItem> viewList;

    // Begins at the node on whose lower edge the figure stands. That node is hidden until the shop has closed.
    static void Animate(Data::Person* person, Engine::Node* source);

    void UpdateBars(Data::SkillType type);
    void UpdateEnergyBar();
    void AllBarsToZero();

    void OnCreate() override;
    void OnDisable() override;

private:
    void Begin(Data::Person& newcomer, Engine::Node* source);
    Engine::Routine Present(Engine::Ref<Engine::Node> source);
    void ClearTheCamp(bool on);

    Data::Person* person = nullptr;
    CharacterView* characterView = nullptr;
    bool hidesHandles = false; // the handles were there, and come back at the end
};

}
