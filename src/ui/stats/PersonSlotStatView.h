#pragma once

#include "content/records/people/Person.h"
#include "ui/stats/StatView.h"

#include <functional>
#include <string>

namespace ThornwakeIsland
{

// One place for a worker at a building of labour: empty, or who is there and for how long they still produce.
class PersonSlotStatView : public StatView
{
public:
    static constexpr const char* Template = "PersonSlotStatView";

    std::function<void(Data::Person*)> onClick; // forgotten with the next person
    bool useTime = false, showTime = false;
    std::string OverrideText; // in place of the name

    void SetModel(Data::Person* person); // or null
    Data::Person* Model() const { return model; }
    void SetInteractable(bool on);
    bool Interactable() const;

private:
    Data::Person* model = nullptr;
};

}
