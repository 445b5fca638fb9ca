#include "shell/game/Game.h"

#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void Game::Refresh()
{
    GameMember::RefreshAll();
}

std::vector<BasicView*> Game::GetGroupsToBeRefreshed(const std::vector<Data::Base*>& targets)
{
    std::vector<BasicView*> views;
    auto add = [&](std::initializer_list<Place> places)
    {
        for (Place place : places)
            if (BasicView* view = GameMember::ViewAt(place); view && !std::ranges::count(views, view)) views.push_back(view);
    };
    for (const Data::Base* target : targets)
        if (Is<Data::Explore>(target))
            add({Place::ExploreView});
        else if (Is<Data::Forage>(target))
            add({Place::ForageView});
        else if (Is<Data::Build>(target))
            add({Place::BuildView});
        else if (Is<Data::Labor>(target))
            add({Place::LaborView});
        else if (Is<Data::Person>(target))
            add({Place::PeopleView, Place::RehabView, Place::ShopView});
        else if (Is<Data::Item>(target))
            add({Place::BuildView, Place::ExploreView,
                 Is<Data::Resource>(target) ? Place::ResourcesView
                 : Is<Data::Part>(target)   ? Place::PartsView
                                            : Place::ForageView});
    return views;
}

// ---- Gates ----

bool Game::IsTutorialActive()
{
    return false;
}

bool Game::TutorialCanSelect(std::string_view)
{
    return true;
}

bool Game::TutorialCanOpen(std::string_view)
{
    return true;
}

bool Game::TutorialCanDeploy(const Data::Location*, const Data::Person*)
{
    return true;
}

bool Game::TutorialMustSelectInGroup(std::string_view)
{
    return false;
}

}
