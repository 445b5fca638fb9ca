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

// Hands out tags from the pool: one for each target, and one that needs no target.
class BasicTagManager
{
public:
    // The tag lies on the parent, and is as large. A target that has a tag already gets the same again. Null without a parent.
    Tag* AddTag(TagType type, const BasicView* target, Engine::Node* parent);
    void RemoveTag(const BasicView* target);

    // Puts a tag there if the target is new, and else takes it away.
    void Mark(bool isNew, const BasicView* target, Engine::Node& parent, const TagPlace& place, TagType type = TagType::Normal);

private:
    std::unordered_map<const BasicView*, Tag*> tags; // the shared one stands under null
};

}
