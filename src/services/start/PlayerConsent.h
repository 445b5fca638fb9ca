#pragma once

#include "engine/core/Event.h"

#include <map>
#include <string>

// What the player lets the services outside do with data. Until that is known, nothing that needs a consent has one.
namespace ThornwakeIsland::PlayerConsent
{

inline std::map<std::string, bool, std::less<>> Consents; // by the id under which a service asks for it
inline bool HasATT = true;                                // the device lets itself be tracked
inline bool HasDoNotSell = true;                          // the player's data may not be sold
inline bool HasGDPR = false;                              // consent is needed where the player lives
inline bool IsAsking = false;                             // the question is on the screen

inline Engine::Event<> OnChangedConsent; // the player has changed something after the start

bool HasConsentForTemplateId(std::string_view templateId);

// Takes back all consents, and forgets who listens.
void Initialize();

}
