#include "engine/core/Node.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/draw/Screen.h"
#include "engine/layout/LayoutElement.h"

#include <algorithm>

namespace Engine
{

// ---- Tree ----

Node& Node::Make(std::string name)
{
    Node* node = new Node;
    node->Name = std::move(name);
    return *node;
}

Node& Node::AddChild(std::string name)
{
    Node& node = Make(std::move(name));
    node.life = life == Life::Dying ? Life::Alive : life; // what is put below the dying goes with them
    node.shown = shown;
    node.Attach(*this);
    return node;
}

void Node::SetParent(Node* to, bool keepPlace)
{
    if (life == Life::Dying) return;
    if (!to) return Log::Error(Name + " needs a parent");
    if (idle) return Log::Error(Name + " waits in its pool");
    for (Node* node = to; node; node = node->parent)
        if (node == this) return Log::Error(Name + " can't go below itself");

    Vec2 place = WorldPosition();
    Detach();
    Attach(*to);
    if (keepPlace) SetWorldPosition(place);
    if (life == Life::Building && to->life != Life::Building)
        Begin();
    else
        Show();
}

void Node::Attach(Node& to)
{
    parent = &to;
    to.children.push_back(this);
    Rearrange();
}

void Node::Detach()
{
    Rearrange();
    if (parent) std::erase(parent->children, this);
    if (root) Stage::Current()->RemoveRoot(*this);
    parent = nullptr;
}

void Node::Rearrange()
{
    if (parent && parent->arranges && !LayoutElement::IsIgnored(*this)) Stage::Current()->layout.Mark(*parent);
}

int Node::SiblingIndex() const
{
    return parent ? int(std::ranges::find(parent->children, this) - parent->children.begin()) : 0;
}

void Node::SetSiblingIndex(int index)
{
    if (!parent) return;
    auto& all = parent->children;
    auto from = std::ranges::find(all, this);
    auto to = all.begin() + std::clamp(index, 0, int(all.size()) - 1);
    if (from == to) return;
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    Rearrange();
}

Node* Node::Find(std::string_view path) const
{
    size_t cut = path.find('/');
    for (Node* child : children)
    {
        if (child->Name != path.substr(0, cut)) continue;
        if (cut == path.npos) return child;
        if (Node* found = child->Find(path.substr(cut + 1))) return found;
    }
    return nullptr;
}

void Node::Destroy()
{
    if (life != Life::Dying) Stage::Current()->Condemn(*this);
}

// ---- The beginning of life ----

void Node::Join(Node* to)
{
    Attach(*to);
    if (to->life != Life::Building) Begin(); // otherwise it begins with the tree around it
}

void Node::Begin()
{
    SetLife(Life::Creating);
    std::vector<Component*> changed; // nobody is told before all are created
    Flip(parent ? parent->shown : root, changed);
    Create();
    if (parent && parent->life == Life::Creating) return;
    SetLife(Life::Alive);
    for (Component* component : AllBelow<Component>()) Stage::Current()->Tell(*component);
}

void Node::SetLife(Life stage)
{
    life = stage;
    for (Node* child : children) child->SetLife(stage);
}

void Node::Create()
{
    for (size_t i = 0; i < components.size(); ++i)
        if (!components[i]->created) Create(*components[i]);
    for (Node* child : Children()) child->Create();
}

void Node::Create(Component& component)
{
    component.created = true;
    Stage::Current()->frames.Add(component);
    Log::Guard("creation of ", &component, [&] { component.OnCreate(); });
}

void Node::Welcome(Component& component)
{
    if (life == Life::Building || life == Life::Dying) return;
    Create(component);
    if (life == Life::Alive) Stage::Current()->Tell(component);
}

// ---- Activity ----

void Node::SetActive(bool on)
{
    if (active == on || life == Life::Dying) return;
    active = on;
    Rearrange();
    Show();
}

void Node::Show()
{
    if (life == Life::Building || life == Life::Dying) return;
    static auto& idle = *new std::vector<std::vector<Component*>>; // memory that is used again: this may run inside itself
    std::vector<Component*> changed;
    if (!idle.empty())
    {
        changed = std::move(idle.back());
        idle.pop_back();
    }
    Flip(parent ? parent->shown : root, changed);
    if (!shown && !changed.empty())
    {
        for (Component* component : changed) component->StopRoutines();
        Stage::Current()->pointers.Hidden();
    }
    for (Component* component : changed) Stage::Current()->Tell(*component);
    changed.clear();
    idle.push_back(std::move(changed));
}

void Node::Flip(bool above, std::vector<Component*>& changed)
{
    bool now = active && above;
    if (now == shown) return;
    shown = now;
    if (!now) ++hiddenTimes;
    for (auto& component : components) changed.push_back(component.get());
    for (Node* child : children) child->Flip(now, changed);
}

// ---- Rectangle ----

void Node::SetAnchors(Vec2 min, Vec2 max)
{
    if (anchorMin == min && anchorMax == max) return;
    anchorMin = min;
    anchorMax = max;
    Rearrange();
}

void Node::SetPivot(Vec2 to)
{
    pivot = to;
}

void Node::SetSizeDelta(Vec2 delta)
{
    if (sizeDelta == delta) return;
    sizeDelta = delta;
    Rearrange();
}

Vec2 Node::AnchorDistance() const
{
    if (anchorMin == anchorMax) return {};
    Vec2 around = parent ? parent->Size() : root ? Screen::DesignSize() : Vec2{};
    return around * (anchorMax - anchorMin);
}

Vec2 Node::Size() const
{
    return AnchorDistance() + sizeDelta;
}

void Node::SetSize(Vec2 size)
{
    SetSizeDelta(size - AnchorDistance());
}

void Node::Stretch()
{
    SetAnchors({0, 0}, {1, 1});
    SetSizeDelta({});
    position = {};
}

Rect Node::LocalRect() const
{
    Vec2 size = Size();
    return {-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y};
}

// ---- Spaces ----

Vec2 Node::AnchorPoint() const
{
    if (!parent) return {};
    return (anchorMin + (anchorMax - anchorMin) * pivot - parent->pivot) * parent->Size();
}

Vec2 Node::WorldPosition() const
{
    return parent ? parent->ToWorld(LocalPosition()) : LocalPosition();
}

void Node::SetWorldPosition(Vec2 place)
{
    SetLocalPosition(parent ? parent->ToLocal(place) : place);
}

Vec2 Node::ToWorld(Vec2 local) const
{
    Vec2 place = Turned(local * scale, angle) + LocalPosition();
    return parent ? parent->ToWorld(place) : place;
}

Vec2 Node::ToLocal(Vec2 world) const
{
    Vec2 place = Turned((parent ? parent->ToLocal(world) : world) - LocalPosition(), -angle);
    return {scale.X != 0 ? place.X / scale.X : 0, scale.Y != 0 ? place.Y / scale.Y : 0};
}

Rect Node::BoundsIn(const Node& space) const
{
    Vec2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
    auto include = [&](auto& include, const Node& node) -> void
    {
        Rect rect = node.LocalRect();
        for (Vec2 corner : {rect.Min(), rect.Max(), Vec2{rect.X, rect.Max().Y}, Vec2{rect.Max().X, rect.Y}})
        {
            Vec2 place = space.ToLocal(node.ToWorld(corner));
            min = {std::min(min.X, place.X), std::min(min.Y, place.Y)};
            max = {std::max(max.X, place.X), std::max(max.Y, place.Y)};
        }
        for (const Node* child : node.children)
            if (child->active) include(include, *child);
    };
    include(include, *this);
    return Rect::Between(min, max);
}

}
