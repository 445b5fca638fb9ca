/*
 * Reads and writes the game's record for its callers: objects, settings, stories, garden saves and
 * live events. Adding or removing an object changes the record first and then raises an event,
 * unless events are silenced. Icons come from a table of sprites that AddIcons has to fill before
 * a lookup can succeed. Such a lookup goes from the object to its icon info and on to the sprite,
 * where one of the current flavor is preferred.
 */
#include "content/store/Collection.h"

#include "content/records/DescriptionInfo.h"
#include "content/records/IconInfo.h"
#include "content/records/game/LiveEvent.h"
#include "content/records/game/Settings.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "engine/core/Log.h"
#include "engine/draw/pictures/Sprites.h"

#include <algorithm>
#include <set>

namespace ThornwakeIsland::Data
{

namespace
{
// Makes a record that outlives every installation.
template<class T> T* MakeForGood()
{
    // One heap for each T, kept until the program ends. It is current only while the record is
    // made; without putting the former one back, later records would land in it too.
    static Engine::RecordHeap heap;
    Engine::RecordHeap* before = Engine::RecordHeap::SetCurrent(&heap);
    T* record = New<T>();
    Engine::RecordHeap::SetCurrent(before);
    return record;
}

// An empty optional means that nothing is stored, so callers can tell that from a stored 0.
template<class V> std::optional<V> Look(const Table<Text, V>& values, std::string_view key)
{
    const V* found = key.empty() ? nullptr : values.Find(key);
    return found ? std::optional(*found) : std::nullopt;
}
}

GameData* Collection::NoGame()
{
    static Data::GameData* none = MakeForGood<Data::GameData>();
    return none;
}

CookBook* Collection::NoContent()
{
    static Data::CookBook* none = MakeForGood<Data::CookBook>();
    return none;
}

void Collection::TryNotifyAdded(Base* object)
{
    // While silences isn't zero the event is dropped, not kept for later.
    if (!silences) OnAdded.Raise(object);
}

void Collection::TryNotifyRemoved(Base* object)
{
    if (!silences) OnRemoved.Raise(object);
}

void Collection::TryNotifyChange(Base* object)
{
    if (!silences) OnChanged.Raise(object);
}

void Collection::AddObject(Base* object)
{
    GameData()->AddObject(object);
    // Told last, so that listeners already find the object in the game.
    TryNotifyAdded(object);
}

void Collection::RemoveObject(Base* object)
{
    GameData()->RemoveObject(object);
    TryNotifyRemoved(object);
}

DescriptionInfo* Collection::GetDescription(const Base* object)
{
    if (const auto* item = As<Item>(object)) return item->DescriptionInfo;
    if (const auto* place = As<Location>(object)) return place->DescriptionInfo;
    if (const auto* person = As<Person>(object)) return person->DescriptionInfo;
    return nullptr;
}

void Collection::Localize()
{
    for (const auto& [id, object] : GameData()->Objects)
        if (DescriptionInfo* info = GetDescription(object)) info->Localize();
}

std::optional<int> Collection::TryGetInt(std::string_view key)
{
    return Look(GameData()->Settings->Ints, key);
}

std::optional<Text> Collection::TryGetString(std::string_view key)
{
    return Look(GameData()->Settings->Strings, key);
}

void Collection::TrySetInt(std::string_view key, int value)
{
    // An empty key is passed over without a word, just as Look finds nothing under one.
    if (!key.empty()) GameData()->Settings->Ints.Set(Text(key), value);
}

void Collection::TrySetString(std::string_view key, Text value)
{
    if (!key.empty()) GameData()->Settings->Strings.Set(Text(key), std::move(value));
}

void Collection::TryRemoveInt(std::string_view key)
{
    GameData()->Settings->Ints.Remove(key);
}

void Collection::TryRemoveString(std::string_view key)
{
    GameData()->Settings->Strings.Remove(key);
}

bool Collection::IsPayingUser()
{
    // Kept as a number, 1 or 0; a game without the entry counts as not paying.
    return TryGetInt(PAYING_USER).value_or(0) != 0;
}

void Collection::SetIsPayingUser(bool value)
{
    TrySetInt(PAYING_USER, value);
}

int Collection::TotalUSDValue()
{
    return TryGetInt(TOTAL_USD_VALUE).value_or(0);
}

void Collection::SetTotalUSDValue(int value)
{
    TrySetInt(TOTAL_USD_VALUE, value);
    // Raised even when the value is the same as before, and silences doesn't hold it back.
    OnTotalUSDValue.Raise();
}

Text Collection::LoadGardenData(std::string_view gardenId)
{
    return gardenId.empty() ? Text() : GameData()->Garden.Get(gardenId);
}

void Collection::SaveGardenData(std::string_view gardenId, std::string_view data)
{
    // Empty data leaves the earlier save as it is, so this can't be used to clear one.
    if (!gardenId.empty() && !data.empty()) GameData()->Garden.Set(Text(gardenId), Text(data));
}

bool Collection::AddStory(std::string_view id, Story* story)
{
    if (!GameData()->Stories.Add(Text(id), story)) return false;
    // Counts successful additions only. RemoveStory doesn't lower it, so it isn't the number of
    // stories waiting.
    ++storiesAdded;
    return true;
}

bool Collection::RemoveStory(std::string_view id)
{
    return GameData()->Stories.Remove(id);
}

std::vector<Story*> Collection::GetStories()
{
    std::vector<Story*> stories = GameData()->Stories.Values();
    // Stable, so equal stories keep their order: with 1, 0.5 and 1 the second comes first, then
    // the first and the third.
    std::ranges::stable_sort(stories, {}, &Story::Progress);
    return stories;
}

std::vector<LiveEvent*> Collection::GetLiveEvents()
{
    return GameData()->LiveEvents.Values();
}

void Collection::TryAddLiveEvent(std::string_view key, LiveEvent* event)
{
    GameData()->LiveEvents.Add(Text(key), event);
}

void Collection::AddIcons(const std::vector<Engine::Sprite*>& icons)
{
    for (Engine::Sprite* sprite : icons)
        if (sprite) sprites.Add(sprite->Name, sprite);
}

void Collection::AddIcons()
{
    AddIcons(Engine::Sprites::Folder(""));
}

Engine::Sprite* Collection::FindIcon(std::string_view id, std::string_view targetFlavor)
{
    static std::string name; // kept between calls, so that those who ask every second need no new memory
    // Id "hut" with flavor "snow" tries "hut_snow" first and falls back to "hut".
    if (!targetFlavor.empty())
        if (Engine::Sprite* flavored = sprites.Get(name.assign(id).append("_").append(targetFlavor))) return flavored;
    Engine::Sprite* icon = sprites.Get(id);
    static std::set<std::string, std::less<>> missing; // named in the log already
    // Each missing id is logged once, and none while the table is still empty.
    if (!icon && !id.empty() && !sprites.IsEmpty() && !missing.contains(id))
        Engine::Log::Warn("There is no icon " + *missing.emplace(id).first);
    return icon;
}

Engine::Sprite* Collection::GetIcon(const Base* object, IconType type)
{
    // Places, people and items are separate branches of Base, so at most one of these casts
    // succeeds.
    const IconInfo* info = nullptr;
    if (auto* location = As<Location>(object)) info = location->IconInfo;
    if (auto* person = As<Person>(object)) info = person->IconInfo;
    if (auto* item = As<Item>(object))
    {
        info = item->IconInfo;
        // Only items have an icon for their group; places and people give their own icon for this
        // type too.
        if (type == IconType::Group) return info ? FindIcon(info->GroupIconId, Flavor) : nullptr;
    }
    return info ? FindIcon(info->IconId, Flavor) : nullptr;
}

Engine::Sprite* Collection::GetIcon(std::string_view idOrName, IconType type)
{
    const Base* object = GetObject(idOrName);
    // What is no object's id is taken as a sprite's name, and type then plays no part.
    return object ? GetIcon(object, type) : FindIcon(idOrName, Flavor);
}

}
