#pragma once

#include "engine/core/Component.h"
#include "engine/core/Maths.h"
#include "engine/core/NodeList.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

struct Template;

// A place in the tree of everything that is seen: a rectangle with components on it. A parent owns its children, and
// moves, scales, turns and hides them with itself. Later siblings are drawn above earlier ones.
class Node final : public Trackable
{
public:
    std::string Name;

    // ---- Tree ----
    Node* Parent() const { return parent; }
    NodeList Children() const { return NodeList(children); }         // a copy: the tree may change while you go through it
    std::span<Node* const> LiveChildren() const { return children; } // for loops that change nothing
    Node& AddChild(std::string name);
    template<class Build>
    Node& AddChild(std::string name, Build build);        // in a living tree OnCreate runs after build(node) has filled the fields
    void SetParent(Node* parent, bool keepPlace = false); // to the last place there; true keeps the place on screen; never null
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // clamped
    void ToFront() { SetSiblingIndex(int(Siblings()) - 1); }
    void ToBack() { SetSiblingIndex(0); }
    Node* Find(std::string_view path) const; // "panel/title", or null
    void Destroy();                          // takes effect in this frame's destruction step

    // ---- Activity ----
    void SetActive(bool active);
    bool IsActive() const { return active; } // its own switch
    bool IsShown() const { return shown; }   // this node and all its parents

    // ---- Components ----
    template<class T, class... Args> T& Add(Args&&... args);
    template<class T> T* Get() const;                   // also finds T as a base class; null when there is none
    template<class T> T* GetAbove() const;              // on this node, then its parents
    template<class T> T* GetBelow() const;              // on this node, then depth first
    template<class T> std::vector<T*> AllBelow() const; // on inactive nodes too
    std::span<const std::unique_ptr<Component>> Components() const { return components; }

    // ---- Rectangle ----
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max); // as shares of the parent's rectangle
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 pivot);
    Vec2 Position() const { return position; } // of the pivot, relative to the anchors
    void SetPosition(Vec2 anchored) { position = anchored; }
    Vec2 SizeDelta() const { return sizeDelta; } // size minus the distance of the anchors
    void SetSizeDelta(Vec2 delta);
    Vec2 Size() const; // the real one
    void SetSize(Vec2 size);
    void Stretch();         // fills the parent
    Rect LocalRect() const; // around the pivot
    Vec2 Scale() const { return scale; }
    void SetScale(Vec2 factor) { scale = factor; }
    float Angle() const { return angle; } // degrees, counter-clockwise
    void SetAngle(float degrees) { angle = degrees; }

    // ---- Spaces ----
    Vec2 LocalPosition() const { return position + AnchorPoint(); } // of the pivot, relative to the parent's pivot
    void SetLocalPosition(Vec2 place) { position = place - AnchorPoint(); }
    Vec2 WorldPosition() const;
    void SetWorldPosition(Vec2 place);
    Vec2 ToWorld(Vec2 local) const;
    Vec2 ToLocal(Vec2 world) const;
    Rect BoundsIn(const Node& space) const; // around this node and its shown children, in that node's space

    // How often it was hidden: an equal number means shown without a break.
    uint32_t HiddenTimes() const { return hiddenTimes; }

private:
    friend class Stage;
    friend class Pool;
    friend class Scene;
    friend class Scenes;
    friend class LayoutStep;
    friend class Sight;

    enum class Life : uint8_t
    {
        Building, // nothing of it runs yet
        Creating,
        Alive,
        Dying
    };

    Node() = default;
    ~Node() = default;
    static Node& Make(std::string name);
    void Join(Node* parent); // the end of building: below a living parent its life begins
    void Begin();            // OnCreate for all, then OnEnable for those that are shown
    void Create();           // OnCreate for it and all below
    void Create(Component& component);
    void SetLife(Life stage);
    void Attach(Node& parent);
    void Detach();
    void Rearrange(); // a layout around it must know
    void Show();      // works out which nodes are shown now, and tells the components
    void Flip(bool above, std::vector<Component*>& changed);
    void Welcome(Component& component); // a new one; in a living tree its life begins
    size_t Siblings() const { return parent ? parent->children.size() : 1; }
    Vec2 AnchorDistance() const; // between the two anchors
    Vec2 AnchorPoint() const;    // where the anchors put the pivot, relative to the parent's pivot
    template<class T> static T* As(Component* component);
    template<class T> void Collect(std::vector<T*>& all) const;

    Node* parent = nullptr;
    std::vector<Node*> children;
    std::vector<std::unique_ptr<Component>> components;
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position, sizeDelta, scale{1, 1};
    float angle = 0;
    bool active = true;
    bool shown = false;
    Life life = Life::Building;
    bool root = false;     // of a stage
    bool idle = false;     // waits in a pool
    bool arranges = false; // has a layout on it
    bool marked = false;   // waits for the layout step
    uint32_t hiddenTimes = 0;
    Template* origin = nullptr; // the pool's template it was made from
};

template<class Build> Node& Node::AddChild(std::string name, Build build)
{
    Node& node = Make(std::move(name));
    build(node);
    node.Join(this);
    return node;
}

template<class T, class... Args> T& Node::Add(Args&&... args)
{
    static_assert(std::derived_from<T, Component>);
    struct Site
    {
        explicit Site(Node* node) { Component::site = node; }
        ~Site() { Component::site = nullptr; }
    } site(this);
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    T& result = *made;

    // A method that isn't overridden is still Component's own.
    Component& c = result; // a view may have fields of the same names
    c.wantsFrames = !requires { requires std::same_as<decltype(&T::OnFrame), void (Component::*)()>; } ||
                    !requires { requires std::same_as<decltype(&T::OnStart), void (Component::*)()>; };
    c.wantsLateFrames = !requires { requires std::same_as<decltype(&T::OnLateFrame), void (Component::*)()>; };
    c.wantsSize = !requires { requires std::same_as<decltype(&T::OnResize), void (Component::*)()>; };
    c.wantsRender = !requires { requires std::same_as<decltype(&T::OnAfterRender), void (Component::*)(Painter&)>; };
    c.turn = T::FrameTurn;
    components.push_back(std::move(made));
    Welcome(c);
    return result;
}

template<class T> T* Node::As(Component* component)
{
    if constexpr (std::same_as<T, Component>)
        return component;
    else
        return dynamic_cast<T*>(component);
}

template<class T> T* Node::Get() const
{
    for (auto& component : components)
        if (T* found = As<T>(component.get())) return found;
    return nullptr;
}

template<class T> T* Node::GetAbove() const
{
    for (const Node* node = this; node; node = node->parent)
        if (T* found = node->Get<T>()) return found;
    return nullptr;
}

template<class T> T* Node::GetBelow() const
{
    if (T* found = Get<T>()) return found;
    for (Node* child : children)
        if (T* found = child->GetBelow<T>()) return found;
    return nullptr;
}

template<class T> std::vector<T*> Node::AllBelow() const
{
    std::vector<T*> all;
    Collect(all);
    return all;
}

template<class T> void Node::Collect(std::vector<T*>& all) const
{
    for (auto& component : components)
        if (T* found = As<T>(component.get())) all.push_back(found);
    for (Node* child : children) child->Collect(all);
}

}
