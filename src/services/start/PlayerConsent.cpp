#include "services/start/PlayerConsent.h"

namespace ThornwakeIsland::PlayerConsent
{

bool HasConsentForTemplateId(std::string_view templateId)
{
    auto consent = Consents.find(templateId);
    return consent != Consents.end() && consent->second;
}

void Initialize()
{
    OnChangedConsent.Clear();
    Consents.clear();
    HasATT = HasDoNotSell = true;
    IsAsking = false;
}

}
