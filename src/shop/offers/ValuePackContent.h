#pragma once

#include "content/records/Equipment.h"
#include "content/records/people/Person.h"
#include "engine/core/Node.h"

#include <optional>
#include <vector>

namespace ThornwakeIsland
{

class CharacterTile;
class PackItemView;
class ValuePackData;

// The panel that shows what is in a pack: who comes, with all that they can do, and already wearing what they bring; and below
// them each thing by itself. It is as high as it has to be.
class ValuePackContent : public Engine::Component
{
public:
    // Set by the template.
    CharacterTile* tile = nullptr;
    Engine::Node* itemContainer = nullptr;

    void UpdateContent(const ValuePackData& pack);
    void Clear();

private:
    void ShowPerson(const ValuePackData& pack);

    std::optional<Data::Person> model; // as they will look
    Data::Equipment luggage;
    std::vector<PackItemView*> items;
};

}
