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

// How a tag sits on its target, and the paddings between which it pulses.
struct TagPlace
{
    GroupOrientation Side;
    float Least, Most;
    Engine::Vec2 Offset{};
};

// Hands out tags from the pool, one for each target, and one for whoever asks without a target.
class BasicTagManager
{
public:
    // The tag lies on the parent, and is as large. Who has a tag already gets the same again, as it is. Null without a parent.
    Tag* AddTag(TagType type, const BasicView* target, Engine::Node* parent);
    void RemoveTag(const BasicView* target);

    // Has one there while the target is new.
    void Mark(bool isNew, const BasicView* target, Engine::Node& parent, const TagPlace& place, TagType type = TagType::Normal);

private:
    std::unordered_map<const BasicView*, Tag*> tags; // the shared one stands under null
};

}
