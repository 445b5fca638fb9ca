/*
 * Lists the gallery pages for dialogs and messages, each a name with a function that opens it. The
 * functions leave the screen node they are given unused, since these views are reached through
 * their own static calls or their instance. An instance must therefore exist before its page is
 * opened. Pages that need content build it first, as a list of missing items, some achievement
 * progress or a labor gain, and show the view last.
 */
#include "scenes/gallery/Gallery.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "garden/BirdCageInfoView.h"
#include "island/labor/LaborTrackerView.h"
#include "rules/achievements/AchievementManager.h"
#include "services/achievements/AchievementsView.h"
#include "settings/ConsentView.h"
#include "settings/LanguageView.h"
#include "settings/PermissionsView.h"
#include "shop/MissingView.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/messages/PopupManagerView.h"
#include "ui/messages/ToastView.h"

namespace ThornwakeIsland
{

using Engine::Node;

static void ShowToasts(Node&)
{
    ToastView::AddToastMessage(Localization::Get(643), 60);
    ToastView::AddToastMessage(Localization::Get(646), 60);
    ToastView::AddToastMessage(Localization::Get(323), 60);
}

// Looks the item up by its id, so the id must be that of an Item record.
static MissingItem Line(const char* item, int required)
{
    return {.Item = Data::Collection::GetObject<Data::Item>(item), .Required = required};
}

static void ShowMissing(Node&)
{
    auto info = std::make_shared<MissingInfo>();
    // Four lines of the same amount; the price for them all goes into Sum as one line of 130 gems.
    for (const char* id : {"resource_wood", "resource_food", "resource_rope", "resource_metal"}) info->Missing.push_back(Line(id, 1250));
    info->Sum = Line("resource_gem", 130);
    info->CanBuy = true;
    MissingView::Show(info);
}

static void ShowMissingGems(Node&)
{
    auto info = std::make_shared<MissingInfo>();
    info->Missing = {Line("resource_wood", 90)};
    info->Sum = Line("resource_gem", 130);
    // Assigns from right to left, so both flags become true; ShowMissing sets CanBuy alone.
    info->CanBuy = info->BuyGems = true;
    MissingView::Show(info);
}

// The order matters: progress is loaded, the events add to it, the rewards are claimed, and only
// then does the view open on the result. GetAchievement is dereferenced directly, so the three ids
// must be known after Load.
static void ShowAchievements(Node&)
{
    AchievementManager::Load();
    AchievementManager::TriggerEvent(EventTrigger::COLLECT, "resource_food", 600);
    AchievementManager::TriggerEvent(EventTrigger::COLLECT, "resource_wood", 12000);
    AchievementManager::TriggerEvent(EventTrigger::PERFORM_TASK, "", 34);
    for (const char* id : {"achievement_logroller_1", "achievement_logroller_2", "achievement_logroller_3"})
        AchievementManager::GetAchievement(id)->ClaimReward();
    AchievementsView::instance->ShowDelayed(0);
}

static void ShowLaborTracker(Node&)
{
    Logic::LaborGain::Production made;
    for (const char* id : {"resource_food", "resource_wood", "resource_stone", "resource_rope", "resource_metal"})
        made.Set(Data::Collection::GetObject<Data::Item>(id), 1250);
    // Shared, because it is handed on to the view and must not depend on this function's scope.
    auto gain = std::make_shared<Logic::LaborGain>();
    gain->Add(made);
    LaborTrackerView::Show(gain, {});
}

std::span<const Gallery::Page> DialogPages()
{
    // Static, because the span returned below points at this array and copies nothing; a local
    // array would be gone after the return. The lambdas capture nothing, which lets them stand in
    // a constant table.
    static constexpr Gallery::Page Pages[] = {
        {"ToastItem", &ShowToasts},
        {"ConfirmationView", [](Node&) { ConfirmationView::Show({}, [] { return 1250; }); }},
        {"ConsentView first start", [](Node&) { ConsentView::Show(false, {}); }},
        {"ConsentView new papers", [](Node&) { ConsentView::Show(true, {}); }},
        {"PermissionsView", [](Node&) { PermissionsView::instance->Show(); }},
        {"BirdCageInfoView", [](Node&) { BirdCageInfoView::instance->Show(); }},
        {"AchievementItem", &ShowAchievements},
        {"PartPopupView", [](Node&) { PopupManagerView::CreatePartPopup(Data::Collection::GetObject<Data::Part>("part_clockwork")); }},
        {"MissingItem", &ShowMissing},
        {"MissingItem few gems", &ShowMissingGems},
        {"ItemModifierStatView", &ShowLaborTracker},
        {"LanguageItem", [](Node&) { LanguageView::instance->ShowDelayed(0); }},
    };
    return Pages;
}

}
