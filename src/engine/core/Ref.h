#pragma once
#include <cstdint>
#include <functional>
#include <utility>

namespace Engine
{
class Trackable
{
public:
    Trackable() = default;
    Trackable(const Trackable&) {} // a copy is somebody else
    Trackable& operator=(const Trackable&) { return *this; }
    virtual ~Trackable() { Forget(); }

    struct Anchor
    {
        Trackable* Target;
        uint32_t Refs;
    };
    Anchor* Hold() const
    {
        if (!anchor) anchor = new Anchor{const_cast<Trackable*>(this), 1};
        ++anchor->Refs;
        return anchor;
    }
    static void Drop(Anchor* a)
    {
        if (a && --a->Refs == 0) delete a;
    }

protected:
    void Forget()
    {
        if (anchor)
        {
            anchor->Target = nullptr;
            Drop(std::exchange(anchor, nullptr));
        }
    }

private:
    friend class Node;
    friend class Stage;
    mutable Anchor* anchor = nullptr;
};

template<class T> class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* t) : pointer(t), anchor(t ? t->Hold() : nullptr) {}
    Ref(T& t) : Ref(&t) {}
    Ref(const Ref& o) : pointer(o.pointer), anchor(o.anchor)
    {
        if (anchor) ++anchor->Refs;
    }
    Ref(Ref&& o) noexcept : pointer(std::exchange(o.pointer, nullptr)), anchor(std::exchange(o.anchor, nullptr)) {}
    template<class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& o) : Ref(o.Get())
    {
    }
    Ref& operator=(Ref o) noexcept
    {
        std::swap(pointer, o.pointer);
        std::swap(anchor, o.anchor);
        return *this;
    }
    ~Ref() { Trackable::Drop(anchor); }

    T* Get() const { return anchor && anchor->Target ? pointer : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get(); }
    friend bool operator==(const Ref& a, const Ref& b) { return a.anchor == b.anchor; }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }
    size_t Hash() const { return std::hash<const void*>()(anchor); }
    bool WasSet() const { return anchor; }

private:
    T* pointer = nullptr;
    Trackable::Anchor* anchor = nullptr;
};
}
template<class T> struct std::hash<Engine::Ref<T>>
{
    size_t operator()(const Engine::Ref<T>& r) const { return r.Hash(); }
};
