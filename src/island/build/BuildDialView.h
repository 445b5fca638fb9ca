#pragma once

#include "island/build/BuildView.h"
#include "rules/managers/Task.h"
#include "ui/dials/VerticalDialView.h"

namespace Engine
{
class Camera;
}

namespace ThornwakeIsland
{

class BuildCategoryView;
class PotionRefreshView;

// Everything that can be built, on a few pages that cover the screen. The handle at its lower edge shows the chosen building.
class BuildDialView : public VerticalDialView<Data::Build, BuildView>
{
public:
    using VerticalDialView::Focus;
    using VerticalDialView::Select;

    // Set by the scene.
    std::vector<BuildCategoryView*> pages;
    PotionRefreshView* potionRefresh = nullptr;
    Engine::Node* listTransform = nullptr;                       // everything below the upper edge, which stays in sight …
    Engine::Node* topBar = nullptr;                              // … behind what the player has
    Engine::Canvas* resourcesCanvas = nullptr;                   // that
    Engine::Camera *buildCamera = nullptr, *guiCamera = nullptr; // looking at the open dial alone, and at everything else

    Data::Build* OnePotion() const; // the building that makes one, or null

    // Queues what is to be seen when a building is finished: its handle burns, and it stands in the camp.
    void ShowBuilt(Data::Build* site);
    Engine::Routine UpgradeSwitchDelay(Data::Build* model); // chooses what a building has been replaced by
    Engine::Routine BurnDelay(float preDelay, float postDelay, float burnDuration);
    Engine::Routine CloseHandleForBurn(float preDelay, float postDelay) override;

    void Load() override;
    void Focus(Data::Build* model) override; // turns to its page
    void ChooseAgain(Data::Build* model);    // without turning there
    void UpdateTags() override;

    void OnCreate() override;
    void Init() override;
    void OnResize() override;

protected:
    using VerticalDialView::Add;
    using VerticalDialView::Remove;

    // Until it stands.
    bool CreationChecker(Data::Build* build) override;
    const std::string& TemplateOf(const Data::Build* build) const override;
    bool VisibiltyChecker(Data::Build* build) override { return CreationChecker(build); }
    void Add(BuildView* card) override;

    void OnStateChange() override;
    void ProcessModels() override;
    void ProcessViews() override;
    void AutoSelect() override;

    Engine::Routine OpenDialAnimation() override, CloseDialAnimation() override;
    Engine::Routine OpenHandleAnimation() override, CloseHandleAnimation() override;
    Engine::Routine OpenEmptyAnimation() override, CloseEmptyAnimation() override;
    void OnDialMoved() override;

private:
    void OnAdded(Data::Base* object);
    void OnRemoved(Data::Base* object);
    void OnTask(Logic::Task task, Data::Location* place);
    Data::Build* FindLike(const Data::Build* before) const;
    BuildCategoryView* PageOf(const Data::Build& build) const; // null for what belongs on none
    void OnTab(BuildCategoryView& page, bool isOn);
    void ShowList(bool visible);

    Data::Build* inFocus = nullptr; // to which the open dial has turned
};

}
