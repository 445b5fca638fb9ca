#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Transform.h"

#include <vector>

namespace Engine
{

class Graphic;
class Mask;

// All graphics that somebody could see, the lowest first: sorted by layer, then order, then place in the tree, whichever
// camera looks at them. The one answer to "what covers what", for drawing, for touches and for tests.
class Sight
{
public:
    // The way from the world to a screen that reaches from (-1, -1) to (1, 1).
    struct View
    {
        Camera* By; // null: the world as it stands
        Transform FromWorld;
    };

    // What a RectMask or Mask leaves of the things below it.
    struct Clip
    {
        int Around; // the one that this one stands in, -1: none
        Transform ToWorld;
        Rect Area;      // in the mask's own space
        Graphic* Shape; // null: the whole area
        Vec2 Size;
    };

    struct Item
    {
        Graphic* What;
        Transform ToWorld;
        Vec2 Size;
        float Alpha; // of the groups around it
        int View;
        int Clip; // the innermost one, -1: none
        bool CatchesInput;
    };

    // Looks at the whole stage: with the cameras that draw on the screen, or with one that has a target.
    void Look(Camera* only = nullptr);

    const std::vector<Item>& Items() const { return items; }
    const std::vector<Clip>& Clips() const { return clips; }
    const std::vector<View>& Views() const { return views; }

    // The topmost graphic that catches input there, in device pixels from the lower left corner, and the camera that
    // sees it. Both are null where there is none.
    struct Target
    {
        Graphic* What = nullptr;
        Camera* By = nullptr;
    };
    static Target Under(Vec2 pixels);

private:
    struct Frame // what a node hands down to its children
    {
        Transform ToWorld;
        Vec2 Size, Pivot;
        float Alpha = 1;
        bool CatchesInput = true;
        int Clip = -1, Sheet = -1;
    };
    struct Sheet // a canvas, with what its parents decide for it
    {
        SortLayer Layer;
        int Order, View;
    };
    struct Run // neighbours in the tree that lie on the same canvas
    {
        int Sheet;
        uint32_t First, Count;
    };
    static Frame FrameOf(const Node& node); // without the masks and groups around it
    void Walk(const Node& node, const Frame& around);
    int ViewOf(Camera* camera);
    bool IsClipped(const Item& item, Vec2 world) const;

    Camera* only = nullptr;
    std::vector<Item> items, found;
    std::vector<Clip> clips;
    std::vector<View> views;
    std::vector<Sheet> sheets;
    std::vector<Run> runs;
};

}
