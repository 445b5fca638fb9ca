#include "tools/content/Content.h"

#include <set>

namespace ThornwakeIsland::Tools
{

namespace
{

void CheckChoice(const Content& content, const pugi::xml_node& choice, const std::set<std::string>& targets)
{
    if (choice.child("ad") && (choice.child("cost") || choice.child("gain")))
        content.Blame(choice, "<ad> must stand alone: a price or gain is settled before it is shown. Put the gain on the next page");
    if (choice.child("cost").attribute("sku")) content.Blame(choice, "an answer can't cost money");
    if (choice.select_nodes("story|fight|garden|shortcut|continue|escape|end").size() > 1)
        content.Blame(choice, "leads to more than one place");
    if (choice.select_nodes("huntend").size() > 1) content.Blame(choice, "has more than one <huntend>");

    std::set<std::string> keys;
    for (pugi::xml_node meta : choice.children("meta"))
        if (std::string key = meta.attribute("key").value(); !keys.insert(key).second)
            content.Blame(meta, "the key " + key + " stands twice in one answer");
    if (pugi::xml_node shortcut = choice.child("shortcut"); shortcut && !targets.contains(shortcut.attribute("id").value()))
        content.Blame(shortcut, "this story has no part " + std::string(shortcut.attribute("id").value()));
}

// Whoever has no gems, no fish and no patience for advertisements must get on, too.
void CheckPage(const Content& content, const pugi::xml_node& page)
{
    if (page.child("choice") && !page.select_node("choice[not(cost) and not(ad)]"))
        content.Blame(page, "the page that begins here needs an answer without a price");
}

// An enemy is so many times as strong as the camp, or has a strength of its own.
void CheckStrength(const Content& content, const pugi::xml_node& strength)
{
    auto has = [&](const char* attribute) { return bool(strength.attribute(attribute)); };
    if (has("value") != has("hits") || has("max") != has("current") || (!has("value") && !has("max")))
        content.Blame(strength, "needs value and hits, or max and current");
    if (has("hits") && strength.attribute("hits").as_int() < 1) content.Blame(strength, "hits start at 1");
}

void CheckFight(const Content& content, const pugi::xml_node& fight)
{
    if (!fight.select_node("choice/continue")) content.Blame(fight, "needs a <choice> with <continue/>, the button that attacks");
    if (!fight.select_node("choice/escape")) content.Blame(fight, "needs a <choice> with <escape/>, or nobody can leave");
    for (const char* branch : {"win", "lose"})
        if (!fight.child(branch).first_child()) content.Blame(fight, "nothing is told in <" + std::string(branch) + ">");
    for (const pugi::xpath_node& strength : fight.select_nodes("enemy/power|enemy/toughness")) CheckStrength(content, strength.node());
}

// A fight needs people, and they are those who work at the place where it is told.
void CheckWhereFightsAreTold(const Content& content)
{
    for (const pugi::xpath_node& found : content.Data.select_nodes("//init//story|//want//gain//story|//shopItem//gain//story"))
    {
        pugi::xml_node start = found.node();
        auto story = content.Tales.find(start.attribute("id").value());
        if (story == content.Tales.end() || !story->second.select_node(".//fight")) continue;

        std::string origin = start.attribute("origin").value();
        if (origin.empty()) origin = start.select_node("ancestor::want/trigger/one/@id").attribute().value();
        auto place = content.Objects.find(origin);
        std::string_view kind = place == content.Objects.end() ? "" : place->second.name();
        if (kind != "explore" && kind != "forage" && kind != "build")
            content.Blame(start, "there is a fight in it, so it must begin at a place where people work");
    }
}

}

void CheckStories(const Content& content)
{
    for (const auto& [id, story] : content.Tales)
    {
        std::set<std::string> targets;
        for (const pugi::xpath_node& target : story.select_nodes("descendant-or-self::*[self::story or self::fight or self::garden]/@id"))
            targets.insert(target.attribute().value());
        for (const pugi::xpath_node& choice : story.select_nodes(".//choice")) CheckChoice(content, choice.node(), targets);
        for (const pugi::xpath_node& meta : story.select_nodes(".//meta[not(@key)]"))
            if (!id.starts_with("template_")) content.Blame(meta.node(), "needs a key: the game fills in only those of templates");
        for (const pugi::xpath_node& page : story.select_nodes("descendant-or-self::story")) CheckPage(content, page.node());
        for (const pugi::xpath_node& fight : story.select_nodes(".//fight")) CheckFight(content, fight.node());
    }
    CheckWhereFightsAreTold(content);
}

}
