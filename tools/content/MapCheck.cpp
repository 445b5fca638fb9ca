#include "tools/content/Content.h"

#include <cmath>
#include <set>

namespace ThornwakeIsland::Tools
{

namespace
{

float Distance(const pugi::xml_node& a, const pugi::xml_node& b)
{
    return std::hypot(a.attribute("x").as_float() - b.attribute("x").as_float(), a.attribute("y").as_float() - b.attribute("y").as_float());
}

// Friends' islands and hunts take free spots beside a place; a hunt looks until it finds one.
void CheckIsland(const Content& content)
{
    constexpr float Near = 100;
    constexpr int FreeSpots = 3;
    std::set<std::string> onMap;
    pugi::xpath_node_set free = content.Map.select_nodes("//objectgroup[@name='dynamicSlots']/object");
    for (const pugi::xpath_node& found : content.Map.select_nodes("//objectgroup[@name='fixedSlots']/object"))
    {
        pugi::xml_node spot = found.node();
        std::string id = spot.attribute("name").value();
        auto place = content.Objects.find(id);
        if (place == content.Objects.end() || std::string_view(place->second.name()) != "explore")
            content.Blame(spot, "\"" + id + "\" is no place to explore");
        if (!onMap.insert(id).second) content.Blame(spot, id + " is on the map twice");
        int near = 0;
        for (const pugi::xpath_node& other : free) near += Distance(spot, other.node()) < Near;
        if (near < FreeSpots) content.Blame(spot, id + " needs three free spots (dynamicSlots) nearer than 100");
    }
    for (const auto& [id, object] : content.Objects)
        if (std::string_view(object.name()) == "explore" && !onMap.contains(id)) content.Blame(object, "has no spot on the map");
}

void CheckCamp(const Content& content)
{
    constexpr float Width = 320, Height = 416;
    std::set<std::string> inCamp;
    for (pugi::xml_node plot : content.Camp.first_child().children("object"))
    {
        std::string id = plot.attribute("name").value();
        auto building = content.Objects.find(id);
        if (building != content.Objects.end() && std::string_view(building->second.name()) != "build")
            content.Blame(plot, id + " is no building");
        if (!inCamp.insert(id).second) content.Blame(plot, id + " stands in the camp twice");
        float x = plot.attribute("x").as_float(), y = plot.attribute("y").as_float();
        if (x < 0 || y < 0 || x + plot.attribute("width").as_float() > Width || y + plot.attribute("height").as_float() > Height)
            content.Blame(plot, "lies outside the camp, which is 320 by 416");
    }
    for (const auto& [id, object] : content.Objects)
        if (object.child("tier").attribute("visible").as_bool() && !inCamp.contains(id))
            content.Blame(object, "is visible, but has no plot in the camp");
}

}

void CheckMap(const Content& content)
{
    CheckIsland(content);
    CheckCamp(content);
}

}
