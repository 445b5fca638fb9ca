#pragma once

#include "ui/views/Tag.h"

#include <unordered_map>

namespace ThornwakeIsland
{

enum class TagType : int32_t
{
    Normal,
    Hunt,
    Pirates
};

// Hands out tags from the pool, one for each target, and one for whoever asks without a target.
class BasicTagManager
{
public:
    // The tag lies on the parent, and is as large. Who has a tag already gets the same again, as it is. Null without a parent.
    Tag* AddTag(TagType type, const BasicView* target, Engine::Node* parent);
    void RemoveTag(const BasicView* target);

private:
    std::unordered_map<const BasicView*, Tag*> tags; // the shared one stands under null
};

}
