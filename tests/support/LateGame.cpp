#include "support/LateGame.h"

#include "save/TypeKeys.h"

#include <fmt/format.h>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Data;

namespace
{

const DateTime Noon = Engine::UnixEpoch + TimeSpan::FromDays(20000.5);

class Maker
{
public:
    GameData* Make(int size)
    {
        for (int i = 0; i < 250 * size; ++i) AddItem(i);
        for (int i = 0; i < 120 * size; ++i) AddPerson(i);
        for (int i = 0; i < 300 * size; ++i) AddExplore(i);
        for (int i = 0; i < 500 * size; ++i) AddForage(i);
        for (int i = 0; i < 550 * size; ++i) AddBuild(i);
        for (int i = 0; i < 160 * size; ++i) AddLabor(i);
        for (int i = 0; i < 80 * size; ++i) AddWork(i);
        for (int i = 0; i < 25 * size; ++i) AddStory(i);
        for (int i = 0; i < 1500 * size; ++i) game->WantAmounts.Add(fmt::format("want_{}_of_the_island", i), NewAmount(0, 1, 1));
        for (int i = 0; i < 40 * size; ++i) game->Achievements.Add({fmt::format("achievement_{}", i), float(i), i % 3 == 0});
        for (int i = 0; i < 30 * size; ++i)
        {
            game->Settings->Strings.Add(fmt::format("setting_{}", i), fmt::format("{{\"seen\":{},\"at\":\"beach\"}}", i));
            game->Settings->Ints.Add(fmt::format("count_{}", i), i);
        }
        AddRest(size);
        return game;
    }

private:
    static Amount* NewAmount(float min, float max, float current)
    {
        auto* amount = New<Amount>();
        amount->Min = min, amount->Max = max, amount->RawCurrent = current;
        return amount;
    }

    ItemAmount* NewItemAmount(int item, float max, float current)
    {
        auto* amount = New<ItemAmount>();
        amount->Max = max, amount->RawCurrent = current;
        amount->Item = items[size_t(item) % items.size()];
        return amount;
    }

    static Duration* NewDuration(int minutes)
    {
        auto* duration = New<Duration>();
        duration->Hours = minutes / 60, duration->Minutes = minutes % 60;
        return duration;
    }

    // What the content says of every object, and a save leaves out.
    template<class T> void Describe(T* object, int i)
    {
        object->DescriptionInfo = New<DescriptionInfo>();
        object->DescriptionInfo->TitleId = 30000 + i;
        object->DescriptionInfo->Title = "A place of which much could be told";
        object->IconInfo = New<IconInfo>();
        object->IconInfo->IconId = object->Id;
    }

    void Add(Base* object, const char* group, int i)
    {
        object->Id = fmt::format("{}_{}_{}", group, i, i % 7 ? "of_the_north_coast" : "near_the_camp");
        object->Group = group;
        object->Lock = New<Lock>();
        object->Lock->State = i % 4 == 0;
        object->Lock->Count = 1;
        object->CreationTime = Noon + TimeSpan{i * 123'456'789ll};
        if (i % 5 == 0) object->Memory = {"seen"};
        game->Objects.Add(object->Id, object);
        if (auto* members = game->Groups.Find(group))
            members->Add(object);
        else
            game->Groups.Add(group, {object});
    }

    template<class T> T* AddItemOf(const char* group, int i)
    {
        auto* item = New<T>();
        Add(item, group, i);
        Describe(item, i);
        item->Amount = NewAmount(0, 240, float(i % 240));
        items.push_back(item);
        return item;
    }

    void AddItem(int i)
    {
        switch (i % 7)
        {
        case 0: AddItemOf<Resource>("resource", i); break;
        case 1: AddItemOf<Part>("part", i)->Type = PartType(i % 4); break;
        case 2: AddItemOf<Key>("key", i)->Visible = true; break;
        case 3: AddItemOf<Tool>("tool", i)->SkillModifiers = {NewSkillModifier(i)}; break;
        case 4: AddItemOf<Hat>("hat", i)->SkillModifiers = {NewSkillModifier(i)}; break;
        case 5: AddItemOf<Buff>("buff", i)->Modifiers = {NewSkillModifier(i), New<EnergyModifier>(), New<DurationModifier>()}; break;
        case 6:
            auto* food = AddItemOf<Food>("food", i);
            food->HealthModifiers = {New<HealthModifier>()};
            food->EnergyModifiers = {New<EnergyModifier>()};
        }
    }

    static SkillModifier* NewSkillModifier(int i)
    {
        auto* modifier = New<SkillModifier>();
        modifier->Current = float(i % 5);
        modifier->Type = SkillType(i % 6);
        return modifier;
    }

    template<class T> T* AddPersonOf(const char* group, int i)
    {
        auto* person = New<T>();
        Add(person, group, i);
        Describe(person, i);
        person->Energy = New<Energy>();
        person->Energy->Max = 100, person->Energy->RawCurrent = float(i % 100);
        for (int type = 1; type < 6; ++type)
        {
            auto* skill = New<Skill>();
            skill->Type = SkillType(type);
            skill->Max = 200, skill->RawCurrent = float(i * type % 200);
            person->Skills.Add(skill);
        }
        people.push_back(person);
        return person;
    }

    void AddPerson(int i)
    {
        if (i % 20 == 0)
        {
            auto* bird = AddPersonOf<Bird>("bird", i);
            bird->Generated = "bird";
            bird->Points = NewItemAmount(i, 10, 3);
            bird->Charge = NewAmount(0, 1, 1);
            return;
        }
        if (i % 20 == 1)
        {
            auto* mech = AddPersonOf<Mech>("mech", i);
            mech->Items = {items[size_t(i) % items.size()]};
            mech->Crew = {people.front()};
            return;
        }
        auto* person = AddPersonOf<Person>("person", i);
        person->Vanilla = true;
        person->LookInfo = New<LookInfo>();
        person->LookInfo->BodyIconId = "body";
        person->Equipment = New<Equipment>();
        person->Equipment->CanEquipTool = true;
        person->Equipment->Tool = As<Tool>(items[3]);
        auto* rehab = New<Rehab>();
        Add(rehab, "rehab", i);
        Describe(rehab, i);
        rehab->DeathCounter = i % 9;
        rehab->Duration = NewDuration(60);
    }

    void AddExplore(int i)
    {
        auto* explore = i % 50 == 0   ? New<HuntExplore>()
                        : i % 50 == 1 ? New<PirateExplore>()
                        : i % 50 == 2 ? New<FriendExplore>()
                                      : New<Explore>();
        Add(explore, "explore", i);
        AddPlace(explore, i);
        explore->SlotId = i;
        explore->Discover = New<Discover>();
        explore->Discover->Group = "discover";
        explore->Discover->Lock = New<Lock>();
        explore->Discover->Amount = explore->Amount;
        explore->Discover->Duration = explore->Duration;
        explore->Discover->Cost = explore->Cost;
        explore->Search = New<Search>();
        explore->Search->Lock = New<Lock>();
        explore->Search->Duration = NewDuration(i);
        explore->Search->Parts = {NewItemAmount(i, 3, 1), NewItemAmount(i + 1, 3, 2)};
    }

    void AddPlace(Location* place, int i)
    {
        Describe(place, i);
        place->Amount = NewAmount(0, 30, float(i % 31));
        place->Duration = NewDuration(i);
        place->Cost = {NewItemAmount(i, 10, 10)};
    }

    void AddForage(int i)
    {
        auto* forage = New<Forage>();
        Add(forage, "forage", i);
        AddPlace(forage, i);
        forage->ItemAmount = NewItemAmount(i, 12, 12);
    }

    void AddBuild(int i)
    {
        auto* build = New<Build>();
        Add(build, "build", i);
        AddPlace(build, i);
        build->Tier = New<Tier>();
        build->Tier->Id = "hut";
        build->Tier->Category = BuildCategory(i % 18);
        build->Parts = {NewItemAmount(i, 1, 0)};
        build->SlotId = i;
    }

    void AddLabor(int i)
    {
        auto* labor = New<Labor>();
        Add(labor, "labor", i);
        Describe(labor, i);
        labor->Amount = NewAmount(0, 0, 0);
        labor->Amount->Unlimited = true;
        labor->ItemModifier = New<ItemModifier>();
        labor->ItemModifier->Item = items[size_t(i) % items.size()];
        labor->Slots = labor->Limit = 3;
        labor->BaseFactor = 5;
        labors.push_back(labor);
    }

    void AddWork(int i)
    {
        auto* work = New<Assignment>();
        work->State = AssignmentState::Working;
        work->Type = i % 2 ? AssignmentType::Permanent : AssignmentType::Duration;
        work->Start = Noon + TimeSpan{i * 987'654'321ll};
        work->Progress = 0.01 * i;
        work->Location = labors[size_t(i) % labors.size()];
        work->Location->Assignment = work;
        auto* person = people[size_t(i) % people.size()];
        work->People = {person};
        work->TimeStamps.Add(person, work->Start);
        person->Assignment = work;
        game->Assignments.Add(work);
    }

    void AddStory(int i)
    {
        auto* story = New<Story>();
        story->Id = fmt::format("story_{}", i);
        story->Generated = i % 5 ? "" : "pearl";
        story->Location = labors[size_t(i) % labors.size()];
        story->Location->Stories = {story};
        story->People = {people[size_t(i) % people.size()]};
        for (int page = 0; page < 20; ++page)
            story->Telling = story->Telling.Or("") + fmt::format("<page number='{}'><description i18n='{}'/><choice taken='{}'/></page>",
                                                                 page, 40000 + i * page, page % 3);
        story->Content = story->Telling;
        game->Stories.Add(story->Id, story);
    }

    void AddRest(int size)
    {
        game->UID = "7f1e8a52-0000-4000-8000-3b7a4f6f1d20";
        game->Selected.Add("person", people[0]);
        game->Garden.Add("garden", std::string(size_t(2000 * size), '7'));
        for (int i = 0; i < 4 * size; ++i)
        {
            auto* event = New<LiveEvent>();
            event->Name = fmt::format("event_{}", i);
            event->State = LiveEventState::Ended;
            event->Start = Noon;
            event->Before = "2025";
            game->LiveEvents.Add(event->Name, event);
        }
        World* world = game->World;
        world->UseParts = world->UseBottle = world->UseHunt = true;
        world->BottleEffect = New<TimedEffect>();
        world->BottleEffect->EffectEnd = Noon;
        world->LaborTracking = New<LaborTracking>();
        world->LaborTracking->Start = Noon;
        world->LaborTracking->Production = {New<ItemModifier>()};
        world->GameStart = Noon;
        world->TimeOffset = TimeSpan{12'345'678};
    }

    GameData* game = New<GameData>();
    std::vector<Item*> items;
    std::vector<Person*> people;
    std::vector<Labor*> labors;
};

}

GameData* MakeLateGame(int size)
{
    return Maker().Make(size);
}
