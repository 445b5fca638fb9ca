#pragma once

#include "content/records/Amount.h"
#include "content/records/Duration.h"
#include "content/records/IconInfo.h"
#include "content/records/Modifier.h"
#include "content/records/game/CookBookVersion.h"
#include "engine/core/Asked.h"

#include <stdexcept>
#include <string_view>

namespace pugi
{
class xml_node;
}

namespace ThornwakeIsland::Data
{

class Base;
class FriendExplore;
class Person;
class Recipe;
class Rehab;
class Resource;

// An element that says something no object can be made of. The message names the element and the object it belongs to.
class ContentError : public std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// Makes records out of content elements: an <explore> becomes a site, a <person> a castaway. Elements and attributes that it
// doesn't know are no mistake, and numbers that can't be read count as missing: the content tool reports those. Items are looked
// up in Collection, so they must be there already.
namespace Factory
{

// The object that an element describes; null when it describes none.
Base* Create(const pugi::xml_node& element);
Base* Create(const Recipe* recipe);

// Keeps the whole element as text, for content that is only read when it is used.
Recipe* CreateRecipe(const pugi::xml_node& element);

// The place where this person heals.
Rehab* CreateRehab(Person* person);

// A friend's island, described like a site.
FriendExplore* CreateFriendExplore(const pugi::xml_node& element);

// The version of the content that a data document states; 0 where it states none.
CookBookVersion GetVersion(std::string_view dataDocument);

// --- Parts of elements that rules and stories have, too. Plain values: New<IconInfo>(CreateIconInfo(element)) keeps one.

Amount CreateAmount(const pugi::xml_node& element);
Duration CreateDuration(const pugi::xml_node& element);
IconInfo CreateIconInfo(const pugi::xml_node& element);

DurationModifier CreateDurationModifier(const pugi::xml_node& element);
EnergyModifier CreateEnergyModifier(const pugi::xml_node& element);
ItemAmountModifier CreateItemAmountModifier(const pugi::xml_node& element);
SkillModifier CreateSkillModifier(const pugi::xml_node& element);

// The item is the one that the caller names, or else the element. Of "resource_random" the rules choose one, at each reading.
ItemModifier CreateItemModifier(const pugi::xml_node& element, std::string_view itemId = {});
inline Engine::Asked<Resource*()> RandomResource;

}

}
