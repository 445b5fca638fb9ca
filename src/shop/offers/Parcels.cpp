#include "shop/offers/Parcels.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "rules/shop/DailyRewardContent.h"
#include "shop/PeopleButton.h"
#include "shop/ResourceListView.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland::Parcels
{

using Data::Collection;

Engine::Sprite* PictureOf(DailyRewardType type, bool isOpen)
{
    constexpr const char* Names[] = {"common", "rare", "epic"};
    return Collection::GetIcon(fmt::format("parcel_{}{}", Names[int(type)], isOpen ? "_open" : ""));
}

std::string NameOf(DailyRewardType type)
{
    constexpr int Common = 662;
    return Localization::Get(Common + int(type));
}

std::string AmountOf(const Data::ItemModifier& reward)
{
    return fmt::format("+{} {}", DisplayUtil::Format(int(std::floor(reward.Current))),
                       DisplayUtil::ToString(Collection::GetIcon(reward.Item)));
}

static Engine::Node* PlaceOf(Data::Item* item)
{
    ResourceListView* stocks = GameMember::Find<ResourceListView>();
    if (ResourceView* stock = stocks ? stocks->GetView(As<Data::Resource>(item)) : nullptr) return stock->AnimationTarget();
    auto* part = As<Data::Part>(item);
    if (part && part->Type == Data::PartType::Sock && PlaceOfSocks) return PlaceOfSocks.Get();
    return PeopleButton::instance ? PeopleButton::instance->AnimationTarget : nullptr;
}

void Fly(const Data::ItemModifier& reward, Engine::Node* parcel, int icons)
{
    if (Engine::Node* target = PlaceOf(reward.Item)) AnimationSequence::AnimateIconNoQueue(reward.Item, parcel, target, icons, 0, true);
}

}
