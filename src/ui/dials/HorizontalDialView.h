#pragma once

#include "engine/layout/Layout.h"
#include "ui/dials/AnyHorizontalDialView.h"
#include "ui/dials/BasicDialView.h"

namespace ThornwakeIsland
{

// A dial that slides in from a side of the screen: forage and labour.
template<class M, class V> class HorizontalDialView : public BasicDialView<M, V, AnyHorizontalDialView>
{
    using Dial = BasicDialView<M, V, AnyHorizontalDialView>;

public:
    using Dial::Focus;
    using Dial::Select;

    void Select(V* view) override; // a card that is tapped closes the dial
    void Focus(V* view) override;  // and is moved to the middle
    void UpdateTags() override;

protected:
    const Engine::Node* CardAt(int index) const override { return this->viewList[size_t(index)]->Object; }
    int IndexOf(const V* view) const;
    int CurrentIndex() const override { return IndexOf(this->CurrentView()); }

    static constexpr int OwnPictures = 4; // of the strip, before its cards

    void ProcessViews() override;
    virtual M* FirstChoice() const { return this->viewList.front()->Model(); } // when the player has chosen none; there are cards
    void AutoSelect() override;
    void AutoSelectAt(int index) override;
    void OnStateChange() override;
};

template<class M, class V> void HorizontalDialView<M, V>::Select(V* view)
{
    Dial::Select(view);
    this->Close();
}

template<class M, class V> void HorizontalDialView<M, V>::Focus(V* view)
{
    Dial::Focus(view);
    this->ScrollTo(IndexOf(view));
}

template<class M, class V> int HorizontalDialView<M, V>::IndexOf(const V* view) const
{
    auto found = std::ranges::find(this->viewList, view);
    return found == this->viewList.end() ? -1 : int(found - this->viewList.begin());
}

// The cards are chosen and counted in the order in which they stand on the screen.
template<class M, class V> void HorizontalDialView<M, V>::ProcessViews()
{
    std::ranges::sort(this->viewList, {}, [](V* view) { return view->Object->SiblingIndex(); });
}

template<class M, class V> void HorizontalDialView<M, V>::AutoSelect()
{
    if (M* chosen = this->LoadCurrent())
    {
        if (!this->viewList.empty() && this->CreationChecker(chosen))
        {
            if (chosen != this->currentModel) Select(chosen);
            // This runs at every movement of the strip.
            if (this->baseHandleView->Model() != chosen) Focus(chosen);
            return;
        }
        this->currentModel = nullptr;
        this->SaveCurrent(nullptr);
    }
    if (this->viewList.empty()) return;
    M* first = FirstChoice();
    Select(first);
    Focus(first);
}

template<class M, class V> void HorizontalDialView<M, V>::AutoSelectAt(int index)
{
    if (this->viewList.empty())
        Select();
    else if (M* model = this->viewList[size_t(index)]->Model(); model != this->currentModel)
    {
        Select(model);
        Focus(model); // at once: a notch of the wheel moves the strip only this time
        UpdateTags(); // it isn't new any more
    }
    else
        AutoSelect();
}

template<class M, class V> void HorizontalDialView<M, V>::OnStateChange()
{
    size_t before = this->viewList.size();
    Dial::OnStateChange();
    this->UpdateState();

    // The chosen card stays in the middle when others come or go.
    if (!this->strip.IsOpen() || this->isDialDraging || this->viewList.size() == before) return;
    Engine::Layout::Now(*this->containerTransform);
    this->ScrollTo(CurrentIndex());
}

// What is new is marked on the handle while the strip is closed, and then on the cards.
template<class M, class V> void HorizontalDialView<M, V>::UpdateTags()
{
    auto isNew = [](V* view) { return view->Model()->IsNew; };
    constexpr float BelowItsTop = 24; // the tag sits beside the handle: above are the buttons, and further down people's cards
    Engine::Node& handle = *this->baseHandleView->Object;
    this->handleTagManager.Mark(!this->strip.IsOpen() && std::ranges::any_of(this->viewList, isNew), nullptr, handle,
                                {.Side = this->type, .Least = 12, .Most = 22, .Offset = {0, handle.Size().Y / 2 - BelowItsTop}});
    if (!this->containerTransform->IsShown()) return;
    for (V* view : this->viewList)
        this->groupTagManager.Mark(this->strip.IsOpen() && isNew(view), view, *view->Object, {.Side = this->type, .Least = 12, .Most = 17});
}

}
