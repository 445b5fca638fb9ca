#pragma once

#include "engine/core/Event.h"

#include <algorithm>
#include <functional>
#include <vector>

namespace ThornwakeIsland::Data
{

// What one recalculation of a group did, in the order it was found.
template<class T> struct GroupChange
{
    std::vector<T*> Added;   // visible from now on
    std::vector<T*> Removed; // hidden by the filter, or gone from the group
};

// The objects that a view shows: all that it was given, of which the filter makes some visible. Whoever draws them listens
// for the changes. The filter may answer differently at any time; TryToNotifyChange then brings the group up to date.
template<class T> class Group
{
public:
    Group() = default;
    Group(const Group&) = delete;
    virtual ~Group() = default;

    std::function<bool(T*)> Filter = [](T*) { return true; };
    std::function<std::vector<T*>()> Order = [this] { return visibleModels; }; // the order in which a view shows the models
    Engine::Event<const GroupChange<T>&> OnChange; // after an edit that changed what is visible, and after Clear
    Engine::Event<const GroupChange<T>&> OnLoad;   // after each Load, also when nothing is visible

    const std::vector<T*>& AllModels() const { return allModels; }
    const std::vector<T*>& VisibleModels() const { return visibleModels; }
    int Count() const { return int(visibleModels.size()); }

    // The visible model at that place, or null.
    virtual T* Get(int index) const { return index >= 0 && index < Count() ? visibleModels[size_t(index)] : nullptr; }

    // Does nothing when the group holds the model.
    void Add(T* model)
    {
        if (Holds(allModels, model)) return;
        allModels.push_back(model);
        TryToNotifyChange();
    }

    // The same at a place among all models. The last place that can be asked for is the one before the last model.
    void Insert(int index, T* model)
    {
        if (Holds(allModels, model)) return;
        index = allModels.empty() ? 0 : std::clamp(index, 0, int(allModels.size()) - 1);
        allModels.insert(allModels.begin() + index, model);
        TryToNotifyChange();
    }

    void Remove(T* model)
    {
        if (TakeOut(allModels, model)) TryToNotifyChange();
    }

    // Doesn't ask whether the group holds some of them already.
    void Add(const std::vector<T*>& models)
    {
        allModels.insert(allModels.end(), models.begin(), models.end());
        TryToNotifyChange();
    }

    void Remove(const std::vector<T*>& models)
    {
        for (T* model : models) TakeOut(allModels, model);
        TryToNotifyChange();
    }

    void Clear()
    {
        GroupChange<T> change{{}, allModels};
        ClearWithoutNotify();
        OnChange.Raise(change);
    }

    virtual void ClearWithoutNotify()
    {
        allModels.clear();
        hiddenModels.clear();
        visibleModels.clear();
    }

    // Takes other models in place of those it had.
    void Load(std::vector<T*> models)
    {
        allModels = std::move(models);
        OnLoad.Raise(Calculate());
    }

    void TryToNotifyChange() { Notify(Calculate()); }

    // Asks the filter about every model again. The lists are walked from their ends, so several models that appear together
    // are found in reverse.
    GroupChange<T> Calculate()
    {
        GroupChange<T> change;
        for (T* model : allModels)
            if (!Holds(visibleModels, model) && !Holds(hiddenModels, model)) hiddenModels.push_back(model);

        TakeOutIf(hiddenModels, [&](T* model) { return !Holds(allModels, model); });
        change.Removed = TakeOutIf(visibleModels, [&](T* model) { return !Holds(allModels, model); });
        change.Added = TakeOutIf(hiddenModels, [&](T* model) { return Filter(model); });
        for (T* model : TakeOutIf(visibleModels, [&](T* model) { return !Filter(model); })) change.Removed.push_back(model);

        ApplyChanges(change);
        AfterUpdate();
        return change;
    }

protected:
    virtual void ApplyChanges(const GroupChange<T>& change)
    {
        for (T* model : change.Added)
            if (!Holds(visibleModels, model)) visibleModels.push_back(model);
        Hide(change.Removed);
    }

    virtual void AfterUpdate() {}

    void Notify(const GroupChange<T>& change)
    {
        if (!change.Added.empty() || !change.Removed.empty()) OnChange.Raise(change);
    }

    void Hide(const std::vector<T*>& models)
    {
        for (T* model : models)
            if (!Holds(hiddenModels, model)) hiddenModels.push_back(model);
    }

    static bool Holds(const std::vector<T*>& models, const T* model) { return std::ranges::find(models, model) != models.end(); }

    std::vector<T*> allModels;
    std::vector<T*> hiddenModels; // also those that have just left, until the next recalculation
    std::vector<T*> visibleModels;

private:
    static bool TakeOut(std::vector<T*>& models, T* model)
    {
        auto found = std::ranges::find(models, model);
        if (found == models.end()) return false;
        models.erase(found);
        return true;
    }

    // Takes out all that fit, from the last to the first, and answers them in that order.
    template<class Test> static std::vector<T*> TakeOutIf(std::vector<T*>& models, Test test)
    {
        std::vector<T*> taken;
        for (size_t i = models.size(); i-- > 0;)
            if (T* model = models[i]; test(model))
            {
                models.erase(models.begin() + ptrdiff_t(i));
                taken.push_back(model);
            }
        return taken;
    }
};

}
