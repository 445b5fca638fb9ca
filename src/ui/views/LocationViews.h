#pragma once

#include "content/records/Assignment.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "rules/helpers/LocationExtension.h"
#include "ui/stats/Stats.h"
#include "ui/views/ContainerView.h"

#include <optional>

namespace Engine
{
class Label;
}

// The cards of places. T is the kind of place.
namespace ThornwakeIsland
{

// A place with rows of stats below it, that can be the chosen one.
template<class T> class BasicLocationView : public ContainerView<T>
{
public:
    Engine::Node* statsContainer = nullptr; // set by the template

    bool Selected() const { return selected; }
    void SetSelected(bool value)
    {
        selected = value;
        this->Refresh();
    }

    void Init() override
    {
        this->Clear();
        mainStats.emplace(statsContainer);
        changableStats.emplace(statsContainer);
    }

    void Clear() override
    {
        if (changableStats) changableStats->Clear();
        if (mainStats) mainStats->Clear();
        selected = false;
    }

protected:
    std::optional<Stats> mainStats, changableStats; // those that stay, and those that come and go with what the place is at
    bool selected = false;
};

// A card of a dial.
template<class T> class DialLocationView : public BasicLocationView<T>
{
public:
    // Set by the template.
    Engine::Image* icon = nullptr;
    Engine::Node* people = nullptr; // shown while people work there
    Engine::Label* nameTxt = nullptr;
};

// A card of the strips at the sides of the screen.
template<class T> class SideLocationView : public DialLocationView<T>
{
public:
    // Set by the template.
    Engine::Image *iconShadowActive = nullptr, *iconShadowNormal = nullptr;
    Engine::Node *backNormal = nullptr, *backSelected = nullptr;
    Engine::Image* groupIconImage = nullptr; // what kind of place it is; may be missing

    void Refresh() override;

protected:
    void OnModelChange() override;
};

template<class T> void SideLocationView<T>::OnModelChange()
{
    for (Engine::Image* image : {this->icon, iconShadowActive, iconShadowNormal})
    {
        image->Picture = Data::Collection::GetIcon(this->model);
        image->SetNativeSize();
    }
    if (groupIconImage) groupIconImage->SetNativeSize();
}

template<class T> void SideLocationView<T>::Refresh()
{
    backNormal->SetActive(!this->selected);
    backSelected->SetActive(this->selected);
    iconShadowNormal->SetEnabled(!this->selected);
    iconShadowActive->SetEnabled(this->selected);

    // Workshops always have an Assignment. Their own cards show the badge; here it is only hidden when the last worker has gone.
    const Data::Location* place = this->model;
    if (!Engine::Is<Data::Labor>(place))
        this->people->SetActive(Logic::LocationExtension::IsOccupied(place));
    else if (!place->Assignment || place->Assignment->People.IsEmpty())
        this->people->SetActive(false);
}

}
