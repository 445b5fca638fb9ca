#include "People.h"

#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "rules/work/Work.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using Data::Collection;

People::People()
{
    RegisterTemplates();
    for (const char* id : {"adam", "eve", "cain", "dinah"})
        content += std::string("<person id='") + id + "'><energy current='50' max='50'/>" +
                   "<skill type='explore' current='9' max='10'/><skill type='forage' current='2' max='10'/></person>";
    content = Compile(content + R"(
        <forage id='palm'><amount max='9'/><duration hours='1'/></forage><forage id='reef'><amount max='9'/><duration hours='1'/></forage>
        <init><unlock><one id='palm'/><one id='reef'/><all id='person'/></unlock></init>)");
    Start(content);
    stage.Add("island", [](Engine::Node& root) { IslandScreen::AddPeople(root, {}); });
    people = GameMember::Find<PeopleView>();
    people->Init();
    people->Load();
    stage.Run(1);
}

void People::Begin(const std::string& save)
{
    people->Unload();
    Start(content, save);
    people->Load();
}

Data::Person* People::Who(const std::string& id)
{
    return Collection::GetObject<Data::Person>(id);
}

void People::Send(const std::string& person, const std::string& place)
{
    Logic::Work::Add(Collection::GetObject<Data::Location>(place), Who(person));
}

void People::CallHome(const std::string& place)
{
    Logic::Work::Cancel(Collection::GetObject<Data::Location>(place));
}

std::string People::Cards()
{
    std::string names;
    for (int i = 0; i < people->Total(); ++i) names += (i ? " " : "") + people->Group().Get(people->Current() + i)->Id.Value();
    return names;
}

void People::TakeTopCard()
{
    stage.Press(people->Object->WorldPosition());
    stage.Move(people->Object->WorldPosition() + Engine::Vec2{0, 60}, 0.1);
}

}
