#pragma once

#include <cstddef>
#include <utility>
#include <vector>

namespace Engine
{

class Node;

// A copy of the children as they were, in memory that is used again: rows may be returned, moved or destroyed while
// somebody goes through them.
class NodeList
{
public:
    explicit NodeList(const std::vector<Node*>& nodes);
    NodeList(NodeList&& other) noexcept : nodes(std::exchange(other.nodes, nullptr)) {}
    ~NodeList();

    Node* const* begin() const { return nodes->data(); }
    Node* const* end() const { return nodes->data() + nodes->size(); }
    size_t size() const { return nodes->size(); }
    bool empty() const { return nodes->empty(); }
    Node* operator[](size_t i) const { return (*nodes)[i]; }
    Node* front() const { return nodes->front(); }
    Node* back() const { return nodes->back(); }

private:
    std::vector<Node*>* nodes;
};

}
