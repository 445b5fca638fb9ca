#include "events/seasons/MapSeasons.h"

#include "content/records/places/Explore.h"
#include "engine/draw/pictures/Sprites.h"
#include "island/map/MapVisitor.h"
#include "rules/events/LiveEvents.h"
#include "rules/events/MailShip.h"

namespace ThornwakeIsland
{

namespace LiveEvents = Logic::LiveEvents;

void MapSeasons::OnCreate()
{
    LiveEvents::OnUpdate.Add(this, &MapSeasons::SetLiveEvent);
    for (Engine::Node* figure : {monster, dragon, village, ship}) figure->SetActive(false);
    MapVisitor::Join(this, {.Uncover = &MapSeasons::Reveal,
                            .Draw = [this](std::vector<MapChunk>& over) { DressTree(over); },
                            .MustBeWanted = [](const Data::Explore& site) { return site.Id == "explore_xmas"; }}); // its tree
}

void MapSeasons::SetLiveEvent(const Logic::LiveEventTrigger&)
{
    monster->SetActive(LiveEvents::Halloween.IsComplete());
    const bool isWinter = LiveEvents::Winter.IsActive();
    dragon->SetActive(isWinter && LiveEvents::Winter.HaveDragon());
    village->SetActive(isWinter && LiveEvents::Winter.HaveYeti());
    ship->SetActive(Logic::MailShip::IsInBay());
}

// The tree stands on the map all year, and bare for most of it.
void MapSeasons::DressTree(std::vector<MapChunk>& over) const
{
    constexpr Engine::Vec2 Corner{1022, 1540}; // of its picture
    if (!treeDress || !LiveEvents::Xmas.IsActive()) return;
    over.push_back({{Corner.X, Corner.Y, treeDress->Size.X, treeDress->Size.Y}, nullptr, treeDress});
}

void MapSeasons::Reveal(RevealedArea& area)
{
    struct Part
    {
        const Logic::LiveEventTrigger& Event;
        RevealedArea::Point Area;
    };
    static const Part Parts[] = {{LiveEvents::Halloween, {{1500, 1200}, 320}},
                                 {LiveEvents::Winter, {{1230, 1680}, 320}},
                                 {LiveEvents::Christmas, {{1065, 1630}, 150}},
                                 {LiveEvents::Xmas, {{1065, 1630}, 150}},
                                 {LiveEvents::Valentines, {{1040, 1096}, 150}}};
    for (const Part& part : Parts)
        if (part.Event.Record() && !part.Event.HasFogOfWar()) area.Add(part.Area.Place, part.Area.Size);
    if (Logic::MailShip::IsInBay()) area.Add({1585, 844});
}

}
