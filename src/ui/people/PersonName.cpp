/*
 * Puts a person's title and, on a second line in smaller coloured type, their description into one
 * rich text for a label. Without a description record the label is emptied.
 */
#include "ui/people/PersonName.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/people/Person.h"
#include "engine/letters/Label.h"
#include "ui/text/FontReplace.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

static std::string_view TextOf(int id, const Engine::Text& plain)
{
    // An id above 0 picks the localized text; otherwise the record's own text is shown.
    return id > 0 ? std::string_view(Localization::Get(id)) : plain.View();
}

void WriteName(Engine::Label& label, const Data::Person& person)
{
    static std::string words; // keeps its memory: cards are refreshed often
    words.clear();
    if (const Data::DescriptionInfo* info = person.DescriptionInfo)
    {
        // The font tag is left out for languages that bring their own font.
        bool hasOwnFont = FontReplace::HasOwnFont(Localization::CurrentCode());
        fmt::format_to(std::back_inserter(words), "{0}\n{2}<size=9><color=#7C1B34FF>{1}</color></size>{3}",
                       TextOf(info->TitleId, info->Title), TextOf(info->DescriptionId, info->Description),
                       hasOwnFont ? "" : "<font=\"title_10\">", hasOwnFont ? "" : "</font>");
    }
    label.SetText(words);
}

}
