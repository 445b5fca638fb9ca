#include "content/records/game/LiveEvent.h"
#include "content/records/game/Settings.h"
#include "content/records/recipes/ShopItem.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"

#include <algorithm>
#include <stdexcept>

// Small values, gardens, running stories, timed events and the shop's catalog.
namespace ThornwakeIsland::Data
{

namespace
{
template<class V> std::optional<V> Look(const Table<Text, V>& values, std::string_view key)
{
    const V* found = key.empty() ? nullptr : values.Find(key);
    return found ? std::optional(*found) : std::nullopt;
}

template<class V> std::vector<V> ValuesOf(const Table<Text, V>& table)
{
    std::vector<V> values;
    values.reserve(size_t(table.Count()));
    for (const auto& entry : table) values.push_back(entry.Value);
    return values;
}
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
    OnTotalUSDValue.Raise();
}

Text Collection::LoadGardenData(std::string_view gardenId)
{
    return gardenId.empty() ? Text() : GameData()->Garden.Get(gardenId);
}

void Collection::SaveGardenData(std::string_view gardenId, std::string_view data)
{
    if (!gardenId.empty() && !data.empty()) GameData()->Garden.Set(Text(gardenId), Text(data));
}

bool Collection::AddStory(std::string_view id, Story* story)
{
    if (!GameData()->Stories.Add(Text(id), story)) return false;
    ++storiesAdded;
    return true;
}

bool Collection::RemoveStory(std::string_view id)
{
    return GameData()->Stories.Remove(id);
}

std::vector<Story*> Collection::GetStories()
{
    std::vector<Story*> stories = ValuesOf(GameData()->Stories);
    std::ranges::stable_sort(stories, {}, &Story::Progress);
    return stories;
}

std::vector<LiveEvent*> Collection::GetLiveEvents()
{
    return ValuesOf(GameData()->LiveEvents);
}

void Collection::TryAddLiveEvent(std::string_view key, LiveEvent* event)
{
    GameData()->LiveEvents.Add(Text(key), event);
}

void Collection::AddShopItem(ShopItem* item)
{
    if (!cookBook->ShopItems.Add(item->Id, item)) throw std::invalid_argument("the shop has an item \"" + item->Id.Value() + "\" already");
}

ShopItem* Collection::GetShopItem(std::string_view id)
{
    return Content().ShopItems.Get(id);
}

std::vector<ShopItem*> Collection::GetShopItems()
{
    return ValuesOf(Content().ShopItems);
}

}
