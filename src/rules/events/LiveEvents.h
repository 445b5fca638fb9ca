#pragma once

#include "engine/core/Event.h"
#include "rules/events/ChristmasLiveEvent.h"
#include "rules/events/HalloweenLiveEvent.h"
#include "rules/events/ValentinesLiveEvent.h"
#include "rules/events/WinterLiveEvent.h"
#include "rules/events/XmasLiveEvent.h"

#include <array>
#include <string_view>

// The five seasons of the island. They belong to the program; how the player stands in them belongs to the game.
namespace ThornwakeIsland::Logic::LiveEvents
{

extern XmasLiveEvent Xmas; // the socks of December
extern HalloweenLiveEvent Halloween;
extern WinterLiveEvent Winter;
extern ChristmasLiveEvent Christmas; // another one: it brings the sedan chair, and our calendar doesn't name it
extern ValentinesLiveEvent Valentines;

const std::array<LiveEventTrigger*, 5>& All();
LiveEventTrigger* GetByName(std::string_view name); // or null

bool IsSnowing(); // on the whole island

// Reads the calendar, the remote setting "liveEvents", when it is another one, and lets each season see what follows.
void Update();

// Hands a season a reward that it gives in its own way. `event` may be any part of the season's name.
void Reward(std::string_view event, std::string_view reward, Data::Base* origin);

extern Engine::Event<const LiveEventTrigger&> OnUpdate; // a season has looked at the clock; most of the time nothing has changed

}
