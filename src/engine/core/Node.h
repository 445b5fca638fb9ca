#pragma once
#include "engine/core/Maths.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Engine
{
class Node;
struct Template;

enum class Turn : uint8_t
{
    First,
    Normal,
    Last
};

class Component : public Trackable
{
public:
    Node* const Object;
    static constexpr Turn FrameTurn = Turn::Normal;

    Component() : Object(std::exchange(site, nullptr)) {}
    Component(const Component&) = delete;
    virtual ~Component() = default;

    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnPause(bool) {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);

    RoutineHandle Run(Routine routine);
    void Run(RoutineHandle& slot, Routine routine); // stops what the slot holds; the slot is filled before the first step
    void StopRoutines();

private:
    friend class Node;
    friend class Stage;
    friend class Routines;
    friend class FrameList;
    friend class Visual;
    static inline Node* site = nullptr;
    bool enabled = true, told = false, created = false, started = false, frames = false, lateFrames = false;
    Turn turn = Turn::Normal;
    uint64_t lastFrame = 0, lastLate = 0;
    int routines = 0;
    uint8_t visual = 0; // what the draw step sees in it, see draw/Visual.h
};

// A copy of the children as they were, in room that is used again: the tree may change while somebody goes through it.
class NodeList
{
public:
    explicit NodeList(const std::vector<Node*>& from);
    NodeList(NodeList&& o) noexcept : list(std::exchange(o.list, nullptr)) {}
    ~NodeList();
    Node* const* begin() const { return list->data(); }
    Node* const* end() const { return list->data() + list->size(); }
    size_t size() const { return list->size(); }
    bool empty() const { return list->empty(); }
    Node* operator[](size_t i) const { return (*list)[i]; }
private:
    std::vector<Node*>* list;
};

class Node final : public Trackable
{
public:
    std::string Name;
    Node* Parent() const { return parent; }
    NodeList Children() const { return NodeList(children); }
    std::span<Node* const> RawChildren() const { return children; }
    Node& AddChild(std::string name);
    template<class F> Node& AddChild(std::string name, F build)
    {
        Node& n = Make(std::move(name));
        build(n);
        n.Join(this);
        return n;
    }
    void SetParent(Node* to, bool keepPlace = false);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void ToFront() { SetSiblingIndex(1 << 30); }
    void ToBack() { SetSiblingIndex(0); }
    Node* Find(std::string_view path) const;
    void Destroy();

    void SetActive(bool on);
    bool IsActive() const { return active; }
    bool IsShown() const { return shown; }

    template<class T, class... Args> T& Add(Args&&... args);
    template<class T> T* Get() const
    {
        for (auto& c : components)
            if (T* t = As<T>(c.get())) return t;
        return nullptr;
    }
    template<class T> T* GetAbove() const
    {
        for (const Node* n = this; n; n = n->parent)
            if (T* t = n->Get<T>()) return t;
        return nullptr;
    }
    template<class T> T* GetBelow() const
    {
        if (T* t = Get<T>()) return t;
        for (Node* c : children)
            if (T* t = c->GetBelow<T>()) return t;
        return nullptr;
    }
    template<class T> std::vector<T*> AllBelow() const
    {
        std::vector<T*> all;
        Collect(all);
        return all;
    }

    void SetAnchors(Vec2 min, Vec2 max)
    {
        anchorMin = min;
        anchorMax = max;
    }
    void SetPivot(Vec2 p) { pivot = p; }
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    Vec2 Pivot() const { return pivot; }
    Vec2 Position() const { return position; }
    void SetPosition(Vec2 p) { position = p; }
    Vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vec2 d) { sizeDelta = d; }
    Vec2 Size() const { return (parent ? parent->Size() * (anchorMax - anchorMin) : Vec2{}) + sizeDelta; }
    void SetSize(Vec2 s) { sizeDelta = sizeDelta + (s - Size()); }
    void Stretch()
    {
        SetAnchors({0, 0}, {1, 1});
        position = sizeDelta = {};
    }
    Rect LocalRect() const
    {
        Vec2 s = Size();
        return {-pivot.X * s.X, -pivot.Y * s.Y, s.X, s.Y};
    }
    Vec2 Scale() const { return scale; }
    void SetScale(Vec2 s) { scale = s; }
    float Angle() const { return angle; }
    void SetAngle(float a) { angle = a; }

    Vec2 LocalPosition() const { return position + AnchorPoint(); }
    void SetLocalPosition(Vec2 p) { position = p - AnchorPoint(); }
    Vec2 WorldPosition() const { return parent ? parent->ToWorld(LocalPosition()) : LocalPosition(); }
    void SetWorldPosition(Vec2 p) { SetLocalPosition(parent ? parent->ToLocal(p) : p); }
    Vec2 ToWorld(Vec2 p) const
    {
        p = Turned(p * scale, angle) + LocalPosition();
        return parent ? parent->ToWorld(p) : p;
    }
    Vec2 ToLocal(Vec2 p) const
    {
        p = Turned((parent ? parent->ToLocal(p) : p) - LocalPosition(), -angle);
        return {scale.X ? p.X / scale.X : 0, scale.Y ? p.Y / scale.Y : 0};
    }

    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    uint32_t HiddenTimes() const { return hiddenTimes; }

private:
    friend class Stage;
    friend class Pool;
    friend class Component;
    friend class Pointers;
    enum class Life : uint8_t
    {
        Building,
        Creating,
        Alive,
        Dying
    };
    Node() = default;
    ~Node() = default;
    static Node& Make(std::string name);
    void Join(Node* to); // the end of building: OnCreate, then OnEnable
    void Wake();
    void Create();
    void Mark(Life l)
    {
        life = l;
        for (Node* c : children) c->Mark(l);
    }
    void Show(); // works out who is shown now and tells the components
    void Flip(bool above, std::vector<Component*>& changed);
    void Detach();
    Vec2 AnchorPoint() const // where the anchors put the pivot, from the parent's pivot
    {
        if (!parent) return {};
        Vec2 s = parent->Size(), a = anchorMin + (anchorMax - anchorMin) * pivot;
        return {(a.X - parent->pivot.X) * s.X, (a.Y - parent->pivot.Y) * s.Y};
    }
    template<class T> static T* As(Component* c)
    {
        if constexpr (std::same_as<T, Component>)
            return c;
        else
            return dynamic_cast<T*>(c);
    }
    template<class T> void Collect(std::vector<T*>& all) const
    {
        for (auto& c : components)
            if (T* t = As<T>(c.get())) all.push_back(t);
        for (Node* c : children) c->Collect(all);
    }
    void Adopt(Component* c);

    Node* parent = nullptr;
    std::vector<Node*> children;
    std::vector<std::unique_ptr<Component>> components;
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, position, sizeDelta, scale{1, 1};
    float angle = 0;
    bool active = true, shown = false;
    Life life = Life::Building;
    uint32_t hiddenTimes = 0;
    Template* origin = nullptr; // the pool's template it came from
    bool idle = false;
};

template<class T, class... Args> T& Node::Add(Args&&... args)
{
    static_assert(std::derived_from<T, Component>);
    struct Site
    {
        Site(Node* n) { Component::site = n; }
        ~Site() { Component::site = nullptr; }
    } site(this);
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    T* t = made.get();
    // Only who overrides a frame step is asked each frame.
    Component& c = *t; // a view may have fields of the same names
    c.frames = !requires { requires std::same_as<decltype(&T::OnFrame), void (Component::*)()>; } ||
               !requires { requires std::same_as<decltype(&T::OnStart), void (Component::*)()>; };
    c.lateFrames = !requires { requires std::same_as<decltype(&T::OnLateFrame), void (Component::*)()>; };
    c.turn = T::FrameTurn;
    components.push_back(std::move(made));
    Adopt(t);
    return *t;
}
}
