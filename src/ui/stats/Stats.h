#pragma once

#include "engine/core/Pool.h"
#include "ui/stats/StatView.h"

#include <algorithm>
#include <vector>

namespace ThornwakeIsland
{

// The figures below one node, in the order in which they were added. They come from the pool "stats", from the template that
// each class names.
class Stats
{
public:
    explicit Stats(Engine::Node* container) : container(container) {}

    template<class T> T* Add(); // a new one, ready to be filled; those that hide in their Init stay so

    template<class T> T* Get() const;          // the last one of that class, or null
    template<class T> T* Get(int place) const; // null when there is none, or one of another class

    void Remove(StatView* view);
    void Remove(int place) { Remove(Get<StatView>(place)); }
    void Clear();
    int Count() const { return int(list.size()); }

private:
    Engine::Node* container;
    std::vector<StatView*> list;
};

template<class T> T* Stats::Add()
{
    T* view = Engine::Pool::Named("stats").Spawn<T>(T::Template, container);
    if (!view) return nullptr;
    list.push_back(view);
    view->Clear();
    view->Init();
    return view;
}

template<class T> T* Stats::Get() const
{
    for (auto view = list.rbegin(); view != list.rend(); ++view)
        if (T* found = dynamic_cast<T*>(*view)) return found;
    return nullptr;
}

template<class T> T* Stats::Get(int place) const
{
    return place >= 0 && place < Count() ? dynamic_cast<T*>(list[size_t(place)]) : nullptr;
}

}
