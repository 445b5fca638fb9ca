#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <utility>

namespace Engine
{

// Base of everything that others may outlive: nodes and components, and managers or models that listen to events.
// An object has exactly one Trackable in it: interfaces don't derive from it.
class Trackable
{
public:
    Trackable() = default;
    Trackable(const Trackable&) {} // references to the original don't lead to its copy
    Trackable& operator=(const Trackable&) { return *this; }
    virtual ~Trackable() { Forget(); }

protected:
    // Empties all references to this object.
    void Forget();

private:
    template<class T> friend class Ref;
    friend class Stage;

    // Shared by an object and its references. It stays until the last of them has gone.
    struct Anchor
    {
        Trackable* Target;
        uint32_t Holders;
    };
    Anchor* Hold() const;
    static void Drop(Anchor* anchor);

    mutable Anchor* anchor = nullptr;
};

// A pointer that empties itself when its target is destroyed. Copying is cheap. References compare by identity and are
// usable as keys, also after their target has gone.
template<class T> class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : pointer(target), anchor(target ? static_cast<const Trackable*>(target)->Hold() : nullptr) {}
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : pointer(other.pointer), anchor(other.anchor)
    {
        if (anchor) ++anchor->Holders;
    }
    Ref(Ref&& other) noexcept : pointer(std::exchange(other.pointer, nullptr)), anchor(std::exchange(other.anchor, nullptr)) {}
    template<class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get())
    {
    }
    Ref& operator=(Ref other) noexcept
    {
        std::swap(pointer, other.pointer);
        std::swap(anchor, other.anchor);
        return *this;
    }
    ~Ref() { Trackable::Drop(anchor); }

    // Null once the target is destroyed.
    T* Get() const { return anchor && anchor->Target ? pointer : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

    // Whether it ever had a target: tells "gone" from "none".
    bool WasSet() const { return anchor != nullptr; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.anchor == b.anchor; }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }
    size_t Hash() const { return std::hash<const void*>()(anchor); }

private:
    T* pointer = nullptr;
    Trackable::Anchor* anchor = nullptr;
};

inline void Trackable::Forget()
{
    if (!anchor) return;
    anchor->Target = nullptr;
    Drop(std::exchange(anchor, nullptr));
}

inline Trackable::Anchor* Trackable::Hold() const
{
    if (!anchor) anchor = new Anchor{const_cast<Trackable*>(this), 1};
    ++anchor->Holders;
    return anchor;
}

inline void Trackable::Drop(Anchor* anchor)
{
    if (anchor && --anchor->Holders == 0) delete anchor;
}

}

template<class T> struct std::hash<Engine::Ref<T>>
{
    size_t operator()(const Engine::Ref<T>& ref) const { return ref.Hash(); }
};
