#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Tools
{

// What the content documents may say: each element with its attributes and children. The same name can mean several
// things, such as a "cost" of a place and one of a story's answer; then each meaning is a kind of its own. What the words of
// rules may have is told by the features that bring them.
struct ElementRule
{
    struct Attribute
    {
        std::string Name;
        std::string Type;
        bool IsRequired;
    };
    struct Child
    {
        std::string Name;
        std::string Kind;
        bool IsRequired;
    };
    const Attribute* FindAttribute(const std::string& name) const;
    const Child* FindChild(const std::string& name) const;

    std::vector<Attribute> Attributes;
    std::vector<Child> Children;
    std::vector<std::string> Picks; // the kinds of objects that may be picked inside; all, when there are none
};

const ElementRule& RuleOf(const std::string& kind);

// Whether an element describes something of a kind: "build" is a build, and a place.
bool IsOfKind(std::string_view element, std::string_view kind);

// The names that an attribute of some type may have.
struct ValueNames
{
    std::vector<std::string> All;
    bool IgnoresCapitals = false;
};

// Null when the type is no list of names.
const ValueNames* NamesOf(const std::string& type);

}
