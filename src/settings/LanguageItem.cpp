#include "settings/LanguageItem.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"
#include "settings/LanguageView.h"
#include "ui/text/FontReplace.h"

namespace ThornwakeIsland
{

void LanguageItem::Init(LanguageView* owner, std::string_view languageCode, int localizationId)
{
    view = owner;
    code = languageCode;
    text->SetText(Localization::Get(localizationId));
    text->Object->Get<FontReplace>()->Replace(code);
}

void LanguageItem::OnClick()
{
    view->PlayButtonClickSound();
    view->SetLanguage(code);
}

}
