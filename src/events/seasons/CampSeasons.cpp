#include "events/seasons/CampSeasons.h"

#include "content/store/Collection.h"
#include "engine/sound/Sound.h"
#include "events/pirates/PirateManager.h"
#include "events/seasons/ShipInBay.h"
#include "island/camp/CampItemView.h"
#include "rules/events/LiveEvents.h"
#include "rules/events/MailShip.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "shop/rewards/RewardButton.h"
#include "ui/device/AudioUtil.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <array>
#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::LiveEventState;
namespace LiveEvents = Logic::LiveEvents;
namespace LocationExtension = Logic::LocationExtension;

static void HearGuests(const PirateState& pirates)
{
    std::array<std::string_view, 4> tunes; // asked each second, so no memory is asked for
    size_t count = 0;
    if (Logic::MailShip::IsInBay()) tunes[count++] = "island_ship";
    if (pirates.Type == PirateStateType::Active) tunes[count++] = "island_pirates";
    if (LiveEvents::Halloween.IsActive()) tunes[count++] = "island_halloween";
    if (LiveEvents::IsSnowing() || LiveEvents::Christmas.IsActive()) tunes[count++] = "island_winter";
    AudioUtil::SetGuests(std::span(tunes.data(), count));
}

void CampSeasons::OnCreate()
{
    LiveEvents::OnUpdate.Add(this, &CampSeasons::SetLiveEvent);
    Game::OnGameChanged.Add(this, [this](bool) { DressCamp(); }); // before the player sees it
    PirateManager::onStateChange.Add(this,
                                     [this](const PirateState& pirates)
                                     {
                                         ShowPeople();
                                         // Without the right time it isn't known who is here, and the music stays as it is.
                                         if (pirates.Type != PirateStateType::None) HearGuests(pirates);
                                     });
    for (int dress = 0; dress < DressCount; ++dress) Show(Dress(dress), false);
}

void CampSeasons::Show(Dress dress, bool isOn)
{
    for (Node* part : dresses[dress]) part->SetActive(isOn);
}

// The night has holes for what shines at it: the campfire and the lamp.
static bool HasLight()
{
    return LocationExtension::IsBuilt("build_campfire") && LocationExtension::IsBuilt("build_lighthouse");
}

static void PlayAmbience(LiveEventState state)
{
    constexpr const char* Ambience = "ambient_overtrack_halloween";
    const bool isPlaying = Sound::IsPlaying(Ambience);
    if (state == LiveEventState::Active && !isPlaying) Sound::Loop(Ambience);
    if (state != LiveEventState::Active && state != LiveEventState::None && isPlaying) Sound::StopNamed(Ambience);
}

void CampSeasons::SetLiveEvent(const Logic::LiveEventTrigger& event)
{
    if (&event == &LiveEvents::Halloween) PlayAmbience(event.GetState());
    DressCamp();
}

// Shows the mail ship, company at the fire and the captain's cup, which can come and go at any time.
// The fire has company once Maud is on the island: before, every face there is known from work.
void CampSeasons::ShowPeople()
{
    const bool isMailThere = Logic::MailShip::IsInBay();
    ship->Set(isMailThere);
    Show(Mail, isMailThere);
    const bool isMaudThere = !Logic::LockExtension::IsLocked(Data::Collection::GetObject("person_maud"));
    Show(Company, isMaudThere && LocationExtension::IsBuilt("build_campfire"));
    const Data::Base* cup = Data::Collection::GetObject("key_captains_cup"); // a key that is unlocked when the cup is put there
    Show(Cup, cup && !Logic::LockExtension::IsLocked(cup));
}

void CampSeasons::DressCamp()
{
    ShowPeople();
    const bool isHalloween = LiveEvents::Halloween.IsActive();
    Show(Halloween, isHalloween);
    Show(Evening, isHalloween && HasLight());
    const bool isSnowing = LiveEvents::IsSnowing();
    Show(Winter, isSnowing);
    if (std::exchange(CampItemView::IsWinter, isSnowing) != isSnowing) GameMember::Redraw(Place::CampView); // its roofs
    Show(Valentines, LiveEvents::Valentines.IsActive());
    package->SetSocks(LiveEvents::Xmas.IsOn());
}

}
