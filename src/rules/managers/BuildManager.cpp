#include "rules/managers/BuildManager.h"

#include "content/language/Localization.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/Task.h"

#include <algorithm>

namespace ThornwakeIsland::Logic
{

using Data::Collection;

BuildManager::BuildManager()
{
    Collection::OnAdded.Add(this,
                            [this](Data::Base* object)
                            {
                                if (auto* build = As<Data::Build>(object)) models.push_back(build);
                            });
    Collection::OnRemoved.Add(this, [this](Data::Base* object) { std::erase(models, object); });
    Localization::OnUpdate.Add(this, &BuffHelper::DescribePearls);
}

void BuildManager::Load()
{
    BuffHelper::DescribePearls(); // the game may come from a device that speaks another language
    models = Collection::GetGroup<Data::Build>("build");
    for (const Data::Build* build : models)
        if (build->Tier)
        {
            int& level = tierLevels.try_emplace(build->Tier->Id.Value(), build->Tier->Level).first->second;
            level = std::max(level, build->Tier->Level);
        }
}

int BuildManager::GetMaxLevel(const Data::Build* build) const
{
    if (BuffHelper::IsPearl(*build)) return BuffHelper::MAX_LEVEL;
    auto level = build->Tier ? tierLevels.find(build->Tier->Id.Value()) : tierLevels.end();
    return level == tierLevels.end() ? 1 : level->second;
}

void BuildManager::Restock()
{
    if (Collection::World()->UsePearls) OfferPearls();
    if (Collection::World()->UseHeal) OfferMedicine();
    MakeMaterialsKnown();
}

// Each is of a higher level, and dearer, than the one before.
void BuildManager::OfferPearls()
{
    constexpr int Stock = 3;
    for (Data::Build* build : models)
        if (BuffHelper::IsPearl(*build)) BuffHelper::KeepPayable(build); // a saved price may be higher than what finds room
    int& level = Collection::World()->PearlLevel;
    auto count = std::ranges::count_if(models, [](const Data::Build* build) { return BuffHelper::IsPearl(*build); });
    for (; count < Stock && level < BuffHelper::MAX_LEVEL; ++count)
    {
        size_t before = models.size();
        BuffHelper::GeneratePearlBuilding(level + 1);
        if (models.size() == before) return; // nobody is there who could build it
        ++level;
    }
}

void BuildManager::OfferMedicine()
{
    using BuffHelper::HealType;
    for (HealType type : {HealType::Potion, HealType::PotionThree, HealType::PotionFive})
        if (std::ranges::none_of(models, [=](const Data::Build* build) { return BuffHelper::HealTypeOf(*build) == type; }))
            BuffHelper::GeneratePotionBuilding(type);
}

void BuildManager::MakeMaterialsKnown()
{
    for (size_t i = 0; i < models.size(); ++i)
    {
        const Data::Build* build = models[i];
        if (LockExtension::IsLocked(build) || BaseExtension::IsFull(build->Amount)) continue;
        for (const auto* lines : {&build->Cost, &build->Parts})
            for (const Data::ItemAmount* line : *lines) ItemExtension::MakeKnown(line->Item);
    }
}

// What the price of a site lacks: offered for gems, or else only named.
static Refusal TooDear(Data::Build* site)
{
    MissingManager::Info missing = MissingManager::Buy(site);
    if (missing->CanBuy) return {.Bounces = Dial::Build, .Says = Refusal::TooDear, .Missing = missing};
    return {.Toast = site->Cost.IsEmpty() ? Refusal::Nothing : Refusal::CantBeBought};
}

bool BuildManager::IsCollection(const Data::Build* build)
{
    return build->Id == "build_collection" || build->Id == "build_flag_collection";
}

std::optional<Refusal> BuildManager::Refuse(Data::Build* site, Data::Person* person)
{
    if (IsWeakAdam(person)) return Refusal{Dial::Forage, Refusal::OnlyHisMedicine};
    if (IsCollection(site)) return Refusal{};
    if (LocationExtension::IsBusyWorking(site)) return Refusal{Dial::Build, Refusal::SiteIsBusy};
    if (BaseExtension::IsFull(site->Amount)) return Refusal{Dial::Build, Refusal::AlreadyBuilt};
    if (!PersonExtension::CanBuild(person)) return Refusal{Dial::Build, Refusal::CantDoThat};
    if (!LocationExtension::IsPayed(site) && !LocationExtension::CanPay(site)) return TooDear(site);
    return std::nullopt;
}

void BuildManager::DuringWork(Data::Build* site, const People& people)
{
    auto category = site->Tier ? site->Tier->Category : Data::BuildCategory::None;
    OnTask.Raise(Task::Run, site);
    AddWork(site, people, Data::SkillType::Build);
    if (BaseExtension::IsFull(site->Amount))
    {
        OnTask.Raise(Task::Built, site);
        Show::Built(site);
    }
    LocationManager::DuringWork(site, people);

    // Pearls and medicine are made, not built: their site goes when it is done.
    bool isRecipe = category == Data::BuildCategory::Heal || category == Data::BuildCategory::Pearls;
    if (isRecipe && BaseExtension::IsFull(site->Amount)) Collection::RemoveObject(site);
    Show::WorkDone(site);
}

void BuildManager::Upgrade(Data::Build* from, Data::Build* to)
{
    LocationExtension::Lock(from);
    ItemExtension::ChangeToFull(from->Amount);
    LocationExtension::Unlock(to);
    to->CreationTime = from->CreationTime;
    OnTask.Raise(Task::Upgraded, to);
    Show::Camp();
}

}
