#pragma once

#include "engine/core/Stage.h"
#include "island/forage/ForageDialView.h"
#include "island/labor/LaborDialView.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{

// An island with nothing on the screen but the dials at its sides. The places of its content are open.
class SideDials : public Castaways
{
protected:
    SideDials();
    ~SideDials() override;

    void Begin(const std::string& elements);
    void Look(); // until everything has come to rest

    // The cards of a dial from top to bottom, by the ids of their places.
    template<class Dial> static std::string Strip(const Dial& dial);

    template<class T> static T* Get(const char* id) { return Data::Collection::GetObject<T>(id); }
    static Data::Person* Who(const char* id) { return Get<Data::Person>(id); }

    Engine::Stage stage;
    ForageDialView* forage = nullptr;
    LaborDialView* labor = nullptr;
};

template<class Dial> std::string SideDials::Strip(const Dial& dial)
{
    std::string ids;
    for (const Engine::Node* child : dial.containerTransform->LiveChildren())
    {
        const Data::Location* place = nullptr;
        if (auto* card = child->Get<ForageView>()) place = card->Model();
        if (auto* card = child->Get<LaborView>()) place = card->Model();
        if (place) ids += (ids.empty() ? "" : " ") + place->Id.Value();
    }
    return ids;
}

}
