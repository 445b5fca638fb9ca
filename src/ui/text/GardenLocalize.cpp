#include "ui/text/GardenLocalize.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

void GardenLocalize::OnStart()
{
    Localization::OnUpdate.Add(this, &GardenLocalize::UpdateTexts);
    UpdateTexts();
}

void GardenLocalize::UpdateTexts()
{
    auto* label = Object->Get<Engine::Label>();
    if (translationId <= 0 || !label) return;
    const std::string& text = Localization::Get(translationId);
    label->SetText(format.empty() ? text : Localization::Fill(format, {text}));
}

}
