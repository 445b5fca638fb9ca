#include "settings/LanguageItem.h"

#include "content/language/Localization.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/letters/Label.h"
#include "settings/LanguageView.h"
#include "ui/text/FontReplace.h"

namespace ThornwakeIsland
{

using namespace Engine;

Sprite* LanguageItem::StampOf(std::string_view code)
{
    std::string stamp = "stamp_" + std::string(code == LanguageView::DeviceLanguage ? Localization::GetLocale() : code);
    return Sprites::Get(stamp);
}

void LanguageItem::Init(LanguageView* owner, std::string_view languageCode, int localizationId)
{
    view = owner;
    list.Begin();
    code = languageCode;
    text->SetText(Localization::Get(localizationId));
    text->Object->Get<FontReplace>()->Replace(code == LanguageView::DeviceLanguage ? "" : code); // the device's entry: the present language
    stamp->Picture = StampOf(code);
    chosen->SetActive(code == LanguageView::Chosen());
}

void LanguageItem::OnClick()
{
    if (!list.IsSeen()) return;
    view->PlayButtonClickSound();
    view->SetLanguage(code);
}

}
