/*
 * Fills texts from the language tables by id, and can move them into private copies and back, for
 * example around a step that should not see them.
 */
#include "content/records/DescriptionInfo.h"

#include "content/language/Localization.h"

#include <utility>

namespace ThornwakeIsland::Data
{

void DescriptionInfo::Localize()
{
    if (TitleId > 0) Title = Localization::Get(TitleId);
    if (SubtitleId > 0) Subtitle = Localization::Get(SubtitleId);
    if (DescriptionId > 0) Description = Localization::Get(DescriptionId);
}

// Calling this twice without AddStrings between loses the texts, as the second call sets null ones
// aside.
void DescriptionInfo::RemoveStrings()
{
    if (TitleId != 0) tempTitle = std::exchange(Title, nullptr);
    if (DescriptionId != 0) tempDescription = std::exchange(Description, nullptr);
    if (SubtitleId != 0) tempSubtitle = std::exchange(Subtitle, nullptr);
}

void DescriptionInfo::AddStrings()
{
    if (!tempTitle.IsEmpty()) Title = tempTitle;
    if (!tempDescription.IsEmpty()) Description = tempDescription;
    if (!tempSubtitle.IsEmpty()) Subtitle = tempSubtitle;
}

}
