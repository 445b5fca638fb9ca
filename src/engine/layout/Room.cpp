/*
 * Combines the wishes of the enabled components on a node into one Room for one axis. Layout
 * groups are content too, so asking a node with a line layout can lead on to its children.
 */
#include "engine/layout/Room.h"
#include "engine/layout/LayoutElement.h"

namespace Engine
{

static bool Ask(const Node& node, bool vertical, float width, Room& room)
{
    room = {};
    bool answered = false;
    const LayoutElement* element = nullptr;
    for (auto& component : node.Components())
    {
        if (!component->Enabled()) continue;
        if (auto* found = dynamic_cast<const LayoutElement*>(component.get())) element = found;
        auto* content = dynamic_cast<const ContentSize*>(component.get());
        if (!content) continue;
        Room wanted = vertical ? content->HeightWanted(width) : content->WidthWanted();
        room = {std::max(room.Min, wanted.Min), std::max(room.Preferred, wanted.Preferred), std::max(room.Flexible, wanted.Flexible)};
        answered = true;
    }
    // This waits until after the loop, so that the element wins wherever it stands among the
    // components. Of several, the last enabled one counts.
    if (element)
    {
        auto overrule = [&](float& wish, Vec2 given)
        {
            float value = vertical ? given.Y : given.X;
            // A negative value leaves the wish as it was; 0 is a wish of its own.
            if (value < 0) return;
            wish = value;
            answered = true;
        };
        overrule(room.Min, element->Min);
        overrule(room.Preferred, element->Preferred);
        overrule(room.Flexible, element->Flexible);
    }
    // With a Min of 100 from the element and 60 preferred by a text, 100 is preferred.
    room.Preferred = std::max(room.Preferred, room.Min);
    return answered;
}

bool AskWidth(const Node& node, Room& room)
{
    return Ask(node, false, 0, room);
}

bool AskHeight(const Node& node, float width, Room& room)
{
    return Ask(node, true, width, room);
}

}
