#pragma once

#include <cstdlib>
#include <utility>
#include <vector>

namespace ThornwakeIsland
{

// Gives out the greatest item first. Items are pointers to something with a `HeapIndex`, their place here, and `CompareTo`,
// which is above 0 for the greater one. So one that has changed finds its new place at once. Holds as many as it was made for.
template<class T> class Heap
{
public:
    explicit Heap(int maxHeapSize) { items.reserve(size_t(maxHeapSize)); }

    int Count() const { return int(items.size()); }
    bool Contains(const T* item) const { return item->HeapIndex < Count() && items[size_t(item->HeapIndex)] == item; }

    void Add(T* item)
    {
        item->HeapIndex = Count();
        items.push_back(item);
        SortUp(item);
    }

    T* RemoveFirst()
    {
        T* first = items.front();
        Swap(first, items.back());
        items.pop_back();
        if (!items.empty()) SortDown(items.front());
        return first;
    }

    void UpdateItem(T* item)
    {
        SortUp(item);
        SortDown(item);
    }

private:
    void SortUp(T* item)
    {
        while (item->HeapIndex > 0)
        {
            T* parent = items[size_t(item->HeapIndex - 1) / 2];
            if (item->CompareTo(parent) <= 0) return;
            Swap(item, parent);
        }
    }

    void SortDown(T* item)
    {
        for (size_t child; (child = size_t(item->HeapIndex) * 2 + 1) < items.size();)
        {
            if (child + 1 < items.size() && items[child]->CompareTo(items[child + 1]) < 0) ++child;
            if (item->CompareTo(items[child]) >= 0) return;
            Swap(item, items[child]);
        }
    }

    void Swap(T* a, T* b)
    {
        std::swap(items[size_t(a->HeapIndex)], items[size_t(b->HeapIndex)]);
        std::swap(a->HeapIndex, b->HeapIndex);
    }

    std::vector<T*> items;
};

}
