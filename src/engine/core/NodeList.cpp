#include "engine/core/NodeList.h"

namespace Engine
{

static auto& idle = *new std::vector<std::vector<Node*>*>; // never destroyed: what it holds stays reachable

NodeList::NodeList(const std::vector<Node*>& from)
{
    if (idle.empty())
        nodes = new std::vector<Node*>;
    else
    {
        nodes = idle.back();
        idle.pop_back();
    }
    nodes->assign(from.begin(), from.end());
}

NodeList::~NodeList()
{
    if (nodes) idle.push_back(nodes);
}

}
