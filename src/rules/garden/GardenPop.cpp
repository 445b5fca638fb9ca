/*
 * Turns the XML of the garden's notes into a map of GardenPop by id. ReadPopups loads the
 * document, hands each popup element to ReadPop and files the result under its id; ReadPop takes
 * the size, the sound and those children whose names stand in NoteWords. The pieces keep their
 * order in the document, and a text that has a number is looked up when Text is called, not while
 * reading.
 */
#include "rules/garden/GardenPop.h"

#include "content/language/Localization.h"
#include "content/reading/ElementReader.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <iterator>

namespace ThornwakeIsland::Gardens
{

const NoteWord NoteWords[] = {
    {"title", "i18n:text .:word"},
    {"text", "i18n:text .:word"},
    {"image", ".:picture! value:half|half background:yes"},
    {"chain", ".:plant!"},
    {"chainAnimate", ".:plant!"},
    {"recipes", ".:word!"},
    {"levelstart", ""},
    {"score", ""},
    {"reward", "i18n:text!"},
    {"button", "i18n:text!"},
    {"buttonOk", "i18n:text!"},
    {"buttonStory", "i18n:text! value:story!"},
    {"page", "i18n:text!"},
    {"buttonBuyMoves", ""},
    {"buttonBuyBomb", ""},
};

static GardenPop ReadPop(const pugi::xml_node& element)
{
    GardenPop pop{element.attribute("id").value(),
                  Data::Factory::ReadInt(element, "width", 260),
                  Data::Factory::ReadInt(element, "height", 400),
                  element.attribute("sound").value(),
                  {}};
    // A child whose name isn't in NoteWords is passed over without a word in the log, so a new
    // kind of piece needs its entry there first.
    for (pugi::xml_node child : element.children())
        if (std::ranges::find(NoteWords, std::string_view(child.name()), &NoteWord::Name) != std::end(NoteWords))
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
        // The id is copied first, because the note is moved in the next line and the warning still
        // needs its name.
        std::string id = pop.id;
        if (id.empty() || !popups.emplace(id, std::move(pop)).second)
            Engine::Log::Warn("The garden has another note called \"" + id + "\"");
    }
    return popups;
}

}
