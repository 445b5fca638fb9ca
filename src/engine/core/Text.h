#pragma once

#include <compare>
#include <functional>
#include <ostream>
#include <string>
#include <string_view>

namespace Engine
{

// A string of a record. It may be absent, which is something else than empty.
class Text
{
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* value) : value(value ? value : ""), exists(value != nullptr) {}
    Text(std::string value) : value(std::move(value)), exists(true) {}
    explicit Text(std::string_view value) : value(value), exists(true) {}

    bool IsAbsent() const { return !exists; }
    bool IsEmpty() const { return value.empty(); } // also when absent

    // The characters; none when absent.
    const std::string& Value() const { return value; }
    std::string_view View() const { return value; }
    const char* CString() const { return value.c_str(); }
    operator std::string_view() const { return value; }

    // The text, or something else in place of an absent one.
    std::string Or(std::string_view other) const { return exists ? value : std::string(other); }

    friend bool operator==(const Text&, const Text&) = default;
    friend bool operator==(const Text& a, std::string_view b) { return a.exists && a.value == b; }
    friend bool operator==(const Text& a, const std::string& b) { return a.exists && a.value == b; }
    friend bool operator==(const Text& a, const char* b) { return b ? a.exists && a.value == b : !a.exists; }
    friend auto operator<=>(const Text& a, const Text& b) { return a.value <=> b.value; }
    friend std::ostream& operator<<(std::ostream& out, const Text& text) { return out << (text.exists ? text.value : "(absent)"); }

private:
    std::string value;
    bool exists = false;
};

}

template<> struct std::hash<Engine::Text>
{
    size_t operator()(const Engine::Text& text) const { return std::hash<std::string_view>()(text.View()); }
};
