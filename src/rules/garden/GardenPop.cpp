#include "rules/garden/GardenPop.h"

#include "content/language/Localization.h"
#include "content/reading/ElementReader.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <iterator>

namespace ThornwakeIsland::Gardens
{

static bool IsContent(std::string_view name)
{
    static constexpr std::string_view Known[] = {"title", "text",       "chainAnimate", "chain",          "image",         "reward",
                                                 "page",  "button",     "pack",         "buttonBuyMoves", "buttonBuyBomb", "buttonOk",
                                                 "score", "levelstart", "recipes",      "buttonStory"};
    return std::ranges::find(Known, name) != std::end(Known);
}

static GardenPop ReadPop(const pugi::xml_node& element)
{
    GardenPop pop{element.attribute("id").value(),
                  Data::Factory::ReadInt(element, "width", 260),
                  Data::Factory::ReadInt(element, "height", 400),
                  element.attribute("sound").value(),
                  {}};
    for (pugi::xml_node child : element.children())
        if (IsContent(child.name()))
            pop.content.push_back({child.name(), child.attribute("value").value(), child.text().get(),
                                   Data::Factory::ReadInt(child, "i18n", -1), Data::Factory::ReadBool(child, "background", false)});
    return pop;
}

const std::string& GardenPopContent::Text() const
{
    return i18n == -1 ? text : Localization::Get(i18n);
}

std::map<std::string, GardenPop, std::less<>> ReadPopups(std::string_view document)
{
    std::map<std::string, GardenPop, std::less<>> popups;
    pugi::xml_document xml;
    if (!xml.load_buffer(document.data(), document.size())) Engine::Log::Error("The garden's notes are no XML");
    for (pugi::xpath_node popup : xml.select_nodes("garden/popups/popup"))
    {
        GardenPop pop = ReadPop(popup.node());
        std::string id = pop.id;
        if (id.empty() || !popups.emplace(id, std::move(pop)).second)
            Engine::Log::Warn("The garden has another note called \"" + id + "\"");
    }
    return popups;
}

}
