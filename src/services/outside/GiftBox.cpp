#include "services/outside/GiftBox.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Json;

Result<std::vector<ItemInstance>> GiftBox::Read() const
{
    std::vector<ItemInstance> items;
    std::string bytes;
    FileError error = Files::Read(file, bytes);
    if (error.IsMissing()) return items;
    if (error) return Result<std::vector<ItemInstance>>::Failed(error.Words());
    Json json = Json::Read(bytes);
    if (json.IsNone())
    {
        Log::Error("what the player was given can't be read; it is set aside as " + file + ".damaged");
        Files::Replace(file, file + ".damaged");
        return items;
    }
    for (const Json& entry : json.Items()) items.push_back({entry["id"].AsText(), entry["item"].AsText(), entry["catalog"].AsText()});
    return items;
}

Result<Done> GiftBox::Write(const std::vector<ItemInstance>& items) const
{
    std::vector<Json> entries;
    for (const ItemInstance& item : items) entries.push_back(Json().Set("id", item.Id).Set("item", item.Item).Set("catalog", item.Catalog));
    if (FileError error = Files::WriteWhole(file, Json(entries).Write())) return Result<Done>::Failed(error.Words());
    return Done();
}

Result<Done> GiftBox::Put(const ItemInstance& item) const
{
    auto items = Read();
    if (!items) return Result<Done>::Failed(items.Error);
    if (std::ranges::count(*items, item.Id, &ItemInstance::Id)) return Done();
    items.Value->push_back(item);
    return Write(*items);
}

Result<Done> GiftBox::Take(const std::string& instance) const
{
    auto items = Read();
    if (!items) return Result<Done>::Failed(items.Error);
    if (!std::erase_if(*items.Value, [&](auto& item) { return item.Id == instance; }))
        return Result<Done>::Failed("there is no " + instance);
    return Write(*items);
}

}
