#include "services/outside/GiftBox.h"

#include "engine/core/Log.h"
#include "engine/device/Files.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace ThornwakeIsland
{

using namespace Engine;
using Json = nlohmann::ordered_json;

static std::string Text(const Json& entry, const char* name)
{
    auto found = entry.find(name);
    return found != entry.end() && found->is_string() ? found->get<std::string>() : "";
}

Result<std::vector<ItemInstance>> GiftBox::Read() const
{
    std::vector<ItemInstance> items;
    std::string bytes;
    FileError error = Files::Read(file, bytes);
    if (error.IsMissing()) return items;
    if (error) return Result<std::vector<ItemInstance>>::Failed(error.Words());
    Json json = Json::parse(bytes, nullptr, false);
    if (!json.is_array())
    {
        Log::Error("what the player was given can't be read; it is set aside as " + file + ".damaged");
        Files::Replace(file, file + ".damaged");
        return items;
    }
    for (const Json& entry : json)
        if (entry.is_object()) items.push_back({Text(entry, "id"), Text(entry, "item"), Text(entry, "catalog")});
    return items;
}

Result<Done> GiftBox::Write(const std::vector<ItemInstance>& items) const
{
    Json json = Json::array();
    for (const ItemInstance& item : items) json.push_back({{"id", item.Id}, {"item", item.Item}, {"catalog", item.Catalog}});
    if (FileError error = Files::WriteWhole(file, json.dump(1, ' ', false, Json::error_handler_t::replace)))
        return Result<Done>::Failed(error.Words());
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
