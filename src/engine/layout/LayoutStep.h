#pragma once

#include "engine/core/Node.h"

namespace Engine
{

class LayoutPart;

// The layout step of a frame: finds what has changed, and lays it out from its outermost layout inwards. It belongs to the
// stage.
class LayoutStep
{
public:
    // Answers whether there was anything to do.
    bool Run();

    // Places everything from here down.
    void Arrange(Node& node);

    // Something about this node has changed that a layout on it or around it goes by.
    void Mark(Node& node);

    void Watch(LayoutPart& part);
    void Forget(LayoutPart& part);
    void Forget(Node& node);

    // Tells a node that it has a layout on it.
    static void Arranges(Node& node) { node.arranges = true; }

private:
    void Recheck(const Node& node);

    std::vector<LayoutPart*> parts;
    std::vector<Node*> marked;
    bool isArranging = false; // sizes that change meanwhile are this step's own work
};

}
