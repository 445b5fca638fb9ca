#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "shell/game/CardDrag.h"
#include "shell/game/GameSaving.h"
#include "ui/views/GameMember.h"

#include <string_view>
#include <vector>

namespace Engine
{
class Camera;
}

namespace ThornwakeIsland::Data
{
template<class T> struct GroupChange;
class Base;
class Location;
class Person;
}

namespace ThornwakeIsland
{

class BuildDialView;
class CampView;
class CampViewReminderController;
class DialogCanvas;
class ExploreMapView;
class ForageDialView;
class LaborDialView;
class PartsListView;
class PeopleView;
class PopupManagerView;
class RehabView;
class ResourceListView;
class ShopView;

// The controller of the game that is being played: it brings managers and views up and down with each game, waits for the
// clock, runs the second's step, saves, and turns dragged cards into work. Everybody reaches everybody through it. All of it
// may be called at any time: without a controller or a view the answer is null, and every gate is open.
class Game : public Engine::Component
{
public:
    static Game* Instance() { return instance.Get(); }

    // Set by the scene.
    Engine::Node* main = nullptr;
    Engine::Camera* mainCamera = nullptr;
    DialogCanvas* dialogCanvas = nullptr;
    CampViewReminderController* campViewReminderController = nullptr;
    Engine::Node* closeCampViewButton = nullptr;

    // ---- Main views, or null ----
    static Engine::Node* MainView(); // the canvas of the buttons around the camp; flights start there
    static ThornwakeIsland::PeopleView* PeopleView() { return GameMember::Find<ThornwakeIsland::PeopleView>(); }
    static ExploreMapView* ExploreView() { return GameMember::Find<ExploreMapView>(); }
    static ForageDialView* ForageView() { return GameMember::Find<ForageDialView>(); }
    static BuildDialView* BuildView() { return GameMember::Find<BuildDialView>(); }
    static LaborDialView* LaborView() { return GameMember::Find<LaborDialView>(); }
    static ResourceListView* ResourcesView() { return GameMember::Find<ResourceListView>(); }
    static PartsListView* PartsView() { return GameMember::Find<PartsListView>(); }
    static ThornwakeIsland::CampView* CampView() { return GameMember::Find<ThornwakeIsland::CampView>(); }
    static ThornwakeIsland::ShopView* ShopView() { return GameMember::Find<ThornwakeIsland::ShopView>(); }
    static ThornwakeIsland::RehabView* RehabView() { return GameMember::Find<ThornwakeIsland::RehabView>(); }
    static PopupManagerView* PopupView() { return GameMember::Find<PopupManagerView>(); }

    // ---- Where the game is ----
    static bool IsLoaded(); // a game is there, with all views
    static bool IsReady();  // and its clock is right: from here on it is played
    static bool IsSaving();

    // True when the game has become ready; false when the network came or went, and the clock is asked for anew.
    static inline Engine::Event<bool> OnGameChanged;

    // ---- What others ask for ----
    static void Refresh(); // all main views
    static void ScheduleAutoSave();

    // Goes on with another game, in the bytes of a save. False when it can't be saved here: then nothing changes.
    static bool ReloadWithGame(std::string bytes);

    // Starts over: lets go of the game, here and in the cloud, and begins a new one. `then` hears, before the island goes, whether
    // the cloud was emptied.
    static void ResetProgress(Engine::Action<bool> then);

    // The views that show these objects, each once.
    static std::vector<BasicView*> GetGroupsToBeRefreshed(const std::vector<Data::Base*>& targets);

    // Closes all dials, and waits until they are out of the way.
    static Engine::Routine CloseToMain();

    // Who looks at the game; null for the main camera.
    static Engine::Camera* CurrentCamera();
    static void SetCurrentCamera(Engine::Camera* camera);

    // What makes a view of this screen stand on whole pixels.
    static float viewScaleCorrection();

    // ---- The camp without the dials' handles ----
    static bool CampViewEnabled();
    static void HideHandles();
    static void ShowHandles();
    static void ToggleHandles(bool forceToggle = false); // shows them while anybody is free; hides them only when forced
    static void HideCampViewReminder(int count);         // unless nobody is free

    // ---- Gates: what the tutorial lets a player do. Open when there is none ----
    static bool IsTutorialActive();
    static bool TutorialCanSelect(std::string_view id);
    static bool TutorialCanOpen(std::string_view id);
    static bool TutorialCanDeploy(const Data::Location* location, const Data::Person* person);
    static bool TutorialCanUse(std::string_view id);
    static bool TutorialMustSelectInGroup(std::string_view group);

    // ---- For the data loader, the engine and developers ----

    // At once. Whoever can wait asks for an autosave.
    void Save();

    // Once a scene, when a game is installed: views and managers come up, and the game begins when its clock is right.
    void Begin();

    static constexpr Engine::Turn FrameTurn = Engine::Turn::First;
    void OnCreate() override;
    void OnFrame() override;
    void OnLateFrame() override { drag.LateStep(); }
    void OnPause(bool isPaused) override;
    void OnDestroy() override;

private:
    Engine::Routine BeginMusic();
    void Load();
    void Unload();
    void StandStill();
    void Leave();
    Engine::Routine StartAgain(Engine::Action<bool> then);
    Engine::Routine ReloadScene();

    // The clock: the game is ready when it has been set.
    void WatchNetwork(bool on);
    void HandleInternetReachability();
    Engine::Routine WaitForServerTime();
    void ContinueGame();

    // The second's step.
    Engine::Routine UpdateSeconds();
    bool CheckIsReady() const;
    void Tick();

    // What follows when rules have changed something.
    void ListenToRules();
    static void RefreshPrices(); // on all dials, which tell what there is enough for
    void OnWorkDone();
    Engine::Routine RefreshPeople();

    // Work that waits begins when the last free person has been sent off.
    static bool ArePeopleAssigned();
    void OnPeopleGroupChange(const Data::GroupChange<Data::Person>& change);
    void OnPeopleCleared();

    void SetCampView(bool on);
    void OnNavigation(Engine::Node* view);

    static inline Engine::Ref<Game> instance;

    GameSaving saving;
    CardDrag drag;
    bool isLoaded = false, isReady = false, isPaused = false;
    bool isTimeAwayPaid = false;    // what was produced until this game was played; no second counts before
    bool arePeopleAssigned = false; // since the last tick
    bool campViewEnabled = false;
    Engine::Camera* currentCamera = nullptr; // null: the main one
    Engine::RoutineHandle serverTimeEnforcer, updateSeconds;
};

}
