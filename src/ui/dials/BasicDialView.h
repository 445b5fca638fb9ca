#pragma once

#include "rules/helpers/LocationExtension.h"
#include "rules/managers/LocationManager.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/views/BasicGroupView.h"

namespace ThornwakeIsland
{

// A dial of one kind of place: a card for each, and the chosen one in the handle, where people are dragged to start work. M is
// the kind of place, V its card, a BasicLocationView.
template<class M, class V, class Base = AnyDialView> class BasicDialView : public BasicGroupView<M, V, Base>
{
    using Group = BasicGroupView<M, V, Base>;

public:
    using Group::Focus;
    using Group::Refresh;
    using Group::Select;

    void Select(M* model) override;
    void Focus(M* model) override; // puts it into the handle

    bool CanAssign(Data::Person* person) override;
    void Assign(Data::Person* person) override;

    // For queues of AnimationSequence: selects or focuses at once, and then waits.
    Engine::Routine SelectDelay(M* model, float delay);
    Engine::Routine FocusDelay(M* model, float delay);

protected:
    using Group::Add;
    void Add(M* model) override; // marks the card when its place is already chosen

    int CardCount() const override { return int(this->viewList.size()); }
    void Tick() override;
    void AutoSelect() override;
    void OnStateChange() override;
};

template<class M, class V, class Base> void BasicDialView<M, V, Base>::Select(M* model)
{
    V* before = this->CurrentView();
    if (before && model != this->currentModel) before->SetSelected(false);
    Group::Select(model);
    if (V* now = this->CurrentView()) now->SetSelected(true);
}

template<class M, class V, class Base> void BasicDialView<M, V, Base>::Add(M* model)
{
    if (this->Get(model)) return;
    Group::Add(model);
    if (V* view = this->Get(model); view && model == this->currentModel) view->SetSelected(true);
}

template<class M, class V, class Base> void BasicDialView<M, V, Base>::Focus(M* model)
{
    this->baseHandleView->SetModel(this->animationModel ? this->animationModel : model);
}

template<class M, class V, class Base> bool BasicDialView<M, V, Base>::CanAssign(Data::Person* person)
{
    auto* manager = Logic::LocationManager<M>::Instance();
    return manager && this->currentModel && manager->CanAssign(this->currentModel, person);
}

template<class M, class V, class Base> void BasicDialView<M, V, Base>::Assign(Data::Person* person)
{
    Logic::LocationManager<M>::Instance()->Assign(this->currentModel, person);
}

template<class M, class V, class Base> Engine::Routine BasicDialView<M, V, Base>::SelectDelay(M* model, float delay)
{
    Select(model);
    if (delay != 0) co_await Engine::Wait(delay);
}

template<class M, class V, class Base> Engine::Routine BasicDialView<M, V, Base>::FocusDelay(M* model, float delay)
{
    Focus(model);
    if (delay != 0) co_await Engine::Wait(delay);
}

template<class M, class V, class Base> void BasicDialView<M, V, Base>::Tick()
{
    for (size_t i = 0; i < this->viewList.size(); ++i)
        if (V* view = this->viewList[i]; Logic::LocationExtension::IsOccupied(view->Model())) Refresh(view);
}

template<class M, class V, class Base> void BasicDialView<M, V, Base>::AutoSelect()
{
    if (!this->CurrentView() && !this->viewList.empty()) Select(this->viewList.front()->Model());
}

template<class M, class V, class Base> void BasicDialView<M, V, Base>::OnStateChange()
{
    Group::OnStateChange();
    Focus(this->currentModel);
}

}
