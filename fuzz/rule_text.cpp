/*
 * Gives any text to the three readers of rules, Check, Gain and CostGain, on a small island made
 * anew for each input that is tried. A std::runtime_error counts as a refusal; another exception
 * or a crash ends the run.
 */
#include "content/store/Collection.h"
#include "engine/device/PretendDevice.h"
#include "rules/installation/Installation.h"
#include "rules/language/Check.h"
#include "rules/language/CostGain.h"
#include "rules/language/Gain.h"

#include <stdexcept>

using namespace ThornwakeIsland;
using Data::Collection;
using Data::Installation;

static void StartIsland()
{
    Installation::Init();
    // Some records have details and others, such as reef and villa, are bare, so rules can meet
    // both.
    Installation::SetCookBook(Installation::CreateCookBook(R"(<content>
        <resource id='wood'><amount current='5' max='10'/></resource><part id='bell'/><tool id='spade'/>
        <person id='adam'><energy current='50' max='100'/><skill type='build' current='2' max='4'/></person><mech id='crab'/>
        <explore id='beach'><discover><amount max='3'/><duration hours='1'/></discover><search/></explore><explore id='reef'/>
        <build id='hut'><cost><itemAmount id='wood' max='5'/></cost></build><build id='villa'/><labor id='mill'/><labor id='mill_2'/>
        <forage id='palm'><amount max='1'/></forage></content>)",
                                                           "<map/>", "<camp/>"));
    Installation::SetGameData(Installation::CreateGameData());
}

// Whatever a rule says, it runs or is refused. Choices, gifts and events bring rules from outside.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size)
{
    // Made at the first input and kept for all later ones, unlike the island.
    static Engine::PretendDevice device;
    std::string_view text(bytes, size);
    // The word may stand anywhere, even within a longer one, and the whole input is then skipped.
    for (const char* word : {"potions", "pearls",                                          // as many as they say
                             "rateApp", "likePage", "twitter", "support", "pelmar2Store"}) // open a browser
        if (text.find(word) != text.npos) return 0;
    StartIsland();
    // Catches nothing but std::runtime_error and its heirs. A std::out_of_range, which is a
    // logic_error, gets through and is reported.
    auto attempt = [](auto&& rule)
    {
        try
        {
            rule();
        }
        catch (const std::runtime_error&)
        {
        }
    };
    // A person, a place, and an id that the content doesn't have. All nine attempts share one
    // island, so what an earlier rule changed is still there for the later ones.
    for (const char* id : {"adam", "beach", "nobody"})
    {
        Data::Base* origin = Collection::GetObject(id);
        attempt([&] { Logic::Check::Parse(text, origin); });
        attempt([&] { Logic::Gain::Parse(text, origin); });
        attempt([&] { Logic::CostGain(text, origin); });
    }
    return 0;
}
