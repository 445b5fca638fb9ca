/*
 * Writes the text at the start and again on each Localization update; Localize::Write passes over
 * a label that isn't there.
 */
#include "ui/text/GardenLocalize.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"
#include "ui/text/Localize.h"

namespace ThornwakeIsland
{

void GardenLocalize::OnStart()
{
    Localization::OnUpdate.Add(this, &GardenLocalize::UpdateTexts);
    UpdateTexts();
}

void GardenLocalize::UpdateTexts()
{
    Localize::Write(Object->Get<Engine::Label>(), translationId, format);
}

}
