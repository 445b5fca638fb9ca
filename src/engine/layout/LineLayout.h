#pragma once

#include "engine/layout/LayoutGroup.h"

#include <vector>

namespace Engine
{

// What rows and columns have in common: children one after the other along one axis.
class LineLayout : public LayoutGroup
{
public:
    float Spacing = 0;
    Axes FitChildren;    // gives the children the sizes they would like; otherwise they keep their own
    Axes ExpandChildren; // shares out what is left among all, as if each were flexible

    Room WidthWanted() const override;
    Room HeightWanted(float width) const override;

protected:
    explicit LineLayout(bool vertical) : vertical(vertical) {}

    void PlaceChildren() override;
    uint64_t Fingerprint() const override;

private:
    // What a child wants along an axis, and then its cell there.
    struct Cell
    {
        Room Wanted;
        float From = 0, Size = 0;
    };
    struct Member
    {
        Node* Child;
        Cell Across, Down;
        Cell& Along(bool down) { return down ? Down : Across; }
    };

    void Gather() const;
    void Ask(bool down) const; // for heights, the widths must be settled
    Room Sum(bool down) const;
    void Share(bool down, float space) const;

    const bool vertical;
    mutable std::vector<Member> members; // while it measures or places; kept for its memory
};

}
