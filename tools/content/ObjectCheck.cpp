#include "tools/content/Content.h"
#include "tools/content/Vocabulary.h"

#include <algorithm>
#include <limits>
#include <map>
#include <set>

namespace ThornwakeIsland::Tools
{

namespace
{

// One of several things lies at a place, each with its chance; what is left is the chance to find none.
void CheckFinds(const Content& content, const pugi::xml_node& finds)
{
    float sum = 0;
    for (pugi::xml_node find : finds.children("itemAmount"))
    {
        float chance = find.attribute("chance").as_float();
        if (chance <= 0) content.Blame(find, "a chance of 0 would be read back as 1; leave the line out");
        sum += chance;
    }
    if (sum > 1.0001f) content.Blame(finds, "the chances add up to more than 1");
}

// A bonus raises the level, which counts no higher than its maximum.
void CheckRoomToGrow(const Content& content, const pugi::xml_node& person)
{
    if (!person.child("vanilla")) return;
    for (const pugi::xpath_node& skill : person.select_nodes(".//skill"))
        if (float max = skill.node().attribute("max").as_float(); skill.node().attribute("current").as_float() * 2 > max)
            content.Blame(skill.node(), "no room to grow: start at a third of the maximum");
}

// The most that a player can ever own of each item: what it begins with, or what a <cap> makes of that later.
std::map<std::string, float> FindRoom(const Content& content)
{
    constexpr float NoEnd = std::numeric_limits<float>::max();
    std::map<std::string, float> room;
    for (const auto& [id, object] : content.Objects)
        if (IsOfKind(object.name(), "item")) room[id] = object.child("amount").attribute("max").as_float(NoEnd);
    for (const pugi::xml_document* document : {&content.Data, &content.Stories})
        for (const pugi::xpath_node& found : document->select_nodes("//cap"))
        {
            pugi::xml_node cap = found.node();
            float max = cap.attribute("percentMax") ? NoEnd : cap.attribute("max").as_float();
            for (auto& [id, most] : room)
            {
                bool isPicked = id == cap.attribute("id").value();
                for (pugi::xml_node pick : cap.children())
                    isPicked |= id == pick.attribute("id").value() || IsOfKind(content.Objects.at(id).name(), pick.attribute("id").value());
                if (isPicked) most = std::max(most, max);
            }
        }
    return room;
}

void CheckPrice(const Content& content, const pugi::xml_node& cost, const std::map<std::string, float>& room)
{
    std::set<std::string> paid;
    for (pugi::xml_node line : cost.children())
    {
        std::string item = line.attribute("id").value();
        if (!item.empty() && !paid.insert(item).second) content.Blame(line, "two lines of one price ask for " + item);
        bool takes = std::string_view(line.name()) == "itemModifier";
        float current = line.attribute(line.attribute("current") ? "current" : "percentMax").as_float();
        float asked = takes ? -current : line.attribute("max").as_float();
        if (auto most = room.find(item); most != room.end() && asked > most->second)
            content.Blame(line, "nobody can ever own more than " + std::to_string(int(most->second)));
        if (takes && current >= 0) content.Blame(line, "a price is taken away: write it with a minus");
        if (takes && cost.attribute("value") && item == cost.attribute("id").value() && cost.attribute("value").as_float() != -current)
            content.Blame(cost, "value is not what <itemModifier> takes");
        if (item == "resource_essence" && std::string_view(cost.parent().name()) == "build")
            content.Blame(line, "a building must not cost essence, which newer content exchanges");
    }
}

// Only buildings, workshops and people have a next form, which is of their kind.
void CheckUpgrades(const Content& content)
{
    for (const pugi::xml_document* document : {&content.Data, &content.Stories})
        for (const pugi::xpath_node& upgrade : document->select_nodes("//upgrade"))
        {
            auto are = [&](const char* kind)
            {
                return IsOfKind(content.Objects.at(upgrade.node().attribute("from").value()).name(), kind) &&
                       IsOfKind(content.Objects.at(upgrade.node().attribute("to").value()).name(), kind);
            };
            if (!are("build") && !are("labor") && !are("person"))
                content.Blame(upgrade.node(), "does nothing: only a building, a workshop or a person becomes another one");
        }
}

// A hat is put on once. Who is replaced by another form and comes back has lost it.
void CheckHats(const Content& content)
{
    std::set<std::pair<std::string, std::string>> upgrades;
    for (const pugi::xml_document* document : {&content.Data, &content.Stories})
        for (const pugi::xpath_node& upgrade : document->select_nodes("//upgrade"))
            upgrades.insert({upgrade.node().attribute("from").value(), upgrade.node().attribute("to").value()});
    for (const auto& [from, to] : upgrades)
        if (auto person = content.Objects.find(from); person != content.Objects.end() && upgrades.contains({to, from}))
            if (pugi::xml_node equipment = person->second.child("equipment"); equipment.attribute("useHat").as_bool())
                content.Blame(equipment, "must not wear a hat, which is lost when " + to + " takes over");
}

bool IsPart(const Content& content, const pugi::xml_node& named)
{
    auto object = content.Objects.find(named.attribute("id").value());
    return object != content.Objects.end() && IsOfKind(object->second.name(), "part");
}

// What is missing is bought for gems, at the price of the shop item that names it.
void CheckParts(const Content& content)
{
    std::set<std::string> sold;
    for (const auto& [id, item] : content.ShopItems)
    {
        pugi::xml_node gain = item.child("gain");
        if (gain.attribute("id") && !gain.attribute("value")) content.Blame(gain, "an id needs a value beside it");
        sold.insert(gain.attribute("id").value());
        for (pugi::xml_node line : item.child("cost").children("itemModifier"))
            if (IsPart(content, gain) && IsPart(content, line))
                content.Blame(line, "a part must not cost parts: whoever lacks those would get it for nothing");
    }
    std::set<std::string> blamed;
    for (const pugi::xpath_node& found : content.Data.select_nodes("//search/parts/itemAmount"))
        if (std::string id = found.node().attribute("id").value(); !sold.contains(id) && blamed.insert(id).second)
            content.Blame(found.node(), "the shop doesn't sell " + id + ", so there is no price for it");
}

}

void CheckObjects(const Content& content)
{
    pugi::xml_node root = content.Data.first_child();
    if (root.attribute("version").as_int() < 40 || root.attribute("revision").as_int() < 1)
        content.Blame(root, "content begins with version 40, revision 1");

    for (const pugi::xpath_node& finds : root.select_nodes("//search/parts")) CheckFinds(content, finds.node());
    const std::map<std::string, float> room = FindRoom(content);
    for (const pugi::xml_document* document : {&content.Data, &content.Stories})
        for (const pugi::xpath_node& cost : document->select_nodes("//cost | //build/parts")) CheckPrice(content, cost.node(), room);
    for (const auto& [id, object] : content.Objects)
    {
        if (std::string_view(object.name()) == "person" && !id.ends_with("_rehab")) CheckRoomToGrow(content, object);
        bool producesNothing = std::string_view(object.name()) == "labor" && (!object.child("itemModifier") || !object.child("factor"));
        if (producesNothing && std::string_view(object.attribute("type").as_string("Resource")) == "Resource")
            content.Blame(object, "needs an <itemModifier> and a <factor> to produce anything");
    }
    CheckUpgrades(content);
    CheckHats(content);
    CheckParts(content);
}

}
