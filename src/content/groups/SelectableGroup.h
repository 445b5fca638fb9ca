#pragma once

#include "content/groups/Group.h"

namespace ThornwakeIsland::Data
{

// A group of which one visible model is the current one, while there are any. When it goes, the one that takes its place
// becomes current.
template<class T> class SelectableGroup : public Group<T>
{
public:
    Engine::Event<T*> OnSelected; // another model is current; raised before the change that led to it

    T* CurrentModel() const { return currentModel; }
    int CurrentIndex() const { return currentIndex; }

    // Does nothing for a model that isn't visible.
    virtual void Select(T* model)
    {
        auto found = std::ranges::find(this->visibleModels, model);
        if (found == this->visibleModels.end()) return;
        T* before = std::exchange(currentModel, model);
        currentIndex = int(found - this->visibleModels.begin());
        if (model != before) OnSelected.Raise(model);
    }

    virtual void Select(int index)
    {
        if (index >= 0) Select(this->Get(index));
    }

    // The same as Insert, but right behind the current model, which stays current.
    void InsertBehind(T* model)
    {
        if (this->Holds(this->allModels, model)) return;
        auto current = std::ranges::find(this->allModels, currentModel);
        this->allModels.insert(current == this->allModels.end() ? current : current + 1, model);
        isBehind = currentModel;
        GroupChange<T> change = this->Calculate();
        isBehind = false;
        this->Notify(change);
    }

    // The nearest place that there is. Any place will do while nothing is visible.
    int CalculateIndex(int index) const { return this->Count() ? std::clamp(index, 0, this->Count() - 1) : index; }

    void ClearWithoutNotify() override
    {
        currentModel = nullptr;
        currentIndex = 0;
        Group<T>::ClearWithoutNotify();
    }

protected:
    // New models come in where the current one is.
    void ApplyChanges(const GroupChange<T>& change) override
    {
        currentIndex = CalculateIndex(currentIndex);
        for (T* model : change.Added)
            if (!this->Holds(this->visibleModels, model))
                this->visibleModels.insert(this->visibleModels.begin() + std::min(currentIndex + isBehind, this->Count()), model);
        this->Hide(change.Removed);
    }

    void AfterUpdate() override
    {
        if (currentModel && this->Holds(this->visibleModels, currentModel) && this->Get(currentIndex) == currentModel) return;
        currentModel = nullptr;
        if (this->Count()) Select(this->Get(currentIndex));
    }

    T* currentModel = nullptr;
    int currentIndex = 0;

private:
    bool isBehind = false; // for the moment, new models come in behind the current one
};

}
