/*
 * Walks through the screens of the game and writes what is to be seen as lines of text, so that
 * two tours can be compared. Go sets chance and clock, then visits wants, beach, dials, people and
 * windows; a stop on the screen opens something, rests until it has settled, and calls Look, which
 * follows the node trees through Write. All of them add to the same sights, which Go hands over at
 * the end. Rest holds the time of day still, so clocks shown don't depend on how long the tour
 * takes.
 */
#include "year/Tour.h"

#include "content/reading/Xml.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Image.h"
#include "engine/input/Onlooker.h"
#include "engine/letters/Label.h"
#include "island/build/BuildDialView.h"
#include "island/forage/ForageDialView.h"
#include "island/labor/LaborDialView.h"
#include "island/map/ExploreMapView.h"
#include "island/people/PeopleView.h"
#include "rules/language/Check.h"
#include "rules/language/Gain.h"
#include "rules/wants/Wants.h"
#include "rules/work/Hourglass.h"
#include "shop/ShopView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/DialHandles.h"
#include "ui/views/GameMember.h"

#include <algorithm>
#include <fmt/format.h>
#include <pugixml.hpp>
#include <regex>
#include <vector>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr int64_t Second = TimeSpan::PerSecond;

// Moves to the middle of the second, 7.9 becoming 7.5, so that a small difference doesn't tip what
// is shown into the next one.
Tour::Tour(Stage& stage, DateTime now) : stage(stage), now{now.Ticks / Second * Second + Second / 2} {}

void Tour::Rest(double seconds)
{
    constexpr double Frame = 1 / 30.0;
    // The time of day is put back before each frame, while the stage's own time runs on, which
    // moves the animations and ends the loop.
    for (double end = Time::Now() + seconds; Time::Now() < end; stage.Step(Frame)) stage.SetUtc(now);
}

void Tour::GoBack()
{
    // Bounded, so that a window that won't close can't hold up the tour forever.
    for (int steps = 0; steps < 10 && GameNavigation::Count(); ++steps)
    {
        GameNavigation::Back();
        Rest(2);
    }
}

Tour::Sights Tour::Go()
{
    Random::Shared().Seed(1);
    Data::Hourglass::EnforceServerTime(true, Clocks::UtcNow()); // an answer that came late has left it a little behind
    Rest(3);                                                    // whoever comes home then has landed
    // The last tour moved its sights away, which leaves the container in no certain state.
    sights.clear();
    LookAtWants();
    Look("beach");
    LookAtDials();
    LookAtPeople();
    LookAtWindows();
    return std::move(sights);
}

// ---- Writing down ----

// What comes and goes by itself, or takes turns.
static bool IsRestless(const std::string& path)
{
    // Found anywhere in the path, and Write stops at such a node, so all that lies below it is
    // left out too.
    for (const char* node :
         {"/sparks", "/bubble", "/camp reminder", "/garden gate/tag", "/offer_", "/CloudAnimation", "/cupids", "/ToastItem",
          "/SpeechBubble", "/PersonSlotStatView/well", "/people indicator", "/steam engine/slot", "/package", "/guests"})
        if (path.find(node) != path.npos) return true;
    return false;
}

// Those of a clip are numbered.
static std::string NameOf(const Image& image)
{
    const Sprite* picture = image.Override ? image.Override : image.Picture;
    std::string name = picture ? picture->Name : "";
    // "walk_12" becomes "walk_". A name of digits alone becomes empty, because npos plus one is
    // zero.
    return name.substr(0, name.find_last_not_of("0123456789") + 1);
}

void Tour::Write(const Node& node, const Onlooker& eyes, const std::string& above, const char* part)
{
    const std::string path = above + "/" + node.Name;
    // Unlike the search for buttons in AnyPlayer, this one doesn't look below a node that can't be
    // seen.
    if (!eyes.Sees(node) || IsRestless(path)) return;
    constexpr float Finger = 8, Notch = 4;              // nobody sees smaller differences
    // Static, because building a regex is slow and this runs for each node.
    static const std::regex seconds("(\\d\\d):\\d\\d"); // a restart may round them otherwise
    std::string line;
    // Places are counted in steps of eight: 163 and 165 give 20 and 21, while 162 and 163 both
    // give 20.
    if (const Label* label = node.Get<Label>())
        line = fmt::format("\"{}\" {:.0f},{:.0f}", std::regex_replace(label->Plain(), seconds, "$1:.."), eyes.Middle(node).X / Finger,
                           eyes.Middle(node).Y / Finger);
    // A node with both a label and an image is described by its picture.
    if (const Image* image = node.Get<Image>()) line = NameOf(*image);
    if (node.Name.find("bar") != node.Name.npos && path.find("/TimeStatView") == path.npos)
        line += fmt::format(" {:.0f}", node.Size().X / Notch);
    // The part only limits what is written, not where the walk goes, since a fitting name may come
    // deeper down. The path begins with the name of the stop, so a part that occurs in that name
    // would let everything through.
    if (!line.empty() && path.find(part) != path.npos) sights.insert(path + " " + line);
    for (const Node* child : node.LiveChildren()) Write(*child, eyes, path, part);
}

void Tour::Look(const std::string& open, const char* part)
{
    Onlooker eyes;
    for (const Node* root : stage.Roots()) Write(*root, eyes, open + ": ", part);
}

// ---- What there is to see ----

// Those that would fire next, and each condition that holds: most wait for several, which hardly ever hold together.
void Tour::LookAtWants()
{
    auto ask = [&](const std::string& what, std::string_view rule, const Data::Base* origin)
    {
        // Seeded for each question, so an answer doesn't depend on how many were asked before it.
        Random::Shared().Seed(1); // chance decides alike
        if (Logic::Check::Parse(rule, origin).CanTrigger) sights.insert(what);
    };
    for (const auto& [key, want] : Data::Collection::CookBook()->Wants)
    {
        if (!want->Generated.IsEmpty()) continue; // it goes with its building, at the next start
        const std::string rule = want->Content.Value();
        if (const List<Text>* triggers = Logic::Wants::GetTriggers(key))
            for (const Text& trigger : *triggers)
                ask(trigger.Value() + " fires " + want->Id.Value(), rule, Data::Collection::GetObject(trigger));
        const pugi::xml_document document = Data::Factory::CreateXmlDocument(rule);
        for (const pugi::xml_node& condition : Data::Factory::FindElement(document, "check"))
        {
            const std::string alone = Data::Factory::OuterXml(condition);
            // Each condition is wrapped as a rule of its own and asked without an origin, as no
            // trigger belongs to it.
            ask(alone, Logic::Gain::WrapInCheck(alone), nullptr);
        }
    }
}

// Writes the opened dial as a whole first, then closes it and turns it to each place with an
// active card, where only what belongs to the handle is written.
template<class Place, class Dial> void Tour::LookAtEach(const char* group)
{
    Dial* dial = GameMember::Find<Dial>();
    if (dial->IsEmptyOpen()) return; // there is no handle to open it by
    dial->Open();
    Rest(4);
    Look(group);
    GoBack();
    for (Place* place : Data::Collection::GetGroup<Place>(group))
    {
        auto* card = dial->Get(place);
        if (!card || !card->Object->IsActive()) continue;
        dial->Select(place);
        dial->Focus(place);
        dial->HandleView()->ShowHandleTitle(); // as when somebody is picked up
        Rest(1.2);
        Look(place->Id.Value(), "handle");
        // Hidden again, so that a title doesn't stay for the next stop.
        dial->HandleView()->HideHandleTitle();
    }
    Rest(1);
}

void Tour::LookAtDials()
{
    LookAtEach<Data::Explore, ExploreMapView>("explore");
    LookAtEach<Data::Build, BuildDialView>("build");
    LookAtEach<Data::Forage, ForageDialView>("forage");
    LookAtEach<Data::Labor, LaborDialView>("labor");
}

void Tour::LookAtPeople()
{
    PeopleView* people = GameMember::Find<PeopleView>();
    std::vector<Data::Person*> free = people->Group().VisibleModels();
    std::ranges::sort(free, {}, [](const Data::Person* person) { return person->Id.Value(); }); // they lie as they have come home
    for (Data::Person* person : free)
    {
        people->CycleTo(person);
        Rest(2.5); // also a healing that they haven't seen yet
        Look(person->Id.Value(), "people canvas");
    }
}

void Tour::LookAtWindows()
{
    for (auto tab : {Data::ShopItemType::Gem, Data::ShopItemType::Resource, Data::ShopItemType::Person})
    {
        GameMember::Find<ShopView>()->Open(tab);
        Rest(2);
        Look(fmt::format("shop {}", int(tab)));
        GoBack();
    }
    // Each way starts from the beach, because GoBack closes everything after it; that is why the
    // settings are opened anew for each of their pages.
    const std::vector<std::vector<const char*>> ways = {
        {"settings key", "settings/body/achievements"},
        {"settings key", "settings/body/language"},
        {"settings key", "settings/body/friends"},
        {"offers button"},
        {"steam engine"},
        {"garden gate"},
        {"camp_fir"},
    };
    for (const auto& way : ways)
    {
        for (const char* step : way)
            if (Tap(step)) Look(step);
        GoBack();
    }
}

// False if the node isn't there, can't be seen or is covered; only a tap that went through is
// given time to open something.
bool Tour::Tap(const char* what)
{
    const Node* node = stage.Find(what);
    if (!node || !Onlooker().Sees(*node)) return false;
    try
    {
        stage.Tap(*node);
    }
    catch (const std::exception&) // something covers it
    {
        return false;
    }
    Rest(2);
    return true;
}

}
