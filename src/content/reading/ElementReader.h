#pragma once

#include "content/reading/EnumNames.h"
#include "content/reading/Factory.h"

#include <pugixml.hpp>
#include <string>

// How elements are read, for those who make records out of them.
namespace ThornwakeIsland::Data::Factory
{

// Read attributes. One that is missing, or no number, has the value `missing`.

inline Text ReadText(const pugi::xml_node& element, const char* attribute)
{
    pugi::xml_attribute found = element.attribute(attribute);
    return found ? Text(found.value()) : Text();
}

inline float ReadFloat(const pugi::xml_node& element, const char* attribute, float missing = 0)
{
    return Numbers::ReadFloat(element.attribute(attribute).value()).value_or(missing);
}

inline int ReadInt(const pugi::xml_node& element, const char* attribute, int missing = 0)
{
    return Numbers::ReadInt(element.attribute(attribute).value()).value_or(missing);
}

// False for a text that is neither "true" nor "false"; the value for a missing one also when it is empty.
inline bool ReadBool(const pugi::xml_node& element, const char* attribute, bool missing)
{
    std::string_view value = element.attribute(attribute).value();
    return value.empty() ? missing : Data::IsSameName(value, "true");
}

// Reads the bounds and the value of an amount. When there is a value, the lower bound is 0, and the upper one at least that value.
inline void ReadAmount(Amount& amount, const pugi::xml_node& element, bool liftsMax = true)
{
    std::optional<float> current = Numbers::ReadFloat(element.attribute("current").value());
    amount.Min = current ? 0 : ReadFloat(element, "min");
    amount.Max = ReadFloat(element, "max");
    if (current && liftsMax) amount.Max = std::max(amount.Max, *current);
    amount.Max = std::min(amount.Max, 2147483648.f);
    amount.RawCurrent = current.value_or(0);
}

// Throws a ContentError that says what an attribute isn't, and of which object.
[[noreturn]] inline void Refuse(const pugi::xml_node& element, const char* attribute, std::string_view what)
{
    std::string owner;
    for (pugi::xml_node node = element; node && owner.empty(); node = node.parent()) owner = node.attribute("id").value();
    throw ContentError("<" + std::string(element.name()) + "> of " + owner + ": " + attribute + "=\"" +
                       element.attribute(attribute).value() + "\" is " + std::string(what));
}

// For attributes that must be there and have a meaning; else they throw a ContentError.

template<class E> E ReadEnum(const pugi::xml_node& element, const char* attribute)
{
    if (std::optional<E> member = Data::ReadEnum<E>(element.attribute(attribute).value())) return *member;
    Refuse(element, attribute, "none of " + std::string(EnumNames<E>));
}

inline int ReadWhole(const pugi::xml_node& element, const char* attribute)
{
    if (std::optional<int> number = Numbers::ReadInt(element.attribute(attribute).value())) return *number;
    Refuse(element, attribute, "no whole number");
}

// Calls `read` for every element below this one, in the order of the document. When it answers true, the element's children are left out.
template<class F> void ForEachBelow(const pugi::xml_node& element, F read)
{
    for (pugi::xml_node child : element.children())
        if (!read(std::string_view(child.name()), child)) ForEachBelow(child, read);
}

}
