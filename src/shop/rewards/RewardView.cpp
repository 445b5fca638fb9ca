/*
 * Takes in a crate described by a gift, keeps it as a record, shows it in a dialog and hands out
 * what it holds. Paradrop writes the record before the window opens, and both the window and Claim
 * read it from there, so the view itself holds no crate. Closing the window and the arrival of
 * another crate both go through Claim. When a game is ready, a routine shows a crate that still
 * waits; before the next load it is stopped and the window closed.
 */
#include "shop/rewards/RewardView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "content/store/KeptRecord.h"
#include "engine/core/Log.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/Delivery.h"
#include "services/gifts/GiftCommands.h"
#include "shell/LaborTrackerView.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/text/DisplayUtil.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::SkillType;

static constexpr const char* CrateKey = "paradrop";
static constexpr float Height = 270;

void RewardView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    // The handler is static and checks instance itself, so a crate is stored even when there is no
    // view to show it.
    GiftCommands::Paradrop = &RewardView::Paradrop;
    Collection::OnBeforeLoaded.Add(this, &RewardView::Forget);
    Game::OnGameChanged.Add(this,
                            [this](bool isReady)
                            {
                                if (isReady) dialogCanvas->Run(coming, ShowInTurn());
                            });
}

std::optional<ParadropData> RewardView::Waiting()
{
    ParadropData crate;
    // The result of Read decides, since a crate left at its defaults would look like a resource
    // with a count of 0.
    return Data::KeptRecord::Read(CrateKey, crate) ? std::optional(crate) : std::nullopt;
}

void RewardView::Paradrop(const std::string& gift)
{
    std::optional<ParadropData> crate = ParadropData::Parse(gift);
    if (!crate) return Log::Warn("Nothing is in this crate: " + gift);
    // There is room for one record under the key, so a crate still waiting is given out before the
    // new one overwrites it. A gift that can't be parsed has returned above and leaves the waiting
    // crate alone.
    Claim();
    Data::KeptRecord::Write(CrateKey, *crate);
    if (instance) instance->ShowWaiting();
}

// ---- The window ----

static const char* PearlOf(SkillType skill)
{
    switch (skill)
    {
    case SkillType::Forage: return "consumables_buffbeadgreen";
    case SkillType::Build: return "consumables_buffbeadyellow";
    case SkillType::Fight: return "consumables_buffbeadorange";
    default: return "consumables_buffbead_white";
    }
}

static Sprite* IconOf(const ParadropData& crate)
{
    switch (crate.type)
    {
    case ParadropType::Pearl: return Collection::GetIcon(PearlOf(crate.skillType));
    case ParadropType::Potion: return Collection::GetIcon("consumables_potion_red");
    // Apart from gems, the id must contain an underscore, and the part from there on is kept: an
    // id of the form a_wood gives store_wood.
    default: return Collection::GetIcon(crate.item == ResourceId::GEM ? "gems_handful" : "store" + crate.item.substr(crate.item.find('_')));
    }
}

void RewardView::ShowWaiting()
{
    std::optional<ParadropData> crate = Waiting();
    if (!crate) return;
    icon->Override = IconOf(*crate);
    icon->SetNativeSize();
    amount->SetText(std::to_string(crate->count));
    Sound::Play("paradrop_land");
    Grow(Height);
}

// Players who come back first read what was made meanwhile.
Routine RewardView::ShowInTurn()
{
    // The record is read only after this wait, so a crate claimed in the meantime is not shown.
    co_await Until([] { return LaborTrackerView::IsDone() && !GameNavigation::Count(); });
    ShowWaiting();
}

void RewardView::Hide()
{
    constexpr int NothingElse = 211;
    if (!Waiting()) ToastView::AddToastMessage(Localization::Get(NothingElse)); // a second tap
    Claim();
    DialogView::Hide();
}

// Runs before another game is loaded. It calls the Hide of the base class, because the one of this
// class would claim the crate and change the stock; this way the record stays as it is.
void RewardView::Forget()
{
    coming.Stop();
    if (IsVisible()) DialogView::Hide();
}

// ---- What is inside ----

static int NameOf(SkillType pearl)
{
    switch (pearl)
    {
    case SkillType::Explore: return 143;
    case SkillType::Forage: return 145;
    case SkillType::Build: return 142;
    default: return 144;
    }
}

static void Tell(const std::string& what, bool enableWordWrap = true)
{
    constexpr int Enclosed = 782;
    ToastView::AddToastMessage(Localization::Get(Enclosed) + Localization::Space() + what, 2.5f, enableWordWrap);
}

static void Give(const ParadropData& crate)
{
    constexpr int Potion = 154;
    if (crate.type == ParadropType::Resource)
    {
        auto* resource = Collection::GetObject<Data::Resource>(crate.item);
        if (!resource) return;
        // Delivery splits the count into an Amount of the resource and Gems for what has no room.
        // The loop books both parts in the same way and skips one that is zero, so a full store
        // yields a toast with gems alone.
        Delivery comes(resource, crate.count); // the store may have filled since it was drawn
        std::string what;
        for (auto [item, amount] :
             {std::pair(resource, comes.Amount), {Collection::GetObject<Data::Resource>(ResourceId::GEM), comes.Gems}})
        {
            if (amount <= 0) continue;
            Data::ItemModifier stock;
            stock.Item = item;
            stock.Current = float(amount);
            Logic::ItemExtension::Change(item, {.Current = stock.Current}, Logic::ResourceChangeType::Gain, "RewardedAd", "");
            Logic::PriceModifier gift = stock;
            // Both parts share one toast, with two spaces between them.
            what += (what.empty() ? "" : "  ") + DisplayUtil::ToString(ShopManager::GetPriceTag(gift));
        }
        return Tell(what, false);
    }
    bool isPearl = crate.type == ParadropType::Pearl;
    if (isPearl)
        for (int i = 0; i < crate.count; ++i) Logic::BuffHelper::GeneratePearl(crate.skillType);
    else
        Logic::BuffHelper::GeneratePotions(crate.count);
    Tell(fmt::format("{}x {}", crate.count, Localization::Get(isPearl ? NameOf(crate.skillType) : Potion)));
}

void RewardView::Claim()
{
    std::optional<ParadropData> crate = Waiting();
    if (!crate) return;
    // The record goes first, so the contents are given once: a second Hide or the next Paradrop
    // finds nothing waiting and returns above.
    Collection::TryRemoveString(CrateKey);
    Give(*crate);
    Sound::Play("reward_collect");
}

}
