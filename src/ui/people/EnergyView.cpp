/*
 * Lets an energy bar run to its value. SetEnergy stores a target share and raises personChanged;
 * OnLateFrame takes that flag and either jumps to the target or starts Pull, which moves the bar
 * frame by frame and ends in Arrive. Two flags hold this back: disableConstantRefresh turns new
 * values away, and disableLateUpdate keeps an old value on show.
 */
#include "ui/people/EnergyView.h"

#include "engine/core/Time.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "ui/text/DisplayUtil.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void EnergyView::Init()
{
    StatView::Init();
    disableConstantRefresh = disableLateUpdate = false;
}

void EnergyView::Clear()
{
    currentEnergy = targetEnergy = 0;
    EnergyChanged();
}

void EnergyView::EnergyChanged()
{
    personChanged = true;
    disableConstantRefresh = disableLateUpdate = false;
}

void EnergyView::SetEnergy(Data::Energy* value, bool snap)
{
    if (disableConstantRefresh) return;
    energy = value;
    EnergyChanged();
    Refresh(snap);
}

void EnergyView::Refresh(bool snap)
{
    if (disableConstantRefresh) return;
    forceSnap = snap;
    Refresh();
}

void EnergyView::Refresh()
{
    if (disableConstantRefresh) return;
    StatView::Refresh();
    targetEnergy = Logic::BaseExtension::Progress(energy);
}

static float ShareOf(const Data::Change& value)
{
    return value.Max > 0 ? value.Current / value.Max : 0;
}

void EnergyView::SetEnergyTransition(const Data::Change& before, const Data::Change& after)
{
    ShowAtOnce(ShareOf(before));
    forceSnap = false;
    disableConstantRefresh = true;
    disableLateUpdate = false;
    targetEnergy = ShareOf(after);
}

void EnergyView::SetOldEnergy(const Data::Change& before)
{
    ShowAtOnce(ShareOf(before));
    disableConstantRefresh = false;
    disableLateUpdate = true;
}

void EnergyView::ShowAtOnce(float share)
{
    currentEnergy = share;
    SetBarProgress(fullImage, currentEnergy);
    SetBarProgress(energyDifImage, currentEnergy);
    WriteText();
}

void EnergyView::OnLateFrame()
{
    // The flag is taken down even while an old value is held, so a change noted then is dropped.
    // EnergyChanged raises it anew as it lifts the hold.
    if (!std::exchange(personChanged, false) || disableLateUpdate) return;

    if (std::exchange(forceSnap, false))
    {
        StopRoutines(); // else the last movement would go on from where it was
        Arrive();
        return ShowAtOnce(targetEnergy);
    }

    // The bar in front follows a rise; the one behind follows a fall.
    Direction direction = targetEnergy > currentEnergy ? Rising : Falling;
    Image* follower = direction == Rising || !energyDifImage ? fullImage : energyDifImage;
    // After a change of direction the follower may still stand at an earlier target, so it is
    // first put where the movement begins. From 0.8 to 0.5 the front bar jumps to 0.5 and the one
    // behind runs down from 0.8.
    if (!energyDifImage || pulling != direction) SetBarProgress(follower, currentEnergy);
    if (energyDifImage) SetBarProgress(follower == fullImage ? energyDifImage : fullImage, targetEnergy);
    StopRoutines();
    Run(Pull(follower, direction));
}

Routine EnergyView::Pull(Image* bar, Direction direction)
{
    // A movement that takes over from another in the same direction goes on without the pause. The
    // direction is noted after the wait, so one replaced while waiting makes its successor wait
    // too.
    if (pulling != direction) co_await Wait(0.3f);
    pulling = direction;

    float width = BarWidth(), start = currentEnergy;
    // Compares whole units of width: on a bar 100 wide, 0.8 to 0.75 is 5, below 6, and takes half
    // a second; 0.8 to 0.5 is 30 and takes 1.5.
    bool isShort = std::abs(std::floor(start * width) - std::floor(targetEnergy * width)) < 0.06f * width;
    float duration = isShort ? 0.5f : 1.5f;
    for (float left = duration - Time::Delta(); left > 0; left -= Time::Delta())
    {
        // The target is read anew in each frame, so a Refresh on the way bends the movement
        // instead of making it jump at the end.
        currentEnergy = start + (targetEnergy - start) * std::clamp(1 - left / duration, 0.f, 1.f);
        SetBarProgress(bar, currentEnergy);
        WriteText();
        co_await NextFrame();
    }
    currentEnergy = targetEnergy;
    SetBarProgress(bar, currentEnergy);
    WriteText();
    Arrive();
    OnSnap.Raise();
}

void EnergyView::Arrive()
{
    // Also called when the view is disabled, else a transition cut short would keep turning new
    // values away.
    pulling = Resting;
    disableConstantRefresh = false;
}

void EnergyView::WriteText()
{
    if (!statText) return;
    statText->SetText(DisplayUtil::Format(Whole(currentEnergy * (energy ? energy->Max : 100))));
}

void EnergyView::SetBarProgress(Image* bar, float progress)
{
    if (!bar) return;
    float width = BarWidth();
    // A filled bar is cut down to whole units of its width: 0.337 of 200 is 67.4, so the fill
    // becomes 67 / 200 = 0.335.
    if (bar->Kind == ImageKind::Sliced || bar->Kind == ImageKind::Tiled)
        StatView::SetBarProgress(bar, progress);
    else if (bar->Kind == ImageKind::Filled && width > 0)
        bar->Fill = std::floor(width * progress) / width;
}

}
