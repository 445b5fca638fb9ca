#include "services/backend/RecoveryView.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/work/Hourglass.h"
#include "services/backend/CloudGame.h"
#include "ui/dialogs/GameNavigation.h"

#include <tuple>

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

// Which of both the player would miss more.
static bool IsFurther(const GameSummary& game, const GameSummary& than)
{
    bool hasAll = game.Past.Contains(than.Past), isWithinOther = than.Past.Contains(game.Past);
    if (hasAll != isWithinOther) return hasAll;
    return std::tuple(game.Progress, game.Past.TouchesBeyond(than.Past), game.Past.Touched) >
           std::tuple(than.Progress, than.Past.TouchesBeyond(game.Past), than.Past.Touched);
}

static void Fill(const RecoveryView::Island& island, const GameSummary& game, bool isFurther)
{
    island.frame->SetActive(isFurther);
    island.landmark->Picture = Data::Collection::GetIcon(game.Landmark);
    island.landmark->SetNativeSize();
    island.landmark->Object->SetActive(island.landmark->Picture != nullptr);
    island.places->SetText(game.Progress == 1 ? Localization::Get(OnePlace)
                                              : Localization::Format(Places, {std::to_string(game.Progress)}));
    island.day->SetText(DayOf(game.Past.Touched));
}

void RecoveryView::Show(const GameSummary& present, const GameSummary& other, Callback then)
{
    callback = std::move(then);
    taps.Begin();
    const bool stay = IsFurther(present, other);
    Fill(here, present, stay);
    Fill(there, other, IsFurther(other, present));
    yes->Picture = stay ? weak : strong;
    no->Picture = stay ? strong : weak;
    GameNavigation::CloseSheets(); // nobody pays for gems on an island that may be left
    ShowAboveDials();
    Grow(Height);
}

void RecoveryView::OnNavigation(Node* view)
{
    if (view == Object) Answer(Choice::Later);
}

// Closes the window when nobody waits for the answer any more: the player has logged in as somebody else, whose cloud is another one.
void RecoveryView::OnFrame()
{
    if (callback && !callback.IsAlive()) Answer(Choice::Later);
}

// The question may come under the finger of a player who was tapping something else.
void RecoveryView::Tap(Choice choice)
{
    if (taps.Take()) Answer(choice);
}

void RecoveryView::Answer(Choice choice)
{
    Callback tell = std::exchange(callback, {});
    if (!tell) return; // it is closing already
    Hide();
    tell(choice);
}

}
