#pragma once

#include "content/records/Base.h"

#include <string>
#include <string_view>
#include <vector>

namespace pugi
{
class xml_node;
}

namespace ThornwakeIsland::Logic
{

// Which objects a rule speaks of: all selectors inside an element, at any depth, in the order of the text.
//
//     <one id="resource_wood"/>        that object; may be picked twice
//     <all id="person" num="2"/>       two members of a group by chance; without num all, in an order by chance
//     <group num="1"/>                 of the people at the origin: a place's workers, a story's people, the person itself
//     <not id="person_adam"/>          takes an earlier pick away
//     <known id="resource"/>           as all; then drops every locked object picked so far
//     <unknown id="build"/>            as all; then drops every unlocked one
//
// What names nothing picks nothing.
class Filter
{
public:
    explicit Filter(const pugi::xml_node& element);

    // Picks in the game as it is now. What the list held is gone.
    void Pick(const Data::Base* origin, std::vector<Data::Base*>& picked) const;
    std::vector<Data::Base*> Pick(const Data::Base* origin) const;

    // For a text that is used once. Throws when it isn't well-formed.
    static std::vector<Data::Base*> Parse(std::string_view xml, const Data::Base* origin);

private:
    enum class Kind
    {
        One,
        All,
        Group,
        Unknown,
        Known,
        Not
    };
    struct Selector
    {
        Kind What;
        Engine::Name Id;
        int Count;
    };

    std::vector<Selector> selectors;
};

}
