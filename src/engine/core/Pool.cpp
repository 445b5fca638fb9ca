#include "engine/core/Pool.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/Tween.h"
namespace Engine
{
std::vector<std::unique_ptr<Pool>>& AllPools()
{
    static std::vector<std::unique_ptr<Pool>> all;
    return all;
}
Pool& Pool::Named(std::string_view name)
{
    for (auto& p : AllPools())
        if (p->name == name) return *p;
    AllPools().push_back(std::make_unique<Pool>());
    AllPools().back()->name = name;
    return *AllPools().back();
}
Template* Pool::Find(std::string_view n)
{
    for (auto& t : templates)
        if (t->Name == n) return t.get();
    return nullptr;
}
void Pool::Register(std::string n, void (*build)(Node&))
{
    if (Template* t = Find(n))
    {
        t->Build = build;
        return;
    }
    templates.push_back(std::make_unique<Template>());
    templates.back()->Name = std::move(n);
    templates.back()->Build = build;
}
Node* Pool::Make(Template& t)
{
    Node& n = Node::Make(t.Name);
    t.Build(n);
    n.origin = &t;
    n.active = false;
    t.AnchorMin = n.anchorMin;
    t.AnchorMax = n.anchorMax;
    t.Pivot = n.pivot;
    t.Position = n.position;
    t.SizeDelta = n.sizeDelta;
    t.Scale = n.scale;
    t.Angle = n.angle;
    return &n;
}
Node* Pool::Spawn(std::string_view what, Node* parent)
{
    Template* t = Find(what);
    if (!t || !parent)
    {
        Log::Error(t ? "no parent for " + t->Name : "no template " + std::string(what) + " in " + name);
        return nullptr;
    }
    Node* n;
    const Node* top = parent;
    while (top->parent) top = top->parent;
    auto last = std::ranges::find_if(t->Idle.rbegin(), t->Idle.rend(), [&](Node* i) { return i != top; }); // never below itself
    if (last == t->Idle.rend())
        n = Make(*t);
    else
    {
        n = *last;
        t->Idle.erase(std::next(last).base());
    }
    n->idle = false;
    n->anchorMin = t->AnchorMin;
    n->anchorMax = t->AnchorMax;
    n->pivot = t->Pivot;
    n->position = t->Position;
    n->sizeDelta = t->SizeDelta;
    n->scale = t->Scale;
    n->angle = t->Angle;
    n->active = true;
    if (n->life == Node::Life::Building)
        n->Join(parent);
    else
    {
        n->parent = parent;
        parent->children.push_back(n);
        n->Show();
    }
    return n;
}
void Pool::Return(Node* n)
{
    if (!n || n->idle || !n->origin || Find(n->origin->Name) != n->origin) return;
    n->idle = true;
    n->SetActive(false);
    n->Detach();
    n->origin->Idle.push_back(n);
}
bool Pool::IsSpawned(const Node* n) const
{
    return n && n->origin && !n->idle && const_cast<Pool*>(this)->Find(n->origin->Name) == n->origin;
}
void Pool::Prepare(std::string_view what, int count)
{
    if (Template* t = Find(what))
        for (int i = 0; i < count; ++i)
        {
            Node* n = Make(*t);
            n->idle = true;
            t->Idle.push_back(n);
        }
}
}
