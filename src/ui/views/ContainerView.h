#pragma once

#include "ui/views/BasicView.h"

namespace ThornwakeIsland
{

// A view of one object of the game: a place, a thing, a person.
template<class T> class ContainerView : public BasicView
{
public:
    T* Model() const { return model; }

    // The view hears of another model first, and draws the one that it then has.
    virtual void SetModel(T* value)
    {
        if (value != model)
        {
            model = value;
            OnModelChange();
        }
        if (model) Refresh();
    }

    // Call it when the view goes back to its pool: the next game may have another object at the same address.
    void Forget() { model = nullptr; }

protected:
    virtual void OnModelChange() {}

    T* model = nullptr;
};

}
