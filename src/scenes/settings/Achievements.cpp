/*
 * Builds the window of achievements and the row for a single one, and shows them with some
 * progress made. The row is registered in the pool under a name, apart from the window, whose
 * scroll list is all that the view is given. ShowAchievements first reports events to
 * AchievementManager and claims rewards, and only then opens the view, so that the rows have
 * different states to show.
 */
#include "engine/core/Pool.h"
#include "rules/achievements/AchievementManager.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "settings/achievements/AchievementItem.h"
#include "settings/achievements/AchievementsView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// An icon with room for a number beside it. The label is returned empty for the caller to keep.
static Label& Price(Node& parent, float height)
{
    Picture(parent, "icons_diamond", {-12, height});
    Label& number = Words(parent, "", {13, height}, {28, 16});
    number.Alignment = Align::Left;
    return number;
}

static void BuildAchievementItem(Node& node)
{
    constexpr float Left = -34, Right = 74; // the middles of its two columns
    constexpr Vec2 Reward{58, 26};
    node.SetSize({0, 66});
    Piece(node, "card", {}, {}).Stretch();
    AchievementItem& item = node.Add<AchievementItem>();

    item.textTitle = &Words(node, "", {Left, 20}, {130, 14});
    item.textDescription = &Words(node, "", {Left, 2}, {130, 22}, Claret, 9);
    item.textTitle->Alignment = item.textDescription->Alignment = Align::Left;
    Node& room = Bar(node, {Left, -19}, {130, 12});
    // The holder is the whole bar, one level above the room that Bar returns, so hiding it takes
    // the frame along.
    item.holderBar = room.Parent();
    item.barFull = Fill(room, "general_bar_yellow").Object;
    item.textBar = &Words(*item.holderBar, "", {0, 0}, {120, 12}, Cream, 8);

    for (int i = 0; i < 3; ++i)
    {
        // The middles fall at 60, 74 and 88. An empty star lies below each full one and shows when
        // the full one is hidden; only the full ones go into the item's list.
        Vec2 place{Right + float(i - 1) * 14, 18};
        Picture(node, "icons_star_empty", place);
        item.stars.push_back(&Picture(node, "icons_star", place));
    }
    item.holderReward = &node.AddChild("reward");
    item.holderReward->SetPosition({Right, -8});
    item.textReward = &Price(*item.holderReward, 0);
    item.holderComplete = &Picture(node, "icons_done", {Right, -8});

    // Shares its place with the plain reward and the done mark, so the item has to choose between
    // the three.
    Node& claim = Piece(node, "button", {Right, -9}, Reward);
    claim.Name = "claim";
    item.holderClaim = &claim;
    item.textClaim = &Price(claim, 1);
    Button& button = claim.Add<Button>();
    button.Picture = claim.Get<Image>();
    button.Clicked.Add(&item, &AchievementItem::OnClaimReward);
}

static void AddAchievements(DialogCanvas& canvas)
{
    constexpr int Achievements = 30771;
    AchievementsView& view = AddWindow<AchievementsView>(canvas, "achievements", Achievements, 260);
    view.scrollRect = &Scroll(Body(view), {0, -4}, {224, 390}, 4);
}

static void ShowAchievements(Node&)
{
    AchievementManager::Load();
    AchievementManager::TriggerEvent(EventTrigger::COLLECT, "resource_food", 600);
    AchievementManager::TriggerEvent(EventTrigger::COLLECT, "resource_wood", 12000);
    AchievementManager::TriggerEvent(EventTrigger::PERFORM_TASK, "", 34);
    // Claimed after the events above, which bring the progress. The result of GetAchievement is
    // used without a check, so these ids must exist.
    for (const char* id : {"achievement_logroller_1", "achievement_logroller_2", "achievement_logroller_3"})
        AchievementManager::GetAchievement(id)->ClaimReward();
    AchievementsView::instance->Show();
}

static void RegisterAchievements()
{
    Pool::Named("views").Register("AchievementItem", &BuildAchievementItem);
}

extern const Exhibit Achievements{
    .Register = &RegisterAchievements, .AddTo = &AddAchievements, .Pages = {{"AchievementItem", &ShowAchievements}}};

}
