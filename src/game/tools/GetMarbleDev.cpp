#include "game/tools/GetMarbleDev.h"

#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland::GetMarbleDev
{

void GainMarble()
{
    auto* marble = Data::Collection::GetObject<Data::Item>("part_damsel_marble");
    if (!marble || !marble->Amount) return;
    if (Logic::LockExtension::IsLocked(marble)) Logic::LockExtension::Unlock(marble);
    Logic::ItemExtension::Change(marble, {.Current = marble->Amount->Current() + 1000}, Logic::ResourceChangeType::Gain, "Dev Tool Gain");
    GameMember::Redraw(Place::BuildView);
}

}
