#pragma once

#include "engine/layout/LayoutGroup.h"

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
    // One of the children along one axis: its wishes, then its cell.
    struct Member
    {
        Node* Child;
        Room Wanted;
        float From = 0, Size = 0;
    };
    using Line = std::vector<Member>;

    Line Ask(bool height, const Line* widths) const;
    void Share(Line& line, bool height, float space) const;
    Room Sum(const Line& line, bool height) const;

    const bool vertical;
};

}
