/*
 * Measures and places children one after the other along one axis, for rows and columns alike.
 * Gather fills the member list anew, Ask notes the wishes along one axis, and then Sum adds them
 * up for whoever asked, or Share cuts the space into cells. The list is scratch memory that these
 * steps hand on to one another, so their order matters.
 */
#include "engine/layout/LineLayout.h"
#include "engine/layout/FitToContent.h"

namespace Engine
{

// Widths are settled first, because the heights of texts depend on them.

Room LineLayout::WidthWanted() const
{
    Gather();
    Ask(false);
    return Sum(false);
}

Room LineLayout::HeightWanted(float width) const
{
    Gather();
    Ask(false);
    // The cell widths set here are what Ask hands on as the width when it wants to know the
    // heights.
    Share(false, width);
    Ask(true);
    return Sum(true);
}

void LineLayout::PlaceChildren()
{
    Vec2 space = Object->Size();
    Gather();
    for (bool down : {false, true})
    {
        Ask(down);
        Share(down, down ? space.Y : space.X);
        for (Member& member : members)
        {
            Node& child = *member.Child;
            const Cell& cell = member.Along(down);
            // A child that isn't fitted keeps its size and stands aligned within its cell, which
            // may be larger.
            float size = (down ? FitChildren.Height : FitChildren.Width) ? cell.Size : cell.Wanted.Preferred;
            child.SetSize(down ? Vec2{child.Size().X, size} : Vec2{size, child.Size().Y});
            if (down)
                PutDown(child, cell.From + (cell.Size - size) * ShareAbove(Alignment));
            else
                PutAcross(child, cell.From + (cell.Size - size) * ShareLeft(Alignment));
        }
    }
}

void LineLayout::Gather() const
{
    members.clear();
    for (Node* child : Object->LiveChildren())
        if (Places(*child)) members.push_back({child, {}, {}});
}

void LineLayout::Ask(bool down) const
{
    bool fits = down ? FitChildren.Height : FitChildren.Width;
    bool expands = down ? ExpandChildren.Height : ExpandChildren.Width;
    for (Member& member : members)
    {
        Node& child = *member.Child;
        Room& wanted = member.Along(down).Wanted;
        float width = member.Across.Size;
        bool answered = fits && (down ? AskHeight(child, width, wanted) : AskWidth(child, wanted));
        if (!answered && !(fits && expands)) // it keeps its size
        {
            float own = FitToContent::SizeOf(child, down, width);
            // With fitting, a child without wishes may be squeezed down to nothing. Without it,
            // Min equals the preferred size, so its cell never gets smaller than the child.
            wanted = {fits ? 0 : own, own, 0};
        }
        if (expands) wanted.Flexible = std::max(wanted.Flexible, 1.f);
    }
}

// What all children want together, with the room between and around them.
Room LineLayout::Sum(bool down) const
{
    Room sum;
    for (Member& member : members)
    {
        const Room& wanted = member.Along(down).Wanted;
        if (down == vertical)
            sum = {sum.Min + wanted.Min, sum.Preferred + wanted.Preferred, sum.Flexible + wanted.Flexible};
        else
            sum = {std::max(sum.Min, wanted.Min), std::max(sum.Preferred, wanted.Preferred), std::max(sum.Flexible, wanted.Flexible)};
    }
    float more = down ? Padding.Top + Padding.Bottom : Padding.Left + Padding.Right;
    // Without the check for an empty list, size() - 1 would wrap around to a huge number.
    if (down == vertical && !members.empty()) more += Spacing * float(members.size() - 1);
    return {sum.Min + more, sum.Preferred + more, sum.Flexible};
}

// Gives each child its cell.
void LineLayout::Share(bool down, float space) const
{
    float begin = down ? Padding.Top : Padding.Left;
    float alignment = down ? ShareAbove(Alignment) : ShareLeft(Alignment);
    if (down != vertical) // each has the whole space for itself
    {
        float inner = space - begin - (down ? Padding.Bottom : Padding.Right);
        for (Member& member : members)
        {
            Cell& cell = member.Along(down);
            cell.Size = cell.Wanted.In(inner);
            cell.From = begin + (inner - cell.Size) * alignment;
        }
        return;
    }

    Room all = Sum(down);
    // Padding and spacing are already in the sum, so this is what the children gain or have to
    // give up.
    float left = space - all.Preferred;
    float growth = left > 0 && all.Flexible > 0 ? left / all.Flexible : 0;
    // Each gives up the same part of what it has above Min. With 50 and 30 preferred, 20 and 30 as
    // Min and a space of 60, squeeze is 20 / 30: the first shrinks to 30, the second stays. At 1
    // all are at Min, and what is still too much reaches beyond the space.
    float squeeze = left < 0 && all.Preferred > all.Min ? std::min(-left / (all.Preferred - all.Min), 1.f) : 0;
    // Spare room is left for the alignment only when no child is flexible.
    float at = begin + (left > 0 && all.Flexible == 0 ? left * alignment : 0);
    for (Member& member : members)
    {
        Cell& cell = member.Along(down);
        const Room& wanted = cell.Wanted;
        cell.From = at;
        cell.Size = wanted.Preferred + wanted.Flexible * growth - (wanted.Preferred - wanted.Min) * squeeze;
        at += cell.Size + Spacing;
    }
}

uint64_t LineLayout::Fingerprint() const
{
    return LayoutGroup::Fingerprint() ^ Mix(Spacing, FitChildren.Width, FitChildren.Height, ExpandChildren.Width, ExpandChildren.Height);
}

}
