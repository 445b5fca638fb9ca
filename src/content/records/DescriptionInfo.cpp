#include "content/records/DescriptionInfo.h"

#include "content/language/Localization.h"

namespace ThornwakeIsland::Data
{

void DescriptionInfo::Localize()
{
    if (TitleId > 0) Title = Localization::Get(TitleId);
    if (SubtitleId > 0) Subtitle = Localization::Get(SubtitleId);
    if (DescriptionId > 0) Description = Localization::Get(DescriptionId);
}

}
