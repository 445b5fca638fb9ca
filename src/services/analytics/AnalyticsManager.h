#pragma once

#include <string_view>

// Tells whoever collects events what is paid and earned, and which stories are told. While nobody collects any, nothing is
// worked out. Devices go by a name of their own there: the one that players log in with is nobody else's business.
namespace ThornwakeIsland::AnalyticsManager
{

void Init(); // from now on events are told

void GemsSpent(std::string_view context, std::string_view contextId, double amount);
void EconomyTransaction(std::string_view context, std::string_view contextId, std::string_view type, std::string_view summary,
                        double hardCurrencyChange, double amount);

// The context is the feature that made the story up; empty for those of the island.
void StoryStart(std::string_view context, std::string_view story);
void StoryEnd(std::string_view context, std::string_view story, std::string_view outcome);

}
