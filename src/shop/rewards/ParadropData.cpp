#include "shop/rewards/ParadropData.h"

#include "content/reading/Json.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>

namespace ThornwakeIsland
{

using Data::Collection;
using Data::Json;
using Engine::Random;

namespace
{

struct Range
{
    int Least, Most;
};

int Whole(const Json& number)
{
    return int(std::clamp(number.AsNumber(), -1e9, 1e9));
}

Range ReadRange(const Json& range)
{
    int least = Whole(range["min"]);
    return {least, std::max(least, Whole(range["max"]))};
}

int DrawCount(Range range)
{
    return std::clamp(Random::Shared().Range(range.Least, range.Most + 1), 0, Logic::BuffHelper::MostInAGift);
}

void DrawGems(ParadropData& crate, Range range)
{
    Data::ItemModifier gems = ShopManager::GenerateGems(range.Least, range.Most, GlobalSettings::GetValue(GlobalSettings::AD_PARADROP_EXP));
    crate.type = ParadropType::Resource;
    crate.item = ResourceId::GEM;
    crate.count = int(gems.Current);
}

// Instead of what the island has no use or no room for.
void DrawGems(ParadropData& crate)
{
    DrawGems(crate, {GlobalSettings::GetValue(GlobalSettings::AD_PARADROP_MIN), GlobalSettings::GetValue(GlobalSettings::AD_PARADROP_MAX)});
}

// The range is in thousandths of what can be stored, times ten.
void DrawResource(ParadropData& crate, Range range)
{
    float share = Random::Shared().Range(float(range.Least), float(range.Most)) / 1000 * 10;
    auto units = [share](const Data::Resource* resource)
    { return resource->Amount ? std::clamp(Engine::Round(resource->Amount->Max * share), 0.0f, 1e9f) : 0; };
    const Data::Resource* resource = Logic::BuffHelper::GetResourceWithRoom(units);
    if (!resource) return DrawGems(crate);
    crate.item = resource->Id.Value();
    crate.count = int(units(resource));
}

bool IsOfUse(ParadropType type)
{
    const Data::World* world = Collection::World();
    return type == ParadropType::Pearl ? world->UsePearls : type != ParadropType::Potion || world->UseHeal;
}

}

std::optional<ParadropData> ParadropData::Parse(std::string_view gift)
{
    Json paradrop = Json::Read(gift)["paradrop"];
    std::optional<ParadropType> type = Data::ReadEnum<ParadropType>(paradrop["type"].AsText());
    const Json& data = paradrop["data"];
    std::string id = data["id"].AsText();
    if (!type || id.empty()) return std::nullopt;

    const Json& amount = !data["current"].IsNone() ? data["current"] : !data["percentMax"].IsNone() ? data["percentMax"] : data["count"];
    Range range = ReadRange(amount);
    ParadropData crate;
    crate.type = *type;
    if (!amount["skill"].IsNone())
    {
        std::optional<Data::SkillType> skill = Data::ReadEnum<Data::SkillType>(amount["skill"].AsText());
        if (!skill || !Logic::BuffHelper::HasPearl(*skill)) return std::nullopt;
        crate.skillType = *skill;
    }

    if (!IsOfUse(*type))
        DrawGems(crate);
    else if (*type != ParadropType::Resource)
        crate.count = DrawCount(range);
    else if (id == ResourceId::GEM)
        DrawGems(crate, range);
    else if (id == ResourceId::RANDOM)
        DrawResource(crate, range);
    return crate.count > 0 ? std::optional(crate) : std::nullopt;
}

}
