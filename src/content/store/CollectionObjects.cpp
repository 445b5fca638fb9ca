#include "content/records/Base.h"
#include "content/store/Collection.h"

#include <stdexcept>

// Objects and their groups.
namespace ThornwakeIsland::Data
{

namespace
{
// Makes a record that outlives every installation.
template<class T> T* MakeForGood()
{
    static Engine::RecordHeap heap;
    Engine::RecordHeap* before = Engine::RecordHeap::SetCurrent(&heap);
    T* record = New<T>();
    Engine::RecordHeap::SetCurrent(before);
    return record;
}
}

Data::GameData* Collection::NoGame()
{
    static Data::GameData* none = MakeForGood<Data::GameData>();
    return none;
}

const Data::CookBook& Collection::Content()
{
    static const Data::CookBook* none = MakeForGood<Data::CookBook>();
    return cookBook ? *cookBook : *none;
}

void Collection::AddObject(Data::GameData* gameData, Base* object)
{
    if (!gameData->Objects.Add(object->Id, object))
        throw std::invalid_argument("the game has an object \"" + object->Id.Value() + "\" already");
    AddToGroup(gameData, object->Group, object);
    TryNotifyAdded(object);
}

void Collection::RemoveObject(Data::GameData* gameData, Base* object)
{
    gameData->Objects.Remove(object->Id);
    RemoveFromGroup(gameData, object->Group, object);
    gameData->Selected.RemoveIf([&](const auto& choice) { return choice.Value == object; });
    TryNotifyRemoved(object);
}

void Collection::AddToGroup(Data::GameData* gameData, const Text& groupId, Base* object)
{
    if (List<Base*>* group = gameData->Groups.Find(groupId))
        group->Add(object);
    else
        gameData->Groups.Add(groupId, {object});
}

// A group goes with its last member.
void Collection::RemoveFromGroup(Data::GameData* gameData, const Text& groupId, Base* object)
{
    List<Base*>* group = gameData->Groups.Find(groupId);
    if (!group) return;
    group->Remove(object);
    if (group->IsEmpty()) gameData->Groups.Remove(groupId);
}

void Collection::SetSelected(std::string_view groupId, Base* object)
{
    if (object)
        GameData()->Selected.Set(Text(groupId), object);
    else
        GameData()->Selected.Remove(groupId);
}

void Collection::TryNotifyAdded(Base* object)
{
    if (!IsLoading) OnAdded.Raise(object);
}

void Collection::TryNotifyRemoved(Base* object)
{
    if (!IsLoading) OnRemoved.Raise(object);
}

void Collection::TryNotifyChange(Base* object)
{
    if (!IsLoading) OnChanged.Raise(object);
}

}
