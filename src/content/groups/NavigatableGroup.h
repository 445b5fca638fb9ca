#pragma once

#include "content/groups/SelectableGroup.h"

namespace ThornwakeIsland::Data
{

// A group to step through, to the left and to the right. Behind the last model comes the first again, unless it is told not to.
template<class T> class NavigatableGroup : public SelectableGroup<T>
{
public:
    using SelectableGroup<T>::Select;

    bool IsCyclical = true;

    T* Get(int index) const override { return SelectableGroup<T>::Get(ToPlace(index)); }
    void Select(int index) override { SelectableGroup<T>::Select(ToPlace(index)); }

    void NavigateLeft() { Step(-1); }
    void NavigateRight() { Step(1); }

    // Any index from -Count upwards has a place.
    int CalculateCyclicalIndex(int index) const { return this->Count() ? (index + this->Count()) % this->Count() : index; }

private:
    int ToPlace(int index) const { return IsCyclical ? CalculateCyclicalIndex(index) : this->CalculateIndex(index); }

    void Step(int by)
    {
        if (!this->Count()) return;
        this->currentIndex += by;
        Select(this->currentIndex);
    }
};

}
