#include "settings/LanguageView.h"

#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "engine/device/Preferences.h"
#include "engine/input/ScrollView.h"
#include "settings/LanguageItem.h"
#include "ui/dialogs/GameNavigation.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* Preference = "language";

void LanguageView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void LanguageView::OnShowStart()
{
    constexpr int SameAsDevice = 177;
    ClearItems();
    AddItem(DeviceLanguage, SameAsDevice);
    for (const Localization::Language& language : Localization::Languages) AddItem(language.Code, language.Name);
    scrollRect->SetNormalized({0, 1});
    DialogView::OnShowStart();
}

void LanguageView::OnHideEnd()
{
    DialogView::OnHideEnd();
    ClearItems();
}

void LanguageView::AddItem(std::string_view code, int name)
{
    auto* item = Pool::Named("views").Spawn<LanguageItem>("LanguageItem", scrollRect->Content);
    item->Init(this, code, name);
    items.push_back(item);
}

void LanguageView::ClearItems()
{
    for (LanguageItem* item : items) Pool::Named("views").Return(item->Object);
    items.clear();
}

std::string LanguageView::Chosen()
{
    return Preferences::GetString(Preference, DeviceLanguage);
}

void LanguageView::SetLanguage(const std::string& code)
{
    if (code == DeviceLanguage)
        Preferences::Delete(Preference);
    else
        Preferences::Set(Preference, code);
    Preferences::Save();
    Localization::SetLanguage(code == DeviceLanguage ? Localization::GetLocale() : code);
    GameNavigation::Back(Object);
}

}
