#include "engine/core/Pool.h"
#include "engine/core/Log.h"

#include <algorithm>

namespace Engine
{

Pool& Pool::Named(std::string_view name)
{
    for (auto& pool : All())
        if (pool->name == name) return *pool;
    All().push_back(std::make_unique<Pool>());
    All().back()->name = name;
    return *All().back();
}

std::vector<std::unique_ptr<Pool>>& Pool::All()
{
    static std::vector<std::unique_ptr<Pool>> all;
    return all;
}

void Pool::Register(std::string what, void (*build)(Node&))
{
    Template* kind = Find(what);
    if (!kind)
    {
        templates.push_back(std::make_unique<Template>());
        kind = templates.back().get();
        kind->Name = std::move(what);
    }
    kind->Build = build;
}

Template* Pool::Find(std::string_view what) const
{
    for (auto& kind : templates)
        if (kind->Name == what) return kind.get();
    return nullptr;
}

bool Pool::Has(std::string_view what) const
{
    return Find(what) != nullptr;
}

std::vector<std::string> Pool::Names() const
{
    std::vector<std::string> names;
    for (auto& kind : templates) names.push_back(kind->Name);
    return names;
}

Node& Pool::Make(Template& kind)
{
    Node& node = Node::Make(kind.Name);
    kind.Build(node);
    node.origin = &kind;
    kind.AnchorMin = node.anchorMin;
    kind.AnchorMax = node.anchorMax;
    kind.Pivot = node.pivot;
    kind.Position = node.position;
    kind.SizeDelta = node.sizeDelta;
    kind.Scale = node.scale;
    kind.Angle = node.angle;
    return node;
}

Node* Pool::Spawn(std::string_view what, Node* parent)
{
    Template* kind = Find(what);
    if (!kind || !parent)
    {
        if (kind)
            Log::Error("no parent for a " + kind->Name);
        else
            Log::ErrorOnce("no template " + std::string(what) + " in the pool " + name);
        return nullptr;
    }

    // An idle object is the top of a tree of its own, which the parent may be in: never below itself.
    const Node* top = parent;
    while (top->parent) top = top->parent;
    auto last = std::ranges::find_if(kind->Idle.rbegin(), kind->Idle.rend(), [=](Node* idle) { return idle != top; });
    Node* node = nullptr;
    if (last == kind->Idle.rend())
        node = &Make(*kind);
    else
    {
        node = *last;
        kind->Idle.erase(std::next(last).base());
    }

    node->idle = false;
    node->active = true;
    node->anchorMin = kind->AnchorMin;
    node->anchorMax = kind->AnchorMax;
    node->pivot = kind->Pivot;
    node->position = kind->Position;
    node->sizeDelta = kind->SizeDelta;
    node->scale = kind->Scale;
    node->angle = kind->Angle;
    if (node->life == Node::Life::Building)
        node->Join(parent);
    else
    {
        node->Attach(*parent);
        node->Show();
    }
    return node;
}

void Pool::Return(Node* node)
{
    if (!IsSpawned(node)) return;
    node->idle = true;
    node->SetActive(false);
    node->Detach();
    node->origin->Idle.push_back(node);
}

bool Pool::IsSpawned(const Node* node) const
{
    return node && node->origin && !node->idle && Find(node->origin->Name) == node->origin;
}

void Pool::Prepare(std::string_view what, int count)
{
    Template* kind = Find(what);
    if (!kind) return Log::Error("no template " + std::string(what) + " in the pool " + name);
    for (int i = 0; i < count; ++i)
    {
        Node& node = Make(*kind);
        node.idle = true;
        node.active = false;
        kind->Idle.push_back(&node);
    }
}

}
