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
    Engine::Node* listTransform = nullptr;                       // the pages with their tabs
    Engine::Node* topBar = nullptr;                              // the bar above the pages, with the player's parts
    Engine::Canvas* resourcesCanvas = nullptr;                   // of the player's resources, which stand before that bar
    Engine::Camera *buildCamera = nullptr, *guiCamera = nullptr; // looking at the open dial alone, and at everything else

    Data::Build* OnePotion() const; // the building that makes a potion, or null

    // Queues what is to be seen when a building is finished: its handle burns, and it stands in the camp.
    void ShowBuilt(Data::Build* site);
    Engine::Routine UpgradeSwitchDelay(Data::Build* model); // chooses what a building has been replaced by
    Engine::Routine BurnDelay(float preDelay, float postDelay, float burnDuration);
    Engine::Routine CloseHandleForBurn(float preDelay, float postDelay) override;

    void Load() override;
    void Focus(Data::Build* model) override; // turns to its page
    void UpdateTags() override;

    void OnCreate() override;
    void Init() override;
    void OnResize() override;

protected:
    using VerticalDialView::Add;
    using VerticalDialView::Remove;

    // A building is listed until it is finished.
    bool CreationChecker(Data::Build* build) override;
    const std::string& TemplateOf(const Data::Build* build) const override;
    bool VisibiltyChecker(Data::Build* build) override { return CreationChecker(build); }
    void Add(BuildView* card) override;

    void OnStateChange() override;
    void ProcessModels() override;
    void ProcessViews() override;
    void AutoSelect() override;
    void ChooseAgain(Data::Build* model) override; // without turning to its page

    Engine::Routine OpenDialAnimation() override, CloseDialAnimation() override;
    Engine::Routine OpenHandleAnimation() override, CloseHandleAnimation() override;
    Engine::Routine OpenEmptyAnimation() override, CloseEmptyAnimation() override;
    void OnDialMoved() override;

private:
    void OnAdded(Data::Base* object);
    void OnRemoved(Data::Base* object);
    void OnTask(Logic::Task task, Data::Location* place);
    Data::Build* FindLike(const Data::Build* before) const;
    BuildCategoryView* PageOf(const Data::Build& build) const; // null for a building that belongs on no page
    void OnTab(BuildCategoryView& page, bool isOn);
    void ShowList(bool visible);

    Data::Build* inFocus = nullptr; // the building to which the open dial has turned
};

}
