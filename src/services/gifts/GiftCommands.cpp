#include "services/gifts/GiftCommands.h"

#include "content/language/Localization.h"
#include "content/reading/EnumNames.h"
#include "content/reading/Factory.h"
#include "content/reading/Json.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/garden/GardenHelper.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/language/Gain.h"
#include "rules/shop/ShopManager.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/views/GameMember.h"

#include <algorithm>
#include <pugixml.hpp>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Json;
namespace ItemExtension = Logic::ItemExtension;

std::optional<int> GiftCommand::WholeOf(const Json& parameter)
{
    return Data::Numbers::ReadInt(parameter.AsText());
}

void GiftCommand::Need(bool isThere, const char* what)
{
    if (!isThere) throw Data::ContentError(std::string("it lacks ") + what);
}

namespace
{

Data::Base* ObjectOf(const Json& parameters, const char* name = "id")
{
    return Collection::GetObject(parameters[name].AsText());
}

// What one gift makes is bounded, or it could fill the island.
int CountOf(const Json& parameters)
{
    std::optional<int> count = GiftCommand::WholeOf(parameters["num"]);
    GiftCommand::Need(count.has_value(), "num");
    return std::clamp(*count, 0, Logic::BuffHelper::MostInAGift);
}

// ---- Commands ----

GiftOutcome Paradrop(const Json&, const CatalogItem& gift)
{
    if (!GiftCommands::Paradrop) return GiftOutcome::Kept;
    GiftCommands::Paradrop(gift.Data);
    return GiftOutcome::Given;
}

GiftOutcome PayingUser(const Json&, const CatalogItem&)
{
    Collection::SetIsPayingUser(true);
    Game::ScheduleAutoSave();
    return GiftOutcome::Given;
}

GiftOutcome AddMemory(const Json& parameters, const CatalogItem&)
{
    std::string memory = parameters["id"].AsText();
    Data::Base* target = ObjectOf(parameters, "target");
    if (target && !memory.empty()) target->Memory.Add(memory);
    return GiftOutcome::Given;
}

GiftOutcome GardenReward(const Json& parameters, const CatalogItem&)
{
    std::optional<int> amount = GiftCommand::WholeOf(parameters["amount"]);
    if (!amount || parameters["type"].IsNone()) return GiftOutcome::Given;
    pugi::xml_document document;
    pugi::xml_node gain = document.append_child("gain"), reward = gain.append_child("gardenReward");
    reward.append_attribute("type") = parameters["type"].AsText().c_str();
    reward.append_attribute("amount") = *amount;
    Logic::Gain(gain).Apply(nullptr);
    return GiftOutcome::Given;
}

GiftOutcome Unlock(const Json& parameters, const CatalogItem&)
{
    Data::Base* object = ObjectOf(parameters);
    if (object && Logic::LockExtension::IsLocked(object)) Logic::LockExtension::Unlock(object);
    return GiftOutcome::Given;
}

GiftOutcome Lock(const Json& parameters, const CatalogItem&)
{
    Data::Base* object = ObjectOf(parameters);
    if (object && !Logic::LockExtension::IsLocked(object)) Logic::LockExtension::Lock(object);
    return GiftOutcome::Given;
}

GiftOutcome Pearls(const Json& parameters, const CatalogItem&)
{
    Logic::BuffHelper::GeneratePearls(CountOf(parameters));
    Show::Places(Logic::Dial::Forage);
    return GiftOutcome::Given;
}

GiftOutcome Potions(const Json& parameters, const CatalogItem&)
{
    Logic::BuffHelper::GeneratePotions(CountOf(parameters));
    Show::Places(Logic::Dial::Forage);
    return GiftOutcome::Given;
}

// The summer garden begins at another level.
GiftOutcome Garden(const Json& parameters, const CatalogItem&)
{
    Collection::SaveGardenData("garden", Json().Set("levelId", parameters["level"].AsInt()).Write());
    return GiftOutcome::Given;
}

void Give(Data::Item* item, float amount)
{
    ItemExtension::Change(item, {.Current = amount}, Logic::ResourceChangeType::Gain, "Playfab Gift", "Playfab Gift");
}

GiftOutcome FillResource(const Json& parameters, const CatalogItem&)
{
    std::vector<std::string> ids = {parameters["id"].AsText()};
    if (ids.front() == "all")
        ids = {ResourceId::FOOD, ResourceId::WOOD, ResourceId::STONE, ResourceId::ROPE, ResourceId::METAL, ResourceId::COAL};
    for (const std::string& id : ids)
        if (auto* item = Collection::GetObject<Data::Item>(id); item && item->Amount && !item->Amount->Unlimited)
            Give(item, item->Amount->Max - item->Amount->Current());
    return GiftOutcome::Given;
}

GiftOutcome Item(const Json& parameters, const CatalogItem&)
{
    auto* item = Collection::GetObject<Data::Item>(parameters["id"].AsText());
    if (!item) return GiftOutcome::Given;
    std::optional<float> amount = Data::Numbers::ReadFloat(parameters["amount"].AsText());
    GiftCommand::Need(amount.has_value(), "amount");
    Give(item, *amount);
    return GiftOutcome::Given;
}

GiftOutcome Bird(const Json& parameters, const CatalogItem&)
{
    auto skill = Data::ReadEnum<Data::SkillType>(parameters["skill"].AsText());
    auto rarity = Data::ReadEnum<Data::RarityType>(parameters["rarity"].AsText());
    GiftCommand::Need(skill && rarity, "skill or rarity");
    Data::Bird* bird = Logic::GardenHelper::GenerateBird(*skill, *rarity);
    GiftCommand::Need(bird, "a skill that birds have");
    Collection::AddObject(bird);
    Show::Card(bird);
    return GiftOutcome::Given;
}

GiftOutcome EssenceView(const Json&, const CatalogItem&)
{
    Collection::World()->UseEssence = true;
    Data::Base* essence = Collection::GetObject("resource_essence");
    if (Logic::LockExtension::IsLocked(essence)) Logic::LockExtension::Unlock(essence);
    GameMember::Redraw(Place::ShopView);
    return GiftOutcome::Given;
}

constexpr GiftCommand Commands[] = {
    {.Name = "paradrop", .Run = &Paradrop, .HasParameters = false},
    {.Name = "paying_user", .Run = &PayingUser, .HasParameters = false},
    {.Name = "essenceView", .Run = &EssenceView, .HasParameters = false},
    {"addMemory", &AddMemory},
    {"gardenReward", &GardenReward},
    {"unlock", &Unlock},
    {"lock", &Lock},
    {"pearls", &Pearls, true},
    {"potions", &Potions, true},
    {"garden", &Garden},
    {"fillRes", &FillResource},
    {"bird", &Bird},
    {"item", &Item},
};

const GiftCommand* FindCommand(std::string_view name)
{
    std::vector<std::span<const GiftCommand>> tables = GiftCommands::OfFeatures;
    tables.push_back(Commands);
    for (std::span<const GiftCommand> table : tables)
        for (const GiftCommand& command : table)
            if (command.Name == name) return &command;
    return nullptr;
}

GiftOutcome Run(const Json& order, const CatalogItem& gift)
{
    const GiftCommand* command = FindCommand(order.Name());
    if (!command) return GiftOutcome::Given;
    try
    {
        GiftCommand::Need(order.IsObject() || !command->HasParameters, "an object of parameters");
        return command->Run(order, gift);
    }
    catch (...)
    {
        Log::CaughtIn("the gift " + gift.Id + ", " + order.Name());
        return command->IsForgiving ? GiftOutcome::Given : GiftOutcome::Ends;
    }
}

}

std::optional<int> GiftCommands::ExecuteItem(const CatalogItem& gift, int from)
{
    Json orders = Json::Read(gift.Data);
    if (orders.IsNone() && !gift.Data.empty()) Log::Error("the gift " + gift.Id + " can't be read");
    int count = orders.IsObject() ? int(orders.Items().size()) : 0;
    for (int place = std::max(from, 0); place < count; ++place)
    {
        GiftOutcome outcome = Run(orders.Items()[size_t(place)], gift);
        if (outcome == GiftOutcome::Kept) return place;
        if (outcome == GiftOutcome::Ends) break;
    }
    return {};
}

}
