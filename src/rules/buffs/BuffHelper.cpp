#include "rules/buffs/BuffHelper.h"

#include "content/language/Localization.h"
#include "content/reading/Factory.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Duration.h"
#include "content/records/IconInfo.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Bird.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/App.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/shop/ShopManager.h"
#include "rules/wants/Wants.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <fmt/ranges.h>

namespace ThornwakeIsland::Logic::BuffHelper
{

using Data::Collection;
using Data::SkillType;
using Engine::Random;

namespace
{

constexpr double F = 0.0011; // price of a pearl building: F * level ^ 4
constexpr float MIN_COST_PEARL = 25;
constexpr float MIN_COST_MEDICINE = 10;
constexpr const char* PEARL = "pearl";
constexpr int MIN_SKILL_GAIN = 1, MAX_SKILL_GAIN = 3; // the upper one is never reached
constexpr float SKILL_CAP_MULTIPLIER = 0.5f;
constexpr int BUILD_TIME_IN_SECONDS = 3;

struct PearlKind
{
    SkillType Skill;
    const char* Icon;
    int Title, Description; // texts; the gain follows the second
};
constexpr PearlKind Pearls[] = {
    {SkillType::Build, "consumables_buffbeadyellow", 142, 147},
    {SkillType::Explore, "consumables_buffbead_white", 143, 148},
    {SkillType::Fight, "consumables_buffbeadorange", 144, 149},
    {SkillType::Forage, "consumables_buffbeadgreen", 145, 150},
};

// In the order of HealType.
struct HealKind
{
    const char* Name;
    double Strength; // part of the castaways' average energy
    double Price;    // part of the food that can be stored
    const char* Icon;
    int Title;
    const char* BuildIcon;
    int BuildTitle;
    int Order;
    int Potions; // what the building makes; its price is as many times as high
};
constexpr int HealDescription = 656;
constexpr HealKind Heals[] = {
    {"Pill", 0.3, 0, "consumables_pill", 153, nullptr, 0, 0, 1},
    {"Medicine", 0.6, 0, "consumables_medicine", 151, nullptr, 0, 0, 1},
    {"Potion", 0.8, 0.24, "consumables_potion_red", 154, "consumables_potion_red", 154, 1, 1},
    {"PotionThree", 0, 0.22, nullptr, 0, "potion_3", 655, 2, 3},
    {"PotionFive", 0, 0.2, nullptr, 0, "potion_5", 657, 3, 5},
};

const HealKind& KindOf(HealType type)
{
    return Heals[int(type)];
}

// To the next multiple of 10. What single precision adds to a round number doesn't count.
float CeilToTens(double value)
{
    return float(std::ceil(value / 10 - 0.001) * 10);
}

float ChangeOfPrices()
{
    float drawn = Random::Shared().Value();
    return drawn < 0.1f ? 1 : drawn < 0.5f ? 0.75f : drawn < 0.85f ? 0.5f : 0.25f;
}

template<class T> T* Make(std::string id, const char* group, const Text& mark)
{
    T* object = New<T>();
    object->Id = std::move(id);
    object->Group = group;
    object->Generated = mark;
    object->Lock = New<Data::Lock>();
    object->CreationTime = Data::Hourglass::ProjectedNow();
    object->IsNew = true;
    object->Memory.Clear();
    return object;
}

Data::Amount* MakeAmount(float current, float max)
{
    auto* amount = New<Data::Amount>();
    amount->RawCurrent = current;
    amount->Max = max;
    return amount;
}

Data::IconInfo* MakeIcon(const char* icon, const char* group)
{
    auto* info = New<Data::IconInfo>();
    info->IconId = icon;
    info->GroupIconId = group;
    return info;
}

// Texts that follow the player's language.
Data::DescriptionInfo* MakeDescription(int title, int description)
{
    auto* info = New<Data::DescriptionInfo>();
    info->TitleId = title;
    info->DescriptionId = description;
    info->Localize();
    return info;
}

Data::Buff* MakeBuff(std::string id, const Text& mark, Data::DescriptionInfo* description, const char* icon)
{
    auto* buff = Make<Data::Buff>(std::move(id), "buff", mark);
    buff->Amount = MakeAmount(0, 0);
    buff->Duration = New<Data::Duration>();
    buff->DescriptionInfo = description;
    buff->IconInfo = MakeIcon(icon, "icons_boost_min");
    return buff;
}

const PearlKind& KindOf(SkillType skill)
{
    return *std::ranges::find(Pearls, skill, &PearlKind::Skill);
}

// There is a number in the description, so it doesn't follow the player's language by itself.
void Describe(const Data::Buff& pearl)
{
    Data::DescriptionInfo& words = *pearl.DescriptionInfo;
    for (const Data::Modifier* modifier : pearl.Modifiers)
        if (auto* gain = As<Data::SkillModifier>(modifier); gain && HasPearl(gain->Type))
        {
            const PearlKind& kind = KindOf(gain->Type);
            words.TitleId = kind.Title; // pearls of older games have only the words
            words.Localize();
            words.Description = fmt::format("{} {}", Localization::Get(kind.Description), gain->Current);
        }
}

Data::Buff* CreatePearl(SkillType skill, int gain)
{
    Data::Buff* pearl = MakeBuff("custom_pearl_buff_" + Engine::App::NewId(), PEARL, New<Data::DescriptionInfo>(), KindOf(skill).Icon);
    auto* modifier = New<Data::SkillModifier>();
    modifier->Type = skill;
    modifier->Current = float(gain);
    pearl->Modifiers.Add(modifier);
    Describe(*pearl);
    return pearl;
}

Data::Buff* CreateHeal(HealType type, float energy)
{
    const HealKind& kind = KindOf(type);
    Data::Buff* heal = MakeBuff(fmt::format("custom_{}_{}", kind.Name, Engine::App::NewId()), kind.Name,
                                MakeDescription(kind.Title, HealDescription), kind.Icon);
    auto* modifier = New<Data::EnergyModifier>();
    modifier->Current = energy;
    heal->Modifiers.Add(modifier);
    return heal;
}

// Where one of it lies to be taken.
Data::Forage* CreateSpot(Data::Buff* buff)
{
    auto* spot = Make<Data::Forage>("forage_" + buff->Id.Value(), "forage", buff->Generated);
    spot->Amount = MakeAmount(0, 0);
    spot->Amount->Unlimited = true;
    spot->Duration = New<Data::Duration>();
    spot->IconInfo = buff->IconInfo;
    spot->DescriptionInfo = buff->DescriptionInfo;
    spot->ItemAmount = New<Data::ItemAmount>();
    spot->ItemAmount->Item = buff;
    spot->ItemAmount->Max = spot->ItemAmount->RawCurrent = 1;
    return spot;
}

// Puts one out, ready to be taken.
void PutOut(Data::Buff* buff)
{
    Data::Forage* spot = CreateSpot(buff);
    LocationExtension::Unlock(spot);
    Collection::AddObject(buff);
    Collection::AddObject(spot);
    Show::Places(Dial::Forage);
}

Data::Build* CreateBuilding(std::string id, const Text& mark, Data::Item* payment, float cost)
{
    auto* build = Make<Data::Build>(std::move(id), "build", mark);
    build->Amount = MakeAmount(0, std::ceil(SkillCap() * SKILL_CAP_MULTIPLIER));
    build->Duration = New<Data::Duration>();
    build->Duration->Seconds = BUILD_TIME_IN_SECONDS;
    build->Parts.Clear();
    build->Tier = New<Data::Tier>();
    auto* line = build->Cost.Add(New<Data::ItemAmount>());
    line->Item = payment;
    line->Max = cost;
    KeepPayable(build);
    return build;
}

std::vector<Data::Person*> Castaways()
{
    std::vector<Data::Person*> people = Collection::GetGroup<Data::Person>("person");
    auto isOther = [](const Data::Person* person) // who helps only a few times doesn't make anything dearer
    {
        return Is<Data::Mech>(person) || Is<Data::Bird>(person) || !PersonExtension::IsAvailable(person) ||
               PersonExtension::HasCharges(person);
    };
    std::erase_if(people, isOther);
    return people;
}

int DrawSkillGain()
{
    return Random::Shared().Range(MIN_SKILL_GAIN, MAX_SKILL_GAIN);
}

SkillType DrawSkill()
{
    return Random::Shared().OneOf(Pearls).Skill;
}

std::string WantText(const std::string& wantId, const std::string& buildId, const std::vector<std::string>& gain)
{
    std::vector<std::string> lines = {
        fmt::format("<want id=\"gain_{}\">", wantId),
        "<trigger>",
        fmt::format("<one id=\"{}\"/>", buildId),
        "</trigger>",
        "<check>",
        "<locationBuilt>",
        fmt::format("<one id=\"{}\"/>", buildId),
        "</locationBuilt>",
        "</check>",
        "<gain>",
    };
    lines.insert(lines.end(), gain.begin(), gain.end());
    lines.push_back("</gain>");
    lines.push_back("</want>");
    return fmt::format("{}", fmt::join(lines, "\n\t\t\t\t"));
}

Data::Want* CreateWant(std::string id, const Text& mark, std::string content)
{
    auto* want = Make<Data::Want>(std::move(id), "want", mark);
    want->Amount = MakeAmount(1, 1);
    want->Content = std::move(content);
    return want;
}

}

std::optional<HealType> HealTypeOf(const Data::Base& object)
{
    auto kind = std::ranges::find_if(Heals, [&](const HealKind& heal) { return object.Generated == heal.Name; });
    return kind == std::end(Heals) ? std::nullopt : std::optional(HealType(kind - Heals));
}

bool IsPearl(const Data::Base& object)
{
    return object.Generated == PEARL;
}

void DescribePearls()
{
    for (const Data::Buff* buff : Collection::GetGroup<Data::Buff>("buff"))
        if (IsPearl(*buff)) Describe(*buff);
}

float SkillCap()
{
    float best = 0;
    for (Data::Person* person : Castaways()) best = std::max(best, PersonExtension::MaxSkill(person, SkillType::Build));
    return best;
}

float AverageHP()
{
    std::vector<Data::Person*> people = Castaways();
    float sum = 0;
    for (Data::Person* person : people) sum += person->Energy ? person->Energy->Max : 0;
    return people.empty() ? 0 : sum / float(people.size());
}

float ResourceCap()
{
    auto* food = Collection::GetObject<Data::Resource>(ResourceId::FOOD);
    return food && food->Amount ? food->Amount->Max : 0;
}

// What the island's labour produces.
static std::vector<Data::Resource*> Products()
{
    std::vector<Data::Resource*> products;
    for (Data::Labor* labor : Collection::GetGroup<Data::Labor>("labor"))
    {
        if (LockExtension::IsSealed(labor) || !LocationExtension::HasProduction(labor) || !labor->ItemModifier) continue;
        auto* product = As<Data::Resource>(labor->ItemModifier->Item);
        if (product && product->Id != ResourceId::GEM && product->Id != ResourceId::ESSENCE) products.push_back(product);
    }
    return products;
}

Data::Resource* GetRandomResource()
{
    std::vector<Data::Resource*> products = Products();
    if (products.empty()) return Collection::GetObject<Data::Resource>(ResourceId::FOOD);
    return Random::Shared().OneOf(products);
}

[[maybe_unused]] static const auto answersContent = Data::Factory::RandomResource = &GetRandomResource;

Data::Resource* GetResourceWithRoom(const std::function<float(const Data::Resource*)>& units)
{
    std::vector<Data::Resource*> products = Products();
    if (products.empty()) products.push_back(Collection::GetObject<Data::Resource>(ResourceId::FOOD));
    std::erase_if(products,
                  [&](const Data::Resource* product) { return !product || ItemExtension::Room(product) < std::floor(units(product)); });
    return products.empty() ? nullptr : Random::Shared().OneOf(products);
}

Data::EnergyModifier GetHealEffect(HealType type)
{
    Data::EnergyModifier effect;
    effect.Current = CeilToTens(KindOf(type).Strength * AverageHP());
    return effect;
}

void GeneratePearlBuilding(int level)
{
    Data::Resource* payment = GetRandomResource();
    if (!payment || Castaways().empty()) return;
    level = std::min(level, MAX_LEVEL);
    float cost = std::max(CeilToTens(std::pow(level, 4) * F * ShopManager::GetResourceWeight(payment)), MIN_COST_PEARL);
    int gain = DrawSkillGain();
    Data::Buff* pearl = CreatePearl(DrawSkill(), gain);

    Data::Build* build = CreateBuilding("build_" + pearl->Id.Value(), PEARL, payment, cost);
    build->IconInfo = MakeIcon(pearl->IconInfo->IconId.CString(), "build");
    build->DescriptionInfo = pearl->DescriptionInfo;
    build->Tier->Id = "build_pearl";
    build->Tier->Level = level;
    build->Tier->Category = Data::BuildCategory::Pearls;

    LocationExtension::Unlock(build);
    Collection::AddObject(pearl);
    Collection::AddObject(build);
    Collection::AddObject(CreateSpot(pearl)); // opened by the building's want
    RegisterWant(build);
}

void KeepPayable(Data::Build* build)
{
    for (Data::ItemAmount* line : build->Cost)
        if (line->Item && line->Item->Amount) line->Max = std::min(line->Max, line->Item->Amount->Max);
}

Data::Build* CreateHealBuild(HealType type)
{
    const HealKind& kind = KindOf(type);
    Data::Resource* payment = GetRandomResource();
    float weight = payment ? ShopManager::GetResourceWeight(payment) : 1;
    float cost = std::max(CeilToTens(kind.Price * ResourceCap() * weight * ChangeOfPrices()), MIN_COST_MEDICINE) * float(kind.Potions);

    Data::Build* build = CreateBuilding(fmt::format("build_{}_{}", kind.Name, Engine::App::NewId()), kind.Name, payment, cost);
    build->IconInfo = MakeIcon(kind.BuildIcon, "build");
    build->DescriptionInfo = MakeDescription(kind.BuildTitle, HealDescription);
    build->Tier->Id = "build_heal";
    build->Tier->Level = 1;
    build->Tier->Category = Data::BuildCategory::Heal;
    build->Tier->Order = kind.Order;
    return build;
}

std::vector<Data::Build*> UnpaidHealBuilds()
{
    std::vector<Data::Build*> buildings = Collection::GetGroup<Data::Build>("build");
    std::erase_if(buildings, [](const Data::Build* build) { return !HealTypeOf(*build) || LocationExtension::IsPayed(build); });
    return buildings;
}

std::vector<Data::Build*> DrawNewPrices()
{
    std::vector<Data::Build*> buildings = UnpaidHealBuilds();
    for (Data::Build* build : buildings)
    {
        build->Cost = CreateHealBuild(*HealTypeOf(*build))->Cost;
        build->IsNew = true;
    }
    return buildings;
}

void GeneratePotionBuilding(HealType type)
{
    if (Castaways().empty()) return;
    Data::Build* build = CreateHealBuild(type);
    LocationExtension::Unlock(build);
    Collection::AddObject(build);
    RegisterWant(build);
}

void GeneratePearl(SkillType type)
{
    PutOut(CreatePearl(type, DrawSkillGain()));
}

bool HasPearl(SkillType type)
{
    return std::ranges::find(Pearls, type, &PearlKind::Skill) != std::end(Pearls);
}

void GeneratePearls(int num)
{
    for (; num > 0; --num) GeneratePearl(DrawSkill());
}

void GenerateHeal(HealType type)
{
    PutOut(CreateHeal(type, GetHealEffect(type).Current));
}

void GeneratePotions(int num)
{
    for (; num > 0; --num) GenerateHeal(HealType::Potion);
}

void GenerateBuyerPackPotion(int value, int amount)
{
    for (; amount > 0; --amount) PutOut(CreateHeal(HealType::Potion, float(value)));
}

void RegisterWant(Data::Build* build)
{
    const std::string& id = build->Id.Value();
    if (IsPearl(*build))
    {
        std::string buffId = id.substr(std::string_view("build_").size());
        std::vector<std::string> gain = {"<unlock>", fmt::format("<one id=\"forage_{}\" />", buffId), "</unlock>"};
        Wants::AddWant(CreateWant("want_pearl_" + buffId, PEARL, WantText(buffId, id, gain)));
        return;
    }
    std::optional<HealType> type = HealTypeOf(*build);
    int potions = type ? KindOf(*type).Potions : 1;
    std::string wantId = id;
    for (size_t at; (at = wantId.find("build")) != wantId.npos;) wantId.replace(at, 5, "want");
    Wants::AddWant(CreateWant(wantId, build->Generated, WantText(id, id, {fmt::format("<potions num=\"{}\"/>", potions)})));
}

}
