#pragma once

#include "island/camp/CampItemView.h"
#include "ui/views/BasicGroupView.h"

namespace ThornwakeIsland
{

class RewardButton;

// The camp behind the dials. Every finished building that can be seen stands on its plot; of a line of buildings only the
// highest level does.
class CampView : public BasicGroupView<Data::Build, CampItemView>
{
public:
    // Set by the scene; they are there once the island has them.
    Engine::Node *steamEngine = nullptr, *bottle = nullptr;
    RewardButton* package = nullptr;

    using BasicGroupView::Select;

    void Load() override;
    void Select(Data::Build*) override {} // there is nothing to choose

    void OnCreate() override;

protected:
    using BasicGroupView::Add;
    using BasicGroupView::Remove;

    bool CreationChecker(Data::Build* build) override;
    bool VisibiltyChecker(Data::Build* build) override { return CreationChecker(build); }
    void Add(Data::Build* build) override;
    void OnStateChange() override;

private:
    void OnRemoved(Data::Base* object);

    bool animateBuildings = false; // new ones come in a cloud of dust; not those that a game begins with
};

}
