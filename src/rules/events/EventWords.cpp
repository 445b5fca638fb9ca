#include "content/reading/ElementReader.h"
#include "rules/events/LiveEvents.h"
#include "rules/language/Words.h"

#include <pugixml.hpp>

// Rules that speak of the seasons.
namespace ThornwakeIsland::Logic
{

using pugi::xml_node;

static Effect GainReward(const xml_node& element)
{
    return [event = std::string(element.attribute("id").value()),
            reward = std::string(element.attribute("reward").value())](Data::Base* origin)
    {
        if (!event.empty()) LiveEvents::Reward(event, reward, origin);
    };
}

static Check::Test IsRunning(const xml_node& element)
{
    const bool isActive = std::string_view(element.attribute("state").value()) == "active";
    return [name = std::string(element.attribute("name").value()), isActive](Check::Run&)
    {
        const LiveEventTrigger* event = isActive ? LiveEvents::GetByName(name) : nullptr;
        if (!event || !event->HasBegun()) return false;
        return event != &LiveEvents::Xmas || !event->IsComplete();
    };
}

extern const Words EventWords{
    .Effects = {{"liveEvent", "id:word! reward:story!", "", GainReward}},
    .Conditions = {{"liveEvent", "name:word! state:word!", "", IsRunning}},
};

}
