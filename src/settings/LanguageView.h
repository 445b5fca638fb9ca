#pragma once

#include "ui/dialogs/DialogView.h"

#include <string>
#include <vector>

namespace Engine
{
class ScrollView;
}

namespace ThornwakeIsland
{

class LanguageItem;

// The languages to choose from, first the device's own. What was chosen is marked.
class LanguageView : public DialogView
{
public:
    static inline Engine::Ref<LanguageView> instance;
    static constexpr const char* DeviceLanguage = "xx"; // in the place of a code: whatever the device has

    Engine::ScrollView* scrollRect = nullptr;

    // Codes of Localization, or DeviceLanguage.
    static std::string Chosen();
    void SetLanguage(const std::string& code);

    void OnCreate() override;

protected:
    void OnShowStart() override;
    void OnHideEnd() override;

private:
    void AddItem(std::string_view code, int name);
    void ClearItems();

    std::vector<LanguageItem*> items;
};

}
