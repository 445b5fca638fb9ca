/*
 * Turns words from the rules' XML that concern accounts, web pages and the sequel into effects and
 * conditions. The table at the end pairs each word with a builder. A builder gets the XML element
 * once and returns the function that runs later, so attributes are read while building and not
 * while playing.
 */
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "rules/language/Words.h"
#include "rules/services/FriendsNetwork.h"
#include "rules/settings/Addresses.h"

#include <pugixml.hpp>

// Rules that speak of what is outside of the game: accounts, pages, the sequel.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

// The address is a template argument and not a capture, so it has to be an object that lives as
// long as the program.
template<const auto& Address> static Effect OpenLink(const xml_node&)
{
    return [](Base*) { Engine::App::OpenLink(Address); };
}

// The sequel's promotion reads these.
static constexpr char Seen[] = "pi2_crosspromo_seen", Playing[] = "pi2_crosspromo_already_playing";

// Writes 1 rather than counting up, so running the effect again changes nothing.
template<const auto& Key> static Effect Note(const xml_node&)
{
    return [](Base*) { Data::Collection::TrySetInt(Key, 1); };
}

// A missing attribute reads as an empty text in pugixml, so an element without a service is simply
// not this network.
static bool IsNetwork(const xml_node& element)
{
    return std::string_view(element.attribute("service").value()) == "facebook";
}

// Without a service everybody is logged in.
template<bool Wanted> static Check::Test IsLoggedIn(const xml_node& element)
{
    // Only this branch looks at the login while the game runs; the answer below is settled when
    // the rule is built.
    if (IsNetwork(element)) return [](Check::Run&) { return FriendsNetwork::IsLoggedIn == Wanted; };
    pugi::xml_attribute service = element.attribute("service");
    // A service with some other name counts as logged out: loggedIn fails there and loggedOut
    // passes.
    bool isLoggedIn = !service || std::string_view(service.value()) == "velmsbrook";
    return [passes = isLoggedIn == Wanted](Check::Run&) { return passes; };
}

// For another service, or none, the effect stays empty and no listener is called.
static Effect Login(const xml_node& element)
{
    return IsNetwork(element) ? [](Base*) { FriendsNetwork::OnLogin.Raise(); } : Effect();
}

static Effect InviteFriends(const xml_node&)
{
    return [](Base*) { FriendsNetwork::OnInvite.Raise(); };
}

// A const at namespace scope is private to its source file unless it is declared extern.
extern const Words ServiceWords{
    .Effects =
        {
            {"rateApp", "", "", OpenLink<Addresses::StorePage>},
            {"likePage", "", "", OpenLink<Addresses::SocialPage>},
            {"twitter", "", "", OpenLink<Addresses::BlogPage>},
            {"support", "", "", OpenLink<Addresses::Support>},
            {"pelmar2Store", "", "", OpenLink<Addresses::SequelStorePage>},
            {"pelmar2Seen", "", "", Note<Seen>},
            {"pelmar2Playing", "", "", Note<Playing>},
            {"login", "service:word!", "", Login},
            {"inviteFriends", "", "", InviteFriends},
        },
    .Conditions =
        {
            {"loggedIn", "service:word!", "", IsLoggedIn<true>},
            {"loggedOut", "service:word!", "", IsLoggedIn<false>, Check::Turn::Always},
        },
};

}
