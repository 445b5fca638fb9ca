/*
 * Writes a translated text on a label whenever the component is enabled, its id or format changes,
 * or Localization raises an update. All of these end in Write, which GardenLocalize uses as well.
 */
#include "ui/text/Localize.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

using namespace Engine;

void Localize::OnCreate()
{
    // A label that was set beforehand is kept.
    if (!targetText) targetText = Object->Get<Label>();
    Localization::OnUpdate.Add(this, &Localize::UpdateTexts);
}

void Localize::SetText(int id, std::string newFormat)
{
    translationId = id;
    SetFormat(std::move(newFormat));
}

void Localize::SetFormat(std::string newFormat)
{
    format = std::move(newFormat);
    UpdateTexts();
}

void Localize::UpdateTexts()
{
    Write(targetText, translationId, format);
}

void Localize::Write(Label* label, int translationId, const std::string& format)
{
    // Leaving early keeps what the label already says.
    if (translationId <= 0 || !label) return;
    const std::string& text = Localization::Get(translationId);
    label->SetText(format.empty() ? text : Localization::Fill(format, {text}));
}

}
