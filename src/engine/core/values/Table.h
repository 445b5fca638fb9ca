#pragma once

#include "engine/core/values/Text.h"

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <type_traits>
#include <vector>

namespace Engine
{

// A table of a record: keys to values, in the order of insertion. It may be absent, which is something else than empty.
// Record pointers as keys are told apart by identity. Text keys are found by any kind of string, without a copy.
template<class K, class V> class Table
{
public:
    struct Entry
    {
        K Key;
        V Value;
        friend bool operator==(const Entry&, const Entry&) = default;
    };

    Table() = default;
    Table(std::nullptr_t) {}
    Table(std::initializer_list<Entry> entries) : exists(true)
    {
        for (const Entry& entry : entries) Add(entry.Key, entry.Value);
    }
    static Table Empty() { return Table(std::initializer_list<Entry>()); }

    bool IsAbsent() const { return !exists; }
    bool IsEmpty() const { return entries.empty(); } // also when absent
    int Count() const { return int(entries.size()); }

    // The value of a key, or null. It stays where it is until something is added or removed.
    template<class Q> V* Find(const Q& key)
    {
        int place = PlaceOf(key);
        return place < 0 ? nullptr : &entries[size_t(place)].Value;
    }
    template<class Q> const V* Find(const Q& key) const { return const_cast<Table*>(this)->Find(key); }
    template<class Q> bool Contains(const Q& key) const { return PlaceOf(key) >= 0; }

    // The value of a key, or what a missing one counts as.
    template<class Q> V Get(const Q& key, V missing = V()) const
    {
        const V* found = Find(key);
        return found ? *found : missing;
    }

    // Answers false, and changes nothing, when the key is there already.
    bool Add(K key, V value)
    {
        exists = true;
        if (Contains(key)) return false;
        Append(std::move(key), std::move(value));
        return true;
    }

    // Replaces the value of a key in its place, or adds it at the end.
    void Set(K key, V value)
    {
        exists = true;
        if (V* found = Find(key))
            *found = std::move(value);
        else
            Append(std::move(key), std::move(value));
    }

    // Answers whether the key was there. The others keep their order.
    template<class Q> bool Remove(const Q& key)
    {
        int place = PlaceOf(key);
        if (place < 0) return false;
        entries.erase(entries.begin() + place);
        Reindex();
        return true;
    }

    // Takes out every entry that fits and answers how many there were.
    template<class Test> int RemoveIf(Test test)
    {
        int removed = int(std::erase_if(entries, test));
        if (removed) Reindex();
        return removed;
    }

    // Empties it; it exists afterwards. Assign nullptr to make it absent.
    void Clear()
    {
        exists = true;
        entries.clear();
        index.clear();
    }

    // Copies, for loops that remove.
    std::vector<K> Keys() const
    {
        std::vector<K> keys;
        keys.reserve(entries.size());
        for (const Entry& entry : entries) keys.push_back(entry.Key);
        return keys;
    }
    std::vector<V> Values() const
    {
        std::vector<V> values;
        values.reserve(entries.size());
        for (const Entry& entry : entries) values.push_back(entry.Value);
        return values;
    }

    Entry& At(int place) { return entries[size_t(place)]; }
    const Entry& At(int place) const { return entries[size_t(place)]; }
    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

    friend bool operator==(const Table& a, const Table& b) { return a.exists == b.exists && a.entries == b.entries; }

private:
    static constexpr size_t Small = 8; // up to here the entries themselves are searched

    template<class Q> static size_t Hash(const Q& key)
    {
        size_t hash;
        if constexpr (std::same_as<Q, Text>)
            hash = std::hash<std::string_view>()(key.View());
        else if constexpr (std::convertible_to<const Q&, std::string_view>)
            hash = std::hash<std::string_view>()(key);
        else if constexpr (std::is_enum_v<Q>)
            hash = std::hash<int64_t>()(int64_t(key));
        else if constexpr (std::is_pointer_v<Q>)
            hash = size_t(reinterpret_cast<uintptr_t>(static_cast<const void*>(key))) >> 4;
        else
            hash = std::hash<Q>()(key);
        return hash * 0x9E3779B97F4A7C15ull;
    }

    template<class Q> int PlaceOf(const Q& key) const
    {
        if (index.empty())
        {
            for (size_t i = 0; i < entries.size(); ++i)
                if (entries[i].Key == key) return int(i);
            return -1;
        }
        for (size_t slot = Hash(key) >> shift;; slot = (slot + 1) & (index.size() - 1))
        {
            int place = index[slot];
            if (place < 0 || entries[size_t(place)].Key == key) return place;
        }
    }

    void Append(K key, V value)
    {
        entries.push_back({std::move(key), std::move(value)});
        if (index.empty() ? entries.size() > Small : entries.size() * 2 > index.size())
            Reindex();
        else if (!index.empty())
            Put(int(entries.size()) - 1);
    }

    void Reindex()
    {
        if (entries.size() <= Small)
        {
            index.clear();
            return;
        }
        size_t room = 32;
        shift = 64 - 5;
        while (room < entries.size() * 3)
        {
            room *= 2;
            --shift;
        }
        index.assign(room, -1);
        for (size_t i = 0; i < entries.size(); ++i) Put(int(i));
    }

    void Put(int place)
    {
        size_t slot = Hash(entries[size_t(place)].Key) >> shift;
        while (index[slot] >= 0) slot = (slot + 1) & (index.size() - 1);
        index[slot] = place;
    }

    std::vector<Entry> entries;
    std::vector<int> index; // places of the entries by hash; a power of two, at most half full; none in small tables
    int shift = 0;
    bool exists = false;
};

}
