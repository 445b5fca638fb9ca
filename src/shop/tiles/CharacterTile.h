#pragma once

#include "ui/views/ContainerView.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland::Data
{
class Person;
}

namespace ThornwakeIsland
{

class CharacterView;
class EnergyView;
class SkillListView;

// A person who could come ashore, as cards and parcels show them: the figure, the name, and the skills.
class CharacterTile : public ContainerView<Data::Person>
{
public:
    // Set by the template.
    Engine::Node* characterContainer = nullptr; // the figure stands on its lower edge
    Engine::Label* personName = nullptr;
    EnergyView* energyView = nullptr; // may be missing
    SkillListView* skillListView = nullptr;

    void Refresh() override;
    void Clear() override; // the figure goes back to its pool

private:
    void OnModelChange() override;

    CharacterView* characterView = nullptr;
};

}
