/*
 * Finds the layouts whose parts have changed and places their children again. Parts on a node sign
 * on when they are constructed and off when they are destroyed. Run compares their fingerprints,
 * Mark turns a change into the outermost layout it can reach, and Arrange works from there down
 * the tree. While Arrange runs, Mark does nothing, so sizes that a layout sets don't call for
 * another one.
 */
#include "engine/layout/LayoutStep.h"
#include "engine/core/Stage.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/LayoutGroup.h"

namespace Engine
{

bool LayoutStep::Run()
{
    for (LayoutPart* part : parts)
    {
        if (!part->Object->shown) continue;
        uint64_t now = part->Fingerprint();
        if (std::exchange(part->seen, now) == now) continue;
        Node& node = *part->Object;
        Mark(node);
        // an element that ignores the layout from now on leaves a gap there
        if (node.parent && node.parent->arranges && dynamic_cast<LayoutElement*>(part)) Mark(*node.parent);
    }
    if (marked.empty()) return false;
    for (Node* node : marked)
    {
        node->marked = false;
        Arrange(*node);
    }
    marked.clear();
    return true;
}

// Run doesn't compare the parts of hidden nodes. If a change is laid out here and undone before they are shown, they would
// seem to be as before: so they count as changed.
void LayoutStep::Recheck(const Node& node)
{
    for (auto& component : node.Components())
        if (auto* part = dynamic_cast<LayoutPart*>(component.get()); part && part->seen != part->Fingerprint()) part->seen = 0;
}

void LayoutStep::Arrange(Node& node)
{
    bool outer = std::exchange(isArranging, true);
    if (node.arranges)
    {
        auto* around = node.parent ? node.parent->Get<LayoutGroup>() : nullptr;
        auto* fit = node.Get<FitToContent>();
        // Where the parent's group places this node, its size is left to that group.
        if (fit && !(around && around->Places(node))) fit->Apply();
        auto* group = node.Get<LayoutGroup>();
        if (group && group->Enabled())
        {
            group->PlaceChildren();
            // Placing may alter what the fingerprint covers. Taking it again keeps the next Run
            // from seeing this step's own work as a change.
            group->seen = group->Fingerprint();
        }
    }
    if (!node.shown) Recheck(node);
    for (Node* child : node.children) Arrange(*child);
    // In a nested call this leaves the flag set; only the outermost one clears it.
    isArranging = outer;
}

void LayoutStep::Mark(Node& node)
{
    if (isArranging || node.life == Node::Life::Building) return;
    Node* outermost = node.arranges ? &node : nullptr;
    // Climbs while the parent has a layout and the node takes part in it. With a row inside a
    // column inside a plain node, a change in the row marks the column.
    for (Node* inner = &node; inner->parent && inner->parent->arranges && !LayoutElement::IsIgnored(*inner); inner = inner->parent)
        outermost = inner->parent;
    if (!outermost || std::exchange(outermost->marked, true)) return;
    marked.push_back(outermost);
}

void LayoutStep::Watch(LayoutPart& part)
{
    part.place = parts.size();
    parts.push_back(&part);
}

void LayoutStep::Forget(LayoutPart& part)
{
    // The last part moves into the gap, so no search is needed, but the list's order isn't kept.
    parts[part.place] = parts.back();
    parts[part.place]->place = part.place;
    parts.pop_back();
}

void LayoutStep::Forget(Node& node)
{
    if (node.marked) std::erase(marked, &node);
}

// ---- Components that take part ----

LayoutPart::LayoutPart()
{
    if (Object) Stage::Current()->layout.Watch(*this);
}

LayoutPart::~LayoutPart()
{
    if (Object) Stage::Current()->layout.Forget(*this);
}

// ---- For everybody ----

void Layout::Now(Node& node)
{
    Stage::Current()->layout.Arrange(node);
}

void Layout::Mark(Node& node)
{
    Stage::Current()->layout.Mark(node);
}

}
