#pragma once

#include "island/labor/LaborView.h"
#include "ui/dials/HorizontalDialView.h"

namespace ThornwakeIsland
{

// The dial at the right: where people stay and produce, where birds live, and where crews of mechs
// gather. An open place always has an Assignment, so people can come at any time.
class LaborDialView : public HorizontalDialView<Data::Labor, LaborView>
{
public:
    // Whether workers' slots show at this second how long they still produce, and not their names. The two take turns.
    static bool ShowTime();

    void Tick() override;
    void OnCreate() override;

protected:
    bool CreationChecker(Data::Labor* place) override { return !Logic::LockExtension::IsLocked(place); }
    bool VisibiltyChecker(Data::Labor* place) override { return !Logic::LockExtension::IsLocked(place); }
    const std::string& TemplateOf(const Data::Labor* place) const override;

    void ProcessModels() override;
    void ProcessViews() override;
};

}
