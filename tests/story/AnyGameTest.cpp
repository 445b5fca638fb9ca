#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "support/Storytellers.h"

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Logic;

// Players who send anybody anywhere, on an island where anything may happen.
class AnyGame : public Storytellers
{
protected:
    int Decide(const std::string&, int answers) override { return chance.Range(1, answers + 1); }

    template<class T> T* Draw(const std::vector<T*>& list) { return list[size_t(chance.Range(0, int(list.size())))]; }

    void SendSomebodySomewhere()
    {
        std::vector<Data::Location*> places;
        for (const char* group : {"explore", "forage", "build", "labor"})
            for (Data::Location* place : Collection::GetGroup<Data::Location>(group))
                if (!LockExtension::IsLocked(place)) places.push_back(place);
        Data::Person* person = Draw(Collection::GetGroup<Data::Person>("person"));
        bool isThere = PersonExtension::IsAvailable(person) && !PersonExtension::IsDead(person);
        if (isThere && (!person->Assignment || person->Assignment->Type == Data::AssignmentType::Permanent))
            Send(person, Draw(places)->Id.View());
        Work::SendAll();
    }

    void LetSomethingHappen()
    {
        static constexpr const char* Events[] = {
            "<energyModifier current='-99'><known id='person' num='1'/></energyModifier>",
            // An upgrade puts empty machines away.
            R"(<unlock><unknown id='person' num='1'/><not id='person_weak_adam'/>
               <not id='mech_2'/><not id='mech_7'/><not id='mech_8'/></unlock>)",
            "<lock><known id='person' num='1'/></lock>",
            "<lock><known id='forage' num='1'/></lock>",
            "<lock><known id='labor' num='1'/></lock>",
            "<itemModifier current='60'><known id='resource'/></itemModifier>",
            "<upgrade from='person_adam' to='person_teddy'/>",
            "<upgrade from='labor_food_1' to='labor_wood_1'/>",
            "<pearls num='1'/><potions num='1'/><world useParts='true'/>",
        };
        if (size_t event = size_t(chance.Range(0, 150)); event < std::size(Events)) Play(Events[event]);
    }

    // Who is lost, in two places or somewhere else than their place says; and stocks that can't be.
    static std::string Disorder()
    {
        std::string disorder;
        auto note = [&](bool isWrong, const char* what, const Data::Base* who)
        {
            if (isWrong) disorder += std::string(what) + " " + who->Id.Value() + "; ";
        };
        std::map<const Data::Person*, int> seats;
        for (const Data::Assignment* work : Collection::Assignments())
        {
            note(!Work::Find(work->Location->Assignment), "nobody knows of the work at", work->Location);
            for (const Data::Person* person : work->People) note(++seats[person] > 1, "in two places:", person);
        }
        for (const Data::Person* person : Collection::GetGroup<Data::Person>("person"))
        {
            note(bool(person->Assignment) != (seats[person] > 0), "lost:", person);
            note(person->Assignment && !Work::Verify(person), "at work nowhere:", person);
            bool isHelpless = PersonExtension::IsAvailable(person) && PersonExtension::IsDead(person);
            note(isHelpless && !PersonExtension::IsHealing(person), "left to die:", person);
        }
        for (const Data::Item* item : Collection::GetGroup<Data::Item>("resource"))
            note(item->Amount->RawCurrent != item->Amount->Current(), "out of bounds:", item);
        return disorder;
    }

    Engine::Random chance{0};
};

TEST_F(AnyGame, LosesNobody)
{
    std::string errors;
    Engine::Trackable listener;
    Engine::Log::Line.Add(&listener,
                          [&](Engine::Log::Level level, const std::string& line)
                          {
                              if (level != Engine::Log::Level::Info) errors += line + "; ";
                          });
    for (uint64_t seed = 1; seed <= 10; ++seed)
    {
        chance.Seed(seed);
        Quit();
        Open(Shipped());
        for (int step = 0; step < 1000; ++step)
        {
            SendSomebodySomewhere();
            LetSomethingHappen();
            Tick(chance.Range(0, 10) ? 1 : chance.Range(1, 5000));
            ASSERT_EQ(Disorder() + errors, "") << "seed " << seed << ", step " << step;
            if (step % 100) continue;

            std::string people = Whereabouts();
            const bool isUpgrade = step % 200 == 0; // to the same content once more
            Restart(TimeSpan::FromMinutes(chance.Range(0, 60)), isUpgrade);
            ASSERT_EQ(Disorder() + errors, "") << "after a restart, seed " << seed << ", step " << step;
            ASSERT_EQ(Whereabouts(), people) << "after a restart, seed " << seed << ", step " << step;
        }
    }
}

}
