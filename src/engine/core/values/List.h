#pragma once

#include <algorithm>
#include <initializer_list>
#include <vector>

namespace Engine
{

// A list of a record. It may be absent, which is something else than empty: adding makes it exist, a loop over an
// absent one does nothing. Copied by value; a list of pointers copies the pointers.
template<class T> class List
{
public:
    List() = default;
    List(std::nullptr_t) {}
    List(std::initializer_list<T> items) : items(items), exists(true) {}
    explicit List(std::vector<T> items) : items(std::move(items)), exists(true) {}
    static List Empty() { return List(std::vector<T>()); }

    bool IsAbsent() const { return !exists; }
    bool IsEmpty() const { return items.empty(); } // also when absent
    int Count() const { return int(items.size()); }

    T& operator[](int index) { return items[size_t(index)]; }
    const T& operator[](int index) const { return items[size_t(index)]; }
    T& First() { return items.front(); }
    const T& First() const { return items.front(); }
    T& Last() { return items.back(); }
    const T& Last() const { return items.back(); }

    T& Add(T item)
    {
        exists = true;
        return items.emplace_back(std::move(item));
    }

    void Insert(int index, T item)
    {
        exists = true;
        items.insert(items.begin() + index, std::move(item));
    }

    // Takes out the first equal item. Answers whether there was one.
    bool Remove(const T& item)
    {
        auto found = std::find(items.begin(), items.end(), item);
        if (found == items.end()) return false;
        items.erase(found);
        return true;
    }

    template<class Test> int RemoveIf(Test test) { return int(std::erase_if(items, test)); }

    // Empties it; it exists afterwards. Assign nullptr to make it absent.
    void Clear()
    {
        exists = true;
        items.clear();
    }

    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    // The place of the first equal item, or -1.
    int IndexOf(const T& item) const
    {
        auto found = std::find(items.begin(), items.end(), item);
        return found == items.end() ? -1 : int(found - items.begin());
    }

    std::vector<T>& Items() { return items; }
    const std::vector<T>& Items() const { return items; }

    auto begin() { return items.begin(); }
    auto end() { return items.end(); }
    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }

    friend bool operator==(const List&, const List&) = default;

private:
    std::vector<T> items;
    bool exists = false;
};

}
