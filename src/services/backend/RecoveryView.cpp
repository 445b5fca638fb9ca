#include "services/backend/RecoveryView.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/work/Hourglass.h"
#include "services/backend/CloudGame.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float Height = 356;
static constexpr int Today = 30861, Yesterday = 30862, OnePlace = 30863, Places = 46022;

void RecoveryView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

// The day in the player's time zone. Both games may have been played today or yesterday, so there the hour is shown, too.
static std::string DayOf(DateTime time)
{
    if (time == DateTime()) return "";
    TimeSpan toLocal = Clocks::LocalNow() - Clocks::UtcNow();
    auto dayOf = [toLocal](DateTime utc) { return (utc + toLocal).Ticks / TimeSpan::PerDay; };
    int64_t days = dayOf(Data::Hourglass::ProjectedNow()) - dayOf(time);
    if (days == 0 || days == 1) return Localization::Get(days ? Yesterday : Today) + (time + toLocal).Write(" HH:mm");
    return (time + toLocal).Write("yyyy-MM-dd");
}

static void Fill(const RecoveryView::Island& island, const GameSummary& game, bool isFurther, DateTime saved)
{
    island.frame->SetActive(isFurther);
    island.landmark->Picture = Data::Collection::GetIcon(game.Landmark);
    island.landmark->SetNativeSize();
    island.landmark->Object->SetActive(island.landmark->Picture != nullptr);
    island.places->SetText(game.Progress == 1 ? Localization::Get(OnePlace)
                                              : Localization::Format(Places, {std::to_string(game.Progress)}));
    island.day->SetText(DayOf(saved));
}

void RecoveryView::Show(const GameSummary& present, DateTime played, const GameSummary& other, DateTime saved, Callback then)
{
    callback = std::move(then);
    auto [ours, theirs] = std::pair(std::pair(present.Progress, played), std::pair(other.Progress, saved));
    Fill(here, present, ours > theirs, played);
    Fill(there, other, theirs > ours, saved);
    yes->Picture = ours > theirs ? weak : strong;
    no->Picture = ours > theirs ? strong : weak;
    ShowAboveDials();
    Grow(Height);
}

void RecoveryView::OnNavigation(Node* view)
{
    if (view == Object) OnNoClick();
}

// Closes the window when nobody waits for the answer any more: the player has logged in as somebody else, whose cloud is another one.
void RecoveryView::OnFrame()
{
    if (callback && !callback.IsAlive()) Answer(false);
}

void RecoveryView::Answer(bool isWanted)
{
    Callback tell = std::exchange(callback, {});
    if (!tell) return; // it is closing already
    Hide();
    tell(isWanted);
}

}
