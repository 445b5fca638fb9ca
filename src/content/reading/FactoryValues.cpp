/*
 * Reads the small values that larger elements contain, and the version that a data document
 * states. The modifiers all go through CreateModifier, which reads the numbers and settles which
 * quantity a change refers to; skill and item modifiers then add the one field that only they
 * have. Results are returned by value, so nothing here outlives the call unless the caller keeps
 * it.
 */
#include "content/reading/ElementReader.h"
#include "content/reading/XmlReader.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"

namespace ThornwakeIsland::Data::Factory
{

namespace
{

// Reads a number, or else the name of what is to be taken from the modified amount, such as "percentMax".
void ReadChange(const pugi::xml_node& element, const char* attribute, float& change, Text& target)
{
    // max="5" gives the change 5 and leaves the target alone; max="percentMax" gives the change 0
    // and that word as the target.
    std::optional<float> number = Numbers::ReadFloat(element.attribute(attribute).value());
    change = number.value_or(0);
    if (!number) target = ReadText(element, attribute);
}

template<class M> M CreateModifier(const pugi::xml_node& element)
{
    M modifier;
    modifier.PercentCurrent = ReadFloat(element, "percentCurrent");
    modifier.PercentMax = ReadFloat(element, "percentMax");
    modifier.Min = ReadFloat(element, "min");
    ReadChange(element, "max", modifier.Max, modifier.TargetMax);
    ReadChange(element, "current", modifier.Current, modifier.TargetCurrent);
    // Percentages choose a target only if neither attribute has named one. With
    // percentCurrent="10" and percentMax="20" the second assignment wins, and TargetCurrent is
    // "percentMax".
    if (modifier.TargetMax.IsEmpty() && modifier.TargetCurrent.IsEmpty())
    {
        if (modifier.PercentCurrent != 0) modifier.TargetCurrent = "percentCurrent";
        if (modifier.PercentMax != 0) modifier.TargetCurrent = "percentMax";
    }
    return modifier;
}

}

Amount CreateAmount(const pugi::xml_node& element)
{
    Amount amount;
    ReadAmount(amount, element);
    return amount;
}

Duration CreateDuration(const pugi::xml_node& element)
{
    Duration duration;
    // Each unit is kept as it is written: 90 minutes stay 90 and aren't carried over into hours.
    duration.Days = ReadInt(element, "days");
    duration.Hours = ReadInt(element, "hours");
    duration.Minutes = ReadInt(element, "minutes");
    duration.Seconds = ReadInt(element, "seconds");
    return duration;
}

IconInfo CreateIconInfo(const pugi::xml_node& element)
{
    IconInfo info;
    auto take = [&](std::string_view name, const pugi::xml_node& child)
    {
        if (name == "icon") info.IconId = ReadText(child, "id");
        if (name == "groupIcon") info.GroupIconId = ReadText(child, "id");
        return false;
    };
    ForEachBelow(element, take);
    return info;
}

DurationModifier CreateDurationModifier(const pugi::xml_node& element)
{
    return CreateModifier<DurationModifier>(element);
}

EnergyModifier CreateEnergyModifier(const pugi::xml_node& element)
{
    return CreateModifier<EnergyModifier>(element);
}

ItemAmountModifier CreateItemAmountModifier(const pugi::xml_node& element)
{
    return CreateModifier<ItemAmountModifier>(element);
}

SkillModifier CreateSkillModifier(const pugi::xml_node& element)
{
    auto modifier = CreateModifier<SkillModifier>(element);
    modifier.Type = ReadEnum<SkillType>(element, "type");
    return modifier;
}

ItemModifier CreateItemModifier(const pugi::xml_node& element, std::string_view itemId)
{
    auto modifier = CreateModifier<ItemModifier>(element);
    // The caller's id goes before the attribute. Otherwise the view points into the element's
    // document, which lasts long enough for the lookup below.
    if (itemId.empty()) itemId = element.attribute("id").value();
    modifier.Item = itemId == ResourceId::RANDOM ? RandomResource() : Collection::GetObject<Item>(itemId);
    return modifier;
}

CookBookVersion GetVersion(std::string_view dataDocument)
{
    CookBookVersion version;
    XmlReader reader(dataDocument);
    // A <content> without attributes can't state a version, so the search goes on past it.
    auto saysIt = [](const pugi::xml_node& node) { return std::string_view(node.name()) == "content" && node.first_attribute(); };
    while (reader.Read() && !saysIt(reader.Node())) {}
    const pugi::xml_node& content = reader.Node();
    version.Version = ReadInt(content, "version");
    version.Revision = ReadInt(content, "revision");
    // An empty tag doesn't overwrite the one that a CookBookVersion starts with.
    if (Text tag = ReadText(content, "tag"); !tag.IsEmpty()) version.Tag = tag;
    return version;
}

}
