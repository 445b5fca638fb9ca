#include "content/records/places/Camp.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "island/camp/CampItemView.h"
#include "scenes/gallery/Gallery.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

static void ShowCamp(Node& screen)
{
    Node& camp = screen.AddChild("camp");
    camp.SetAnchors({0.5f, 0}, {0.5f, 0});
    camp.SetPivot({0.5f, 0});
    camp.SetSize({320, 416});
    for (const auto& [number, plot] : Collection::CookBook()->Camp->Slots)
    {
        auto* view = Pool::Named("views").Spawn<CampItemView>("CampItemView", &camp);
        view->SetModel(Collection::GetObject<Data::Build>(plot->Id));
        view->Place(*plot, true);
    }
}

std::span<const Gallery::Page> BuildingPages()
{
    static constexpr Gallery::Page Pages[] = {
        {"CampItemView", &ShowCamp},
    };
    return Pages;
}

}
