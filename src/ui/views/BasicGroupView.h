#pragma once

#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/sound/Sound.h"
#include "rules/helpers/LockExtension.h"
#include "ui/views/AnyGroupView.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

namespace ThornwakeIsland
{

// Shows one group of the content. Each object that CreationChecker lets in has an entry from the pool, which is hidden while
// VisibiltyChecker doesn't let it in, too. One object may be chosen, and stays so in the saved game.
//
// T is the object's class, U that of its entry, a ContainerView. Dials bring a base of their own, AnyDialView.
template<class T, class U, class Base = AnyGroupView> class BasicGroupView : public Base
{
public:
    using Base::Refresh;
    using Base::RefreshDelay;

    virtual void Load();   // takes the models of a game that has come
    virtual void Unload(); // the game goes: all entries go back to the pool

    T* CurrentModel() const { return currentModel; }
    U* CurrentView() const { return Get(currentModel); }
    U* Get(const T* model) const; // its entry, hidden or not; null when it has none

    // Chooses an object, or none.
    void Select() { Select(static_cast<T*>(nullptr)); }
    virtual void Select(T* model);
    virtual void Select(U* view);

    // Shows an object to the player: in the dial's handle, or by scrolling to it.
    virtual void Focus(T*) {}
    virtual void Focus(U* view);

    // Draws one entry anew. The routine waits before, and lets a frame pass afterwards.
    void Refresh(T* model) { Refresh(Get(model)); }
    virtual void Refresh(U* view);
    Engine::Routine RefreshDelay(T* model, float delay);

    // The object that an animation presents at the moment, in place of the chosen one; null for none.
    void SetAnimationModel(T* model) { animationModel = model; }
    Engine::Routine SetAnimationModel(T* model, float preDelay, float postDelay);

    void ClearTags() override;

protected:
    virtual bool CreationChecker(T* model) { return !Logic::LockExtension::IsSealed(model); }
    virtual bool VisibiltyChecker(T*) { return false; } // counts only where CreationChecker says yes

    virtual const std::string& TemplateOf(const T*) const { return this->groupViewName; }

    virtual void Add(T* model);    // makes its entry
    virtual void Remove(T* model); // gives its entry back
    virtual void Add(U* view);     // shows an entry, behind all others
    virtual void Remove(U* view);  // hides it
    void Drop(T* model);           // both, for a model that the game doesn't have any more

    // The steps of OnStateChange. Models and entries may come and go in any of them.
    void OnStateChange() override;
    void UpdateModels();
    virtual void ProcessModels() {} // before the models are gone through
    virtual void ProcessViews() {}  // after it: puts the entries in order
    virtual void AutoSelect() {}    // chooses an object when none is chosen

    // Sorts the entries by the number that `rank` gives each, and equal ones as they stand in the game's list: after a restart it is the
    // same. They come after the first nodes of the container, which are its own.
    template<class Rank> void PutInOrder(Rank rank, int ownNodes = 0);

    T* LoadCurrent() const { return Data::Collection::GetSelected<T>(this->groupId); }
    void SaveCurrent(T* model) { Data::Collection::SetSelected(this->groupId, model); }

    // Takes these models from now on; another group may share the list. A chosen or presented one that isn't among them is forgotten.
    void TakeModels(std::vector<T*>* list);

    std::vector<T*>* models = nullptr; // null while the game has no such group
    std::vector<U*> viewList;          // the entries that are shown, in the order in which they came
    std::unordered_map<const T*, U*> modelToViewDictionary;
    T* currentModel = nullptr;
    T* animationModel = nullptr;

private:
    std::vector<T*> ownModels;
};

// ---- The game and its objects ----

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Load()
{
    ownModels = Data::Collection::GetGroup<T>(this->groupId);
    TakeModels(Data::Collection::GetGroup(this->groupId) ? &ownModels : nullptr);
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::TakeModels(std::vector<T*>* list)
{
    models = list;
    auto isThere = [this](T* model) { return models && std::ranges::find(*models, model) != models->end(); };
    if (!isThere(currentModel)) currentModel = nullptr;
    if (!isThere(animationModel)) animationModel = nullptr;
    this->Refresh();
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Unload()
{
    this->shouldRefresh = false;
    if (!models) return;
    for (size_t i = 0; i < models->size(); ++i) Drop((*models)[i]);
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::OnStateChange()
{
    UpdateModels();
    if (!models) return;
    AutoSelect();
    for (size_t i = 0; i < viewList.size(); ++i) Refresh(viewList[i]);
    this->UpdateState();
    this->UpdateTags();
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::UpdateModels()
{
    if (!models) return;
    ProcessModels();
    for (size_t i = 0; i < models->size(); ++i)
    {
        T* model = (*models)[i];
        bool exists = CreationChecker(model), isVisible = VisibiltyChecker(model);
        if (exists) Add(model);
        if (U* view = Get(model)) isVisible ? Add(view) : Remove(view);
        if (!exists) Remove(model);
    }
    ProcessViews();
}

// ---- Entries ----

template<class T, class U, class Base> U* BasicGroupView<T, U, Base>::Get(const T* model) const
{
    auto found = modelToViewDictionary.find(model);
    return found == modelToViewDictionary.end() ? nullptr : found->second;
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Add(T* model)
{
    if (Get(model)) return;
    U* view = Engine::Pool::Named("views").Spawn<U>(TemplateOf(model), this->containerTransform);
    if (!view) return;
    view->Object->SetActive(VisibiltyChecker(model));
    view->Init();
    view->SetModel(model);
    view->Object->SetScale({1, 1});
    modelToViewDictionary[model] = view;
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Remove(T* model)
{
    U* view = Get(model);
    if (!view) return;
    this->groupTagManager.RemoveTag(view);
    view->Clear();
    Engine::Pool::Named("views").Return(view->Object);
    view->Forget();
    modelToViewDictionary.erase(model);
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Add(U* view)
{
    if (std::ranges::find(viewList, view) != viewList.end()) return;
    view->Object->SetActive(true);
    viewList.push_back(view);
    view->Refresh();
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Remove(U* view)
{
    if (std::erase(viewList, view)) view->Object->SetActive(false);
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Drop(T* model)
{
    if (U* view = Get(model)) Remove(view);
    Remove(model);
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Refresh(U* view)
{
    if (view) view->Refresh();
}

template<class T, class U, class Base> Engine::Routine BasicGroupView<T, U, Base>::RefreshDelay(T* model, float delay)
{
    co_await Engine::Wait(delay);
    Refresh(model);
    co_await Engine::NextFrame();
}

template<class T, class U, class Base> template<class Rank> void BasicGroupView<T, U, Base>::PutInOrder(Rank rank, int ownNodes)
{
    auto place = [&](const U* view) { return std::pair(rank(view), std::ranges::find(*models, view->Model())); };
    std::ranges::sort(viewList, {}, place);
    for (int i = 0; U * view : viewList) view->Object->SetSiblingIndex(ownNodes + i++);
}

// ---- The one that is chosen ----

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Select(T* model)
{
    if (model && model != currentModel) this->PlaySoundSelect();
    currentModel = model;
    SaveCurrent(model);
    if (model) model->IsNew = false;
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Select(U* view)
{
    if (view) Select(view->Model());
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::Focus(U* view)
{
    if (view) Focus(view->Model());
}

template<class T, class U, class Base>
Engine::Routine BasicGroupView<T, U, Base>::SetAnimationModel(T* model, float preDelay, float postDelay)
{
    if (preDelay != 0) co_await Engine::Wait(preDelay);
    animationModel = model;
    if (postDelay != 0) co_await Engine::Wait(postDelay);
}

template<class T, class U, class Base> void BasicGroupView<T, U, Base>::ClearTags()
{
    if (models)
        for (T* model : *models) model->IsNew = false;
    this->UpdateTags();
}

}
