#include "tools/content/Content.h"

#include "rules/installation/Upgrade.h"

namespace ThornwakeIsland::Tools
{

namespace
{

// What finished buildings give for good is reckoned anew when a saved game meets newer content. That finds only bonuses that
// stand directly in the gain.
void CheckBonuses(const Content& content, const pugi::xml_node& want)
{
    auto trigger = content.Objects.find(want.select_node("trigger/one/@id").attribute().value());
    if (trigger == content.Objects.end() || std::string_view(trigger->second.name()) != "build") return;
    for (const pugi::xpath_node& bonus : want.select_nodes("gain//select//*[self::skillModifier or self::energyModifier or "
                                                           "self::durationModifier or self::itemAmountModifier]"))
        content.Blame(bonus.node(), "a bonus that a building gives must not stand inside <select>");
}

// Newer content gives everybody the room that their storehouse has by the game's own table.
void CheckStorehouse(const Content& content, const pugi::xml_node& want)
{
    auto trigger = content.Objects.find(want.select_node("trigger/one/@id").attribute().value());
    pugi::xml_node tier = trigger == content.Objects.end() ? pugi::xml_node() : trigger->second.child("tier");
    if (std::string_view(tier.attribute("id").value()) != "house") return;
    float room = Data::Upgrade::StorehouseCap(tier.attribute("level").as_int());
    for (const pugi::xpath_node& cap : want.select_nodes("gain//cap"))
        if (room > 0 && cap.node().attribute("max").as_float() != room)
            content.Blame(cap.node(), "a storehouse of this level has room for " + std::to_string(int(room)));
}

// Once a meal is eaten, it and its spot are gone, and the next start brings them back as if they had never been there.
void CheckMeals(const Content& content, const pugi::xml_document& document)
{
    auto isMeal = [&](const char* id)
    {
        auto thing = content.Objects.find(id);
        if (thing != content.Objects.end() && std::string_view(thing->second.name()) == "forage")
            thing = content.Objects.find(thing->second.select_node("gain/itemAmount/@id").attribute().value());
        return thing != content.Objects.end() && std::string_view(thing->second.name()) == "buff";
    };
    for (const pugi::xpath_node& asked : document.select_nodes("//check//one/@id | //trigger//one/@id | //check/itemAmount/@item"))
        if (isMeal(asked.attribute().value()))
            content.Blame(asked.parent(), "is gone once it is eaten: give a key with the meal, and ask for that");
}

// An event that begins anew tells again only what is marked. What one place fires belongs together, and so do a want's stories.
void CheckEventMarks(const Content& content)
{
    auto placesOf = [&](const pugi::xml_node& want)
    {
        std::vector<std::string> places;
        if (!want.attribute("count")) // others never end
            for (pugi::xml_node trigger : want.child("trigger").children("one"))
                if (auto place = content.Objects.find(trigger.attribute("id").value());
                    place != content.Objects.end() && std::string_view(place->second.name()) == "explore")
                    places.push_back(place->first);
        return places;
    };
    std::map<std::string, std::string> events; // of places
    for (const auto& [id, want] : content.Wants)
        if (pugi::xml_attribute event = want.attribute("event"))
            for (const std::string& place : placesOf(want)) events[place] = event.value();
    auto blame = [&](const pugi::xml_node& node, const std::string& event)
    { content.Blame(node, "would be told only once, and what stands beside it again and again: mark it with event=\"" + event + "\""); };

    for (const auto& [id, want] : content.Wants)
    {
        if (!want.attribute("event"))
            for (const std::string& place : placesOf(want))
                if (auto event = events.find(place); event != events.end()) blame(want, event->second);

        std::map<std::string, pugi::xml_node> told;
        std::string event;
        for (const pugi::xpath_node& start : want.select_nodes("gain//story[not(@origin)]"))
            if (auto story = content.Tales.find(start.node().attribute("id").value()); story != content.Tales.end())
            {
                told.insert(*story);
                if (pugi::xml_attribute mark = story->second.attribute("event")) event = mark.value();
            }
        for (const auto& [name, story] : told)
            if (!event.empty() && !story.attribute("event")) blame(story, event);
    }
}

}

void CheckWants(const Content& content)
{
    CheckEventMarks(content);
    pugi::xml_node root = content.Data.first_child();
    for (const pugi::xpath_node& gain : root.select_nodes("//init//gain"))
        content.Blame(gain.node(), "a new game would get only this; put its effects into <init> directly");

    for (const auto& [id, want] : content.Wants)
    {
        if (want.attribute("version").as_int() > root.attribute("version").as_int())
            content.Blame(want, "is newer than the content; raise the content's version, too");
        if (content.IsAbove(want.child("gain"), want.child("check"))) content.Blame(want, "<check> must stand before <gain>");
        for (const pugi::xpath_node& energy : want.select_nodes("gain//energyModifier[@current < 0]"))
            content.Blame(energy.node(), "takes energy while the work still holds its people; let a story's answer take it");
        CheckBonuses(content, want);
        CheckStorehouse(content, want);
    }

    for (const pugi::xml_document* document : {&content.Data, &content.Stories})
    {
        CheckMeals(content, *document);
        for (const pugi::xpath_node& energy : document->select_nodes("//personEnergy[not(@max) and not(@current)]"))
            content.Blame(energy.node(), "always passes: add current=\"1\" or max=\"1\" to say what is compared");
        for (const pugi::xpath_node& range : document->select_nodes("//check/*[self::locationProgress or self::numOfUse or self::chance or "
                                                                    "self::personEnergy][not(@less) and not(@more)]"))
            content.Blame(range.node(), "needs less, more or both");
        for (const pugi::xpath_node& range : document->select_nodes("//check/*[@less < @more]"))
            content.Blame(range.node(), "never passes: less is the upper bound, more the lower one");
    }
}

}
