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
#include "events/pirates/PirateManager.h"
#include "hunt/HuntManager.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/garden/GardenHelper.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/language/Gain.h"
#include "rules/shop/ShopManager.h"
#include "rules/shop/StorePurchase.h"
#include "shop/store/BillingManager.h"
#include "story/StoryManager.h"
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

namespace
{

enum class Outcome
{
    Given,
    Ends, // nothing that stands behind it is given
    Kept  // not now
};

// A parameter that is a number, which has to be written as a text.
std::optional<int> WholeOf(const Json& parameter)
{
    return Data::Numbers::ReadInt(parameter.AsText());
}

Data::Base* ObjectOf(const Json& parameters, const char* name = "id")
{
    return Collection::GetObject(parameters[name].AsText());
}

void Need(bool isThere, const char* what)
{
    if (!isThere) throw Data::ContentError(std::string("it lacks ") + what);
}

// What one gift makes is bounded, or it could fill the island.
int CountOf(const Json& parameters)
{
    std::optional<int> count = WholeOf(parameters["num"]);
    Need(count.has_value(), "num");
    return std::clamp(*count, 0, Logic::BuffHelper::MostInAGift);
}

// ---- Commands ----

Outcome Paradrop(const Json&, const CatalogItem& gift)
{
    if (!GiftCommands::Paradrop) return Outcome::Kept;
    GiftCommands::Paradrop(gift.Data);
    return Outcome::Given;
}

Outcome PayingUser(const Json&, const CatalogItem&)
{
    Collection::SetIsPayingUser(true);
    Game::ScheduleAutoSave();
    return Outcome::Given;
}

Outcome AddMemory(const Json& parameters, const CatalogItem&)
{
    std::string memory = parameters["id"].AsText();
    Data::Base* target = ObjectOf(parameters, "target");
    if (target && !memory.empty()) target->Memory.Add(memory);
    return Outcome::Given;
}

Outcome GardenReward(const Json& parameters, const CatalogItem&)
{
    std::optional<int> amount = WholeOf(parameters["amount"]);
    if (!amount || parameters["type"].IsNone()) return Outcome::Given;
    pugi::xml_document document;
    pugi::xml_node gain = document.append_child("gain"), reward = gain.append_child("gardenReward");
    reward.append_attribute("type") = parameters["type"].AsText().c_str();
    reward.append_attribute("amount") = *amount;
    Logic::Gain(gain).Apply(nullptr);
    return Outcome::Given;
}

Outcome Unlock(const Json& parameters, const CatalogItem&)
{
    Data::Base* object = ObjectOf(parameters);
    if (object && Logic::LockExtension::IsLocked(object)) Logic::LockExtension::Unlock(object);
    return Outcome::Given;
}

Outcome Lock(const Json& parameters, const CatalogItem&)
{
    Data::Base* object = ObjectOf(parameters);
    if (object && !Logic::LockExtension::IsLocked(object)) Logic::LockExtension::Lock(object);
    return Outcome::Given;
}

Outcome Hunt(const Json& parameters, const CatalogItem&)
{
    if (!HuntManager::GetState().Data) return Outcome::Ends;
    if (std::optional<int> level = WholeOf(parameters["level"])) HuntManager::SetLevel(*level);
    const Json& monster = parameters["monster"];
    if (std::optional<int> amount = WholeOf(monster["amount"])) HuntManager::AddMonsterKills(monster["id"].AsText(), *amount);
    return Outcome::Given;
}

Outcome Pearls(const Json& parameters, const CatalogItem&)
{
    Logic::BuffHelper::GeneratePearls(CountOf(parameters));
    Show::Places(Logic::Dial::Forage);
    return Outcome::Given;
}

Outcome Potions(const Json& parameters, const CatalogItem&)
{
    Logic::BuffHelper::GeneratePotions(CountOf(parameters));
    Show::Places(Logic::Dial::Forage);
    return Outcome::Given;
}

// The summer garden begins at another level.
Outcome Garden(const Json& parameters, const CatalogItem&)
{
    Collection::SaveGardenData("garden", Json().Set("levelId", parameters["level"].AsInt()).Write());
    return Outcome::Given;
}

void Give(Data::Item* item, float amount)
{
    ItemExtension::Change(item, {.Current = amount}, Logic::ResourceChangeType::Gain, "Playfab Gift", "Playfab Gift");
}

Outcome FillResource(const Json& parameters, const CatalogItem&)
{
    std::vector<std::string> ids = {parameters["id"].AsText()};
    if (ids.front() == "all")
        ids = {ResourceId::FOOD, ResourceId::WOOD, ResourceId::STONE, ResourceId::ROPE, ResourceId::METAL, ResourceId::COAL};
    for (const std::string& id : ids)
        if (auto* item = Collection::GetObject<Data::Item>(id); item && item->Amount && !item->Amount->Unlimited)
            Give(item, item->Amount->Max - item->Amount->Current());
    return Outcome::Given;
}

Outcome Item(const Json& parameters, const CatalogItem&)
{
    auto* item = Collection::GetObject<Data::Item>(parameters["id"].AsText());
    if (!item) return Outcome::Given;
    std::optional<float> amount = Data::Numbers::ReadFloat(parameters["amount"].AsText());
    Need(amount.has_value(), "amount");
    Give(item, *amount);
    return Outcome::Given;
}

Outcome Purchase(const Json& parameters, const CatalogItem&)
{
    constexpr int ParcelForYou = 42826;
    std::string sku = parameters["sku"].AsText();
    if (sku.empty()) return Outcome::Given;
    bool isAwaited = MissingManager::IsWaitingFor(sku);
    if (!ShopManager::OnPurchase(sku)) return Outcome::Kept;
    Log::Info("Grant IAP " + sku);
    if (ShopManager::GetBySku(sku) && !isAwaited) ToastView::AddToastMessage(Localization::Get(ParcelForYou)); // packs say what is in them
    if (BillingManager* store = BillingManager::Instance()) store->SaveInCloud();
    return Outcome::Given;
}

Outcome Story(const Json& parameters, const CatalogItem&)
{
    std::string id = parameters["storyId"].AsText(), place = parameters["locationId"].AsText();
    Need(!parameters["storyId"].IsNone() && !parameters["locationId"].IsNone(), "storyId or locationId");
    if (id.empty() || place.empty()) return Outcome::Given;
    StoryManager::People people;
    for (const Json& person : parameters["peopleIds"].Items())
        if (auto* known = Collection::GetObject<Data::Person>(person.AsText())) people.push_back(known);
    StoryManager::CreateStory(id, Collection::GetObject<Data::Location>(place), people, 1, true);
    return Outcome::Given;
}

Outcome Bird(const Json& parameters, const CatalogItem&)
{
    auto skill = Data::ReadEnum<Data::SkillType>(parameters["skill"].AsText());
    auto rarity = Data::ReadEnum<Data::RarityType>(parameters["rarity"].AsText());
    Need(skill && rarity, "skill or rarity");
    Data::Bird* bird = Logic::GardenHelper::GenerateBird(*skill, *rarity);
    Need(bird, "a skill that birds have");
    Collection::AddObject(bird);
    Show::Card(bird);
    return Outcome::Given;
}

Outcome EssenceView(const Json&, const CatalogItem&)
{
    Collection::World()->UseEssence = true;
    Data::Base* essence = Collection::GetObject("resource_essence");
    if (Logic::LockExtension::IsLocked(essence)) Logic::LockExtension::Unlock(essence);
    GameMember::Redraw(Place::ShopView);
    return Outcome::Given;
}

Outcome Pirates(const Json& parameters, const CatalogItem&)
{
    CaptainPartData captain;
    if (!parameters["captain"].Into(captain)) return Outcome::Given;
    return PirateManager::instance && PirateManager::instance->ForceCaptainData(captain) ? Outcome::Given : Outcome::Kept;
}

Outcome Flag(const Json& parameters, const CatalogItem&)
{
    std::string flag = parameters["flagId"].AsText();
    if (flag.empty()) return Outcome::Given;
    return PirateManager::instance && PirateManager::instance->ForceFlagReward(flag) ? Outcome::Given : Outcome::Kept;
}

struct Command
{
    const char* Name;
    Outcome (*Run)(const Json& parameters, const CatalogItem& gift);
    bool IsForgiving = false; // what stands behind it is given also when it fails
    bool HasParameters = true;
};
constexpr Command Commands[] = {
    {.Name = "paradrop", .Run = &Paradrop, .HasParameters = false},
    {.Name = "paying_user", .Run = &PayingUser, .HasParameters = false},
    {.Name = "essenceView", .Run = &EssenceView, .HasParameters = false},
    {"addMemory", &AddMemory},
    {"gardenReward", &GardenReward},
    {"unlock", &Unlock},
    {"lock", &Lock},
    {"hunt", &Hunt, true},
    {"pearls", &Pearls, true},
    {"potions", &Potions, true},
    {"garden", &Garden},
    {"pirates", &Pirates, true},
    {"flag", &Flag, true},
    {"fillRes", &FillResource},
    {"bird", &Bird},
    {"iap", &Purchase},
    {"item", &Item},
    {"story", &Story},
};

Outcome Run(const Json& order, const CatalogItem& gift)
{
    auto command = std::ranges::find(Commands, order.Name(), &Command::Name);
    if (command == std::end(Commands)) return Outcome::Given;
    try
    {
        Need(order.IsObject() || !command->HasParameters, "an object of parameters");
        return command->Run(order, gift);
    }
    catch (...)
    {
        Log::CaughtIn("the gift " + gift.Id + ", " + order.Name());
        return command->IsForgiving ? Outcome::Given : Outcome::Ends;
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
        Outcome outcome = Run(orders.Items()[size_t(place)], gift);
        if (outcome == Outcome::Kept) return place;
        if (outcome == Outcome::Ends) break;
    }
    return {};
}

}
