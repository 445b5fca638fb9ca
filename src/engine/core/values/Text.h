#pragma once

#include <atomic>
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

namespace Engine
{

// A string of a record. It may be absent, which is something else than empty.
class Text
{
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* value) : value(value ? value : ""), number(value ? NewNumber() : 0) {}
    Text(std::string value) : value(std::move(value)), number(NewNumber()) {}
    explicit Text(std::string_view value) : value(value), number(NewNumber()) {}
    Text(const Text&) = default;
    Text(Text&& other) noexcept : value(std::move(other.value)), number(std::exchange(other.number, 0)) {}
    Text& operator=(const Text&) = default;
    Text& operator=(Text&& other) noexcept
    {
        value = std::move(other.value);
        number = std::exchange(other.number, 0);
        return *this;
    }

    bool IsAbsent() const { return !number; }
    bool IsEmpty() const { return value.empty(); } // also when absent

    // The characters; none when absent.
    const std::string& Value() const { return value; }
    std::string_view View() const { return value; }
    const char* CString() const { return value.c_str(); }
    operator std::string_view() const { return value; }

    // The text, or something else in place of an absent one.
    std::string Or(std::string_view other) const { return number ? value : std::string(other); }

    // Each text that is made has a number of its own, which its copies share; an absent one has 0. Who has read a long text
    // can tell by it that there is nothing new to read.
    uint64_t Number() const { return number; }

    friend bool operator==(const Text& a, const Text& b) { return a.number == b.number || (a.number && b.number && a.value == b.value); }
    friend bool operator==(const Text& a, std::string_view b) { return a.number && a.value == b; }
    friend bool operator==(const Text& a, const std::string& b) { return a.number && a.value == b; }
    friend bool operator==(const Text& a, const char* b) { return b ? a.number && a.value == b : !a.number; }
    friend auto operator<=>(const Text& a, const Text& b) { return a.value <=> b.value; }
    template<class Out> friend auto& operator<<(Out& out, const Text& text) { return out << (text.number ? text.value : "(absent)"); }

private:
    static uint64_t NewNumber() { return lastNumber.fetch_add(1, std::memory_order_relaxed) + 1; }
    static inline std::atomic<uint64_t> lastNumber = 0;

    std::string value;
    uint64_t number = 0;
};

// A key of a table that is looked up again and again: its hash is worked out once.
class Name
{
public:
    explicit Name(std::string_view value) : value(value), hash(std::hash<std::string_view>()(value)) {}

    const std::string& Value() const { return value; }
    size_t Hash() const { return hash; }
    friend bool operator==(const Text& a, const Name& b) { return a == b.value; }

private:
    std::string value;
    size_t hash;
};

}

template<> struct std::hash<Engine::Text>
{
    size_t operator()(const Engine::Text& text) const { return std::hash<std::string_view>()(text.View()); }
};
template<> struct std::hash<Engine::Name>
{
    size_t operator()(const Engine::Name& name) const { return name.Hash(); }
};
