#pragma once

#include "engine/draw/Sight.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine
{

class Node;

// The screen as a player makes it out in this moment, for tests and scripts: what is shown, inside the screen, not
// see-through and not masked away. Places are device pixels from the upper left corner, as on a picture of the screen.
class Onlooker
{
public:
    Onlooker();

    // By name, path ("panel/title") or the words on it; of several by name and words ("PersonView Ambrose"). What is seen
    // comes first. Null when there is none.
    Node* Find(std::string_view name) const;

    bool Sees(const Node& node) const { return seen.contains(&node); }
    bool Sees(std::string_view name) const;

    // The words on a node and below it, without marks.
    std::string TextOf(const Node& node) const;

    // All seen nodes: name, rectangle and words, a line each.
    std::string Tree() const;

    // Where the middle of a node is, as the pointers count: from the lower left corner. Throws when it isn't shown.
    Vec2 Middle(const Node& node) const;

    // The same for a finger: throws also when it is outside the screen, or something covers it that would get the touch.
    Vec2 Reach(const Node& node) const;

private:
    template<class Test> Node* First(const Test& test) const; // that is seen, in the order of the tree
    template<class Test> Node* First(const Node& node, const Test& test) const;
    void List(const Node& node, int depth, std::string& tree) const;

    std::unordered_map<const Node*, Rect> seen; // what surrounds all that is seen of it
    Sight sight;
};

}
