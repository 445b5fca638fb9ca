#include "rules/language/Words.h"

// Rules that speak of timed events. None runs yet, so none is ever found running.
namespace ThornwakeIsland::Logic
{

static Check::Test IsRunning(const pugi::xml_node&)
{
    return [](Check::Run&) { return false; };
}

extern const Words EventWords{
    .Effects = {{"liveEvent", Later}},
    .Conditions = {{"liveEvent", Later, "", IsRunning}},
};

}
