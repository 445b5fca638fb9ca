/*
 * Asks the four location managers whether a person may work at a place and checks the refusal they
 * give. Answer looks up both ids, tries each kind of place in turn and turns the refusal into a
 * short text, which Expect compares with a table. The first test uses the game as it starts, so
 * the answers come from skills, equipment, costs and special people or places. The second changes
 * the game step by step, through work under way, full and empty amounts and used up parts, and
 * asks again after each step.
 */
#include "content/records/game/World.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "support/Castaways.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

class Refusals : public Castaways
{
protected:
    Refusals()
    {
        // Each person and place differs in what one rule needs: al has three skills but may use
        // neither tool nor hat, bea has only forage, and the idler's forage skill has no maximum.
        // Costs of 50 can't be met at the start. Only resource_wood has a shop offer, so places
        // that cost wood instead show the answer without one.
        Open(Compile(R"(
            <resource id='resource_gem'><amount max='999'/></resource><resource id='resource_wood'><amount max='99'/></resource>
            <shopItem id='offer' type='other'><cost><itemModifier id='resource_gem' current='-1'/></cost><gain id='resource_wood' value='1'><itemModifier id='resource_wood' current='1'/></gain></shopItem>
            <tool id='spade'><skillModifier type='forage' current='1'/></tool>
            <hat id='straw'><skillModifier type='explore' current='1'/></hat>
            <buff id='pearl'><skillModifier type='build' current='1'/></buff>
            <buff id='potion'><energyModifier current='9'/></buff>
            <buff id='soup'><energyModifier current='9'/><skillModifier type='forage' current='1'/></buff>
            <person id='person_weak_adam'><skill type='forage' current='1' max='9'/></person>
            <person id='al'><energy current='19.5' max='20'/><equipment useTool='false' useHat='false'/><skill type='forage' current='1' max='9'/><skill type='explore' current='1' max='9'/><skill type='build' current='1' max='9'/></person>
            <person id='bea'><energy current='19' max='20'/><equipment/><skill type='forage' current='1' max='9'/></person>
            <person id='idler'><skill type='forage' current='5'/></person>
            <explore id='beach'><discover><amount max='9'/></discover><search><parts><itemAmount id='spade' current='1'/></parts></search></explore>
            <explore id='rock'><discover><amount max='9'/></discover></explore>
            <explore id='reef'><discover><amount max='9'/><cost><itemAmount id='resource_wood' max='50'/></cost></discover></explore>
            <forage id='palm'><amount max='9'/><gain><itemAmount id='wood' current='9'/></gain></forage>
            <forage id='oak'><amount max='9'/><cost><itemAmount id='resource_wood' max='50'/></cost></forage>
            <forage id='forage_adams_medicine'><amount max='9'/></forage>
            <forage id='spades'><gain><itemAmount id='spade' current='1'/></gain></forage>
            <forage id='hats'><gain><itemAmount id='straw' current='1'/></gain></forage>
            <forage id='pearls'><gain><itemAmount id='pearl' current='1'/></gain></forage>
            <forage id='potions'><gain><itemAmount id='potion' current='1'/></gain></forage>
            <forage id='soups'><gain><itemAmount id='soup' current='1'/></gain></forage>
            <build id='hut'><amount max='9'/></build>
            <build id='house'><amount max='9'/><cost><itemAmount id='resource_wood' max='50'/></cost></build>
            <build id='barn'><amount max='9'/><cost><itemAmount id='wood' max='50'/></cost></build>
            <build id='tower'><amount max='9'/><parts><itemAmount id='spade' max='1'/></parts></build>
            <build id='build_collection'><amount max='9'/></build>
            <labor id='mill'><itemModifier id='wood'/><tier slots='1'/></labor>
            <labor id='cage' type='Bird'><tier slots='1'/></labor>
            <labor id='forge'><itemModifier id='wood'/><cost><itemAmount id='wood' max='50'/></cost></labor>
            <init><unlock><all id='person'/><all id='explore'/><all id='forage'/><all id='build'/><all id='labor'/></unlock></init>)"));
    }

    struct Case
    {
        const char* Person;
        const char* Place;
        const char* Answer; // "takes them", or whose dial bounces, what the person says, what all may read, and an offer
    };

    // A place of another kind gives no refusal, so Answer can try all four managers without
    // knowing the kind beforehand.
    template<class T> static std::optional<Refusal> Ask(Data::Base* place, Data::Person* person)
    {
        return Is<T>(place) ? LocationManager<T>::Instance()->Refuse(As<T>(place), person) : std::nullopt;
    }

    static std::string Answer(const char* personId, const char* placeId)
    {
        // Indexed by the number of the answer's Bounces value, so the order of these names must
        // follow that enumeration.
        static constexpr const char* Dials[] = {"silence", "explore", "forage", "build", "labor"};
        auto* person = Collection::GetObject<Data::Person>(personId);
        Data::Base* place = Collection::GetObject(placeId);
        std::optional<Refusal> answer = Ask<Data::Explore>(place, person);
        if (!answer) answer = Ask<Data::Forage>(place, person);
        if (!answer) answer = Ask<Data::Build>(place, person);
        if (!answer) answer = Ask<Data::Labor>(place, person);
        if (!answer) return "takes them";
        std::string words = Dials[int(answer->Bounces)];
        // A zero for Says or Toast is left out of the text. A refusal with neither reads as just
        // the dial, such as "labor", or "silence" when no dial bounces.
        if (answer->Says) words += fmt::format(" {}", int(answer->Says));
        if (answer->Toast) words += fmt::format(" toast {}", int(answer->Toast));
        // The offer is mentioned only if something is missing and it can be bought.
        return words + (answer->Missing && answer->Missing->CanBuy ? " offer" : "");
    }

    static void Expect(std::initializer_list<Case> cases)
    {
        for (const Case& c : cases) EXPECT_EQ(Answer(c.Person, c.Place), c.Answer) << c.Person << " at " << c.Place;
    }
};

TEST_F(Refusals, TellWhoCantWorkWhere)
{
    // Person_weak_adam is turned away with 722 from each place asked here except
    // forage_adams_medicine, which in turn refuses al. What a forage gives matters as well: the
    // spade and the straw hat are refused to al, whose equipment rules them out. The pearl raises
    // build, which al has and bea lacks, while the potion gives only energy and suits both.
    Expect({
        {"al", "beach", "takes them"},
        {"person_weak_adam", "beach", "forage 722"},
        {"bea", "beach", "explore 320"},
        {"al", "reef", "explore 323 offer"},

        {"al", "palm", "takes them"},
        {"al", "forage_adams_medicine", "forage 723"},
        {"person_weak_adam", "forage_adams_medicine", "takes them"},
        {"person_weak_adam", "palm", "forage 722"},
        {"al", "oak", "forage 323"},
        {"idler", "palm", "forage 320"},
        {"al", "spades", "forage 325"},
        {"al", "hats", "forage 325"},
        {"bea", "spades", "takes them"},
        {"al", "pearls", "takes them"},
        {"bea", "pearls", "forage 320"},
        {"al", "potions", "takes them"},
        {"bea", "potions", "takes them"},
        {"al", "soups", "takes them"},

        {"al", "hut", "takes them"},
        {"person_weak_adam", "hut", "forage 722"},
        {"bea", "hut", "build 320"},
        {"al", "build_collection", "silence"},
        {"al", "house", "build 323 offer"},
        {"al", "barn", "silence toast 166"},
        {"al", "tower", "silence"},

        {"al", "mill", "takes them"},
        {"person_weak_adam", "mill", "forage 722"},
        {"idler", "mill", "labor"},
        {"al", "cage", "labor 576"},
        {"al", "forge", "labor 323"},
    });
}

TEST_F(Refusals, TellWhatIsTakenOrDone)
{
    // The bird is a copy of bea under its own id, so it shares her skills and differs from her by
    // its type. It is added to the collection because Answer finds people by id.
    auto* bird = New<Data::Bird>(*Collection::GetObject<Data::Person>("bea"));
    bird->Id = "bird";
    Collection::AddObject(bird);
    auto place = [](const char* id) { return Collection::GetObject<Data::Location>(id); };
    auto* bea = Collection::GetObject<Data::Person>("bea");
    for (const char* id : {"beach", "palm", "hut"})
    {
        // Work is called directly, without asking for a refusal first, so bea can be put in
        // several places at once.
        Work::Add(place(id), bea);
        Work::Send(place(id));
    }
    // At the mill and at spades bea is added but not sent. The mill has one slot, so she fills it
    // for al, while at spades she herself is refused for being there already. The idler still gets
    // the same 320 there as at the palm.
    Work::Add(place("mill"), bea);
    Work::Add(place("spades"), bea);
    Expect({
        {"al", "beach", "explore 321"},
        {"al", "palm", "forage 321"},
        {"al", "hut", "build 328"},
        {"al", "mill", "labor 327"},
        {"bird", "mill", "labor 575"},
        {"bird", "cage", "takes them"},
        {"idler", "spades", "forage 320"},
        {"bea", "spades", "forage 326"},
    });

    // The running work is cancelled first, so that the next answers come from the amounts and not
    // from people being busy.
    for (const char* id : {"beach", "palm", "hut"}) Work::Cancel(place(id));
    // Beach and rock are both fully discovered but answer differently, 322 and 324: the beach has
    // a search with parts to go on to, and the rock has none.
    for (const char* id : {"beach", "rock", "hut"}) ItemExtension::ChangeToFull(place(id)->Amount);
    ItemExtension::ChangeToEmpty(Collection::GetObject<Data::Forage>("palm")->ItemAmount);
    Expect({
        {"al", "beach", "explore 322"},
        {"al", "rock", "explore 324"},
        {"al", "hut", "build 329"},
        {"al", "palm", "silence"},
    });

    Collection::World()->UseParts = true;
    auto* beach = Collection::GetObject<Data::Explore>("beach");
    // With parts in use and the beach moved on to its search, al is accepted again, although the
    // discover amount is still full.
    LocationExtension::ChangeFromDiscoverToSearch(beach);
    Expect({{"al", "beach", "takes them"}});
    // The spade is the only part on this beach, so emptying it leaves nothing to search for, and
    // the beach now answers 324 like the rock.
    ItemExtension::ChangeToEmpty(beach->Search->Parts[0]);
    Expect({{"al", "beach", "explore 324"}});
}

}
