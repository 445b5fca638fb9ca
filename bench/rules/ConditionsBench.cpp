/*
 * Compares two ways of deciding whether a want may come true: the game's own check, and a plain
 * reading of the want's XML with compiled queries. An island of 300 objects is made, then 1,200
 * wants, each kept both as a record and as a parsed document at the same index. Before anything is
 * timed, every want is put to both sides with the same seed, and any difference ends the run. Only
 * then are the two compared for time, and the game's own side for memory.
 */
#include "Measure.h"

#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "rules/language/Check.h"

#include <fmt/format.h>
#include <pugixml.hpp>
#include <stdexcept>

// The conditions that labour asks every second: 24 people with 50 wants each. The opponent keeps each want's document and finds
// its way with compiled queries.
namespace ThornwakeIsland
{

using Data::Base;
using Data::Collection;
using Data::Installation;
using Logic::CheckInfo;

namespace
{

// The opponent. The document is parsed once, when the rule is made, so that only the search and
// the decision are timed.
class XmlRule
{
public:
    explicit XmlRule(const std::string& text) : document(Data::Factory::CreateXmlDocument(text)) {}

    CheckInfo Evaluate() const
    {
        // Compiled at the first call and kept for all rules, so that compiling isn't paid for with
        // each want.
        static const pugi::xpath_query check("//check"), conditions("./*");
        // One number is drawn for each evaluation, even without a chance condition, so that both
        // sides use up the same draws. An empty check leaves this as it is: it may trigger, with
        // progress 1.
        CheckInfo info{true, 1, Engine::Random::Shared().Value()};
        for (const pugi::xpath_node& found : check.evaluate_node(document).node().select_nodes(conditions))
        {
            pugi::xml_node condition = found.node();
            std::string_view name = condition.name();
            if (name == "chance")
                info.CanTrigger = IsInside(condition, info.Random) && info.CanTrigger;
            else if (name == "locationProgress")
            {
                // Asked even when an earlier condition has failed. The progress below is set in
                // either case, so the last condition of this kind decides it: after a failed lock,
                // more="0.7" still gives 0.7.
                info.CanTrigger =
                    All(condition, [&](Base* object)
                        { return IsInside(condition, Logic::BaseExtension::Progress(As<Data::Location>(object)->Amount)); }) &&
                    info.CanTrigger;
                info.Progress = Data::Factory::ReadFloat(condition, "more");
            }
            else if (name == "locationBuilt")
            {
                // Once a condition has failed the buildings are no longer asked, but the progress
                // still becomes 1.
                info.CanTrigger = info.CanTrigger && All(condition, [](Base* object)
                                                         { return Logic::BaseExtension::IsFull(As<Data::Build>(object)->Amount); });
                info.Progress = 1;
            }
            else if (info.CanTrigger && name == "locked")
                info.CanTrigger = All(condition, Logic::LockExtension::IsLocked);
            else if (info.CanTrigger && name == "unlocked")
                info.CanTrigger = All(condition, [](Base* object) { return !Logic::LockExtension::IsLocked(object); });
            else if (info.CanTrigger && name == "itemAmount")
                info.CanTrigger = Collection::GetObject<Data::Item>(condition.attribute("item").value())->Amount->Current() >=
                                  Data::Factory::ReadFloat(condition, "max");
        }
        return info;
    }

private:
    // Both bounds belong to the range, and one that can't be read is open. With more="0.7" and
    // less="0.9", a progress of 0.8 is inside and 0.3 is not.
    static bool IsInside(const pugi::xml_node& condition, float value)
    {
        std::optional<float> less = Data::Numbers::ReadFloat(condition.attribute("less").value());
        std::optional<float> more = Data::Numbers::ReadFloat(condition.attribute("more").value());
        return (!less || value <= *less) && (!more || value >= *more);
    }

    // True when no object says no. Ids that the collection doesn't know are passed over, so a list
    // of none but unknown ids is true as well. It stops at the first no.
    template<class F> static bool All(const pugi::xml_node& condition, F question)
    {
        // A static in a template exists once for each type of question, so each lambda compiles
        // its own query the first time.
        static const pugi::xpath_query selectors(".//one");
        for (const pugi::xpath_node& selector : condition.select_nodes(selectors))
            if (Base* object = Collection::GetObject(selector.node().attribute("id").value()); object && !question(object)) return false;
        return true;
    }

    pugi::xml_document document;
};

// An island of 300 objects, and wants that look like those of the story.
class Wants
{
public:
    Wants()
    {
        Installation::Init();
        for (int i = 0; i < 100; ++i)
        {
            // The amounts run from 0 to 9 of 10, so progress is spread from 0 to 0.9 and no
            // building is ever full.
            Make<Data::Build>(fmt::format("build_house_{}", i))->Amount = MakeAmount(i % 10, 10);
            Make<Data::Explore>(fmt::format("explore_meadow_{}", i))->Amount = MakeAmount(i % 10, 10);
            Make<Data::Resource>(fmt::format("resource_{}", i))->Amount = MakeAmount(i % 10, 10);
        }
        constexpr int People = 24, WantsEach = 50;
        const char* checks[] = {
            R"(<locationBuilt><one id="build_house_{0}"/></locationBuilt>)",
            R"(<locationProgress more="0.4"><one id="explore_meadow_{0}"/></locationProgress>)",
            R"(<chance less="0.01"/><unlocked><one id="build_house_{0}"/></unlocked>)",
            R"(<itemAmount item="resource_{0}" max="5"/><locked><one id="explore_meadow_{0}"/></locked>)",
            R"(<locked><one id="build_house_{0}"/></locked><locationProgress more="0.7" less="0.9"><one id="explore_meadow_{0}"/></locationProgress>)",
        };
        // The five checks take turns, and the step of 7 spreads them over the objects so that
        // limits are met from both sides. Want 3 asks for 5 of resource_21, which holds 1. Want 8
        // asks the same of resource_56, which holds 6.
        for (int i = 0; i < People * WantsEach; ++i)
        {
            Data::Want& want = *New<Data::Want>();
            want.Content =
                fmt::format(R"(<want id="want_{0}" count="infinite"><trigger><one id="person_{1}"/></trigger><check>)", i, i % People) +
                fmt::format(fmt::runtime(checks[i % std::size(checks)]), i * 7 % 100) +
                fmt::format(R"(</check><gain><unlock><one id="build_house_{0}"/><one id="explore_meadow_{0}"/></unlock></gain></want>)",
                            i % 100);
            wants.push_back(&want);
            // Added in step with the wants: Verify relies on both lists having the same want at
            // the same index.
            rules.emplace_back(want.Content.Value());
        }
    }
    ~Wants() { Installation::Init(); }

    void Check() const
    {
        for (Data::Want* want : wants) Bench::Keep(Logic::Check::Parse(*want, nullptr).CanTrigger);
    }
    void CheckXml() const
    {
        for (const XmlRule& rule : rules) Bench::Keep(rule.Evaluate().CanTrigger);
    }

    // Both must come to the same, with the same draws.
    void Verify() const
    {
        for (size_t i = 0; i < wants.size(); ++i)
        {
            Engine::Random::Shared().Seed(i);
            CheckInfo mine = Logic::Check::Parse(*wants[i], nullptr);
            // One more draw shows how far the generator has come. If one side had drawn more often
            // than the other, the next numbers would differ even where the answers agree.
            int next = Engine::Random::Shared().Range(0, 1 << 30);
            Engine::Random::Shared().Seed(i);
            CheckInfo theirs = rules[i].Evaluate();
            // Compared exactly, without tolerance. The draw stands last, right after the other
            // side's evaluation, and nothing else may draw in between.
            if (mine.CanTrigger != theirs.CanTrigger || mine.Progress != theirs.Progress || mine.Random != theirs.Random ||
                next != Engine::Random::Shared().Range(0, 1 << 30))
                throw std::logic_error("the two understand this differently: " + wants[i]->Content.Value());
        }
    }

private:
    static Data::Amount* MakeAmount(int current, int max)
    {
        auto* amount = New<Data::Amount>();
        amount->RawCurrent = float(current);
        amount->Max = float(max);
        return amount;
    }

    template<class T> static T* Make(const std::string& id)
    {
        T* object = New<T>();
        object->Id = id;
        object->Group = "thing";
        object->Lock = New<Data::Lock>();
        // The last character of the id is a digit, and its code is even for even digits, so the
        // states alternate: 0 for build_house_4, 1 for build_house_5.
        object->Lock->State = id.back() % 2;
        Collection::AddObject(object);
        return object;
    }

    std::vector<Data::Want*> wants;
    std::vector<XmlRule> rules;
};

}

MEASURE(Conditions)
{
    Wants wants;
    // A comparison of speed means something only when both give the same answers.
    wants.Verify();
    Bench::Compare(
        "conditions of a second of labour", [&] { wants.Check(); }, "documents with compiled queries", [&] { wants.CheckXml(); }, 0.15);
    Bench::AtMost("  memory asked for in it", Bench::Allocations([&] { wants.Check(); }), "times", 0);
}

}
