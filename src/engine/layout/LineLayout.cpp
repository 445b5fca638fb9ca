#include "engine/layout/LineLayout.h"
#include "engine/layout/FitToContent.h"

namespace Engine
{

// Widths are settled first, because the heights of texts depend on them.

Room LineLayout::WidthWanted() const
{
    return Sum(Ask(false, nullptr), false);
}

Room LineLayout::HeightWanted(float width) const
{
    Line widths = Ask(false, nullptr);
    Share(widths, false, width);
    return Sum(Ask(true, &widths), true);
}

void LineLayout::PlaceChildren()
{
    Vec2 space = Object->Size();
    Line widths;
    for (bool height : {false, true})
    {
        Line line = Ask(height, &widths);
        Share(line, height, height ? space.Y : space.X);
        bool fits = height ? FitChildren.Height : FitChildren.Width;
        for (Member& member : line)
        {
            Node& child = *member.Child;
            float size = fits ? member.Size : member.Wanted.Preferred;
            float left = member.Size - size; // in its cell
            child.SetSize(height ? Vec2{child.Size().X, size} : Vec2{size, child.Size().Y});
            if (height)
                PutDown(child, member.From + left * ShareAbove(Alignment));
            else
                PutAcross(child, member.From + left * ShareLeft(Alignment));
        }
        if (!height) widths = std::move(line);
    }
}

// The wishes of all children. For heights, their widths must be known.
LineLayout::Line LineLayout::Ask(bool height, const Line* widths) const
{
    bool fits = height ? FitChildren.Height : FitChildren.Width;
    bool expands = height ? ExpandChildren.Height : ExpandChildren.Width;
    Line line;
    for (Node* child : Members())
    {
        Room wanted;
        float width = height ? (*widths)[line.size()].Size : 0;
        bool answered = fits && (height ? AskHeight(*child, width, wanted) : AskWidth(*child, wanted));
        if (!answered && !(fits && expands)) // it keeps its size
        {
            float own = FitToContent::SizeOf(*child, height, width);
            wanted = {fits ? 0 : own, own, 0};
        }
        if (expands) wanted.Flexible = std::max(wanted.Flexible, 1.f);
        line.push_back({child, wanted});
    }
    return line;
}

// What the layout itself would like.
Room LineLayout::Sum(const Line& line, bool height) const
{
    Room sum;
    for (const Member& member : line)
    {
        const Room& wanted = member.Wanted;
        if (height == vertical)
            sum = {sum.Min + wanted.Min, sum.Preferred + wanted.Preferred, sum.Flexible + wanted.Flexible};
        else
            sum = {std::max(sum.Min, wanted.Min), std::max(sum.Preferred, wanted.Preferred), std::max(sum.Flexible, wanted.Flexible)};
    }
    float more = height ? Padding.Top + Padding.Bottom : Padding.Left + Padding.Right;
    if (height == vertical && !line.empty()) more += Spacing * float(line.size() - 1);
    return {sum.Min + more, sum.Preferred + more, sum.Flexible};
}

// Gives everybody a cell.
void LineLayout::Share(Line& line, bool height, float space) const
{
    float begin = height ? Padding.Top : Padding.Left;
    float inner = space - begin - (height ? Padding.Bottom : Padding.Right);
    float alignment = height ? ShareAbove(Alignment) : ShareLeft(Alignment);
    if (height != vertical) // each has the whole space for itself
    {
        for (Member& member : line)
        {
            member.Size = member.Wanted.In(inner);
            member.From = begin + (inner - member.Size) * alignment;
        }
        return;
    }

    Room all = Sum(line, height);
    float left = space - all.Preferred;
    float share = left > 0 && all.Flexible > 0 ? left / all.Flexible : 0;
    float squeeze = left < 0 && all.Preferred > all.Min ? std::min(-left / (all.Preferred - all.Min), 1.f) : 0;
    float at = begin + (left > 0 && all.Flexible == 0 ? left * alignment : 0);
    for (Member& member : line)
    {
        const Room& wanted = member.Wanted;
        member.From = at;
        member.Size = wanted.Preferred + wanted.Flexible * share - (wanted.Preferred - wanted.Min) * squeeze;
        at += member.Size + Spacing;
    }
}

uint64_t LineLayout::Fingerprint() const
{
    return LayoutGroup::Fingerprint() ^ Mix(Spacing, FitChildren.Width, FitChildren.Height, ExpandChildren.Width, ExpandChildren.Height);
}

}
