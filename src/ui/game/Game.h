#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
class Camera;
}

namespace ThornwakeIsland::Data
{
class Base;
class Location;
class Person;
}

namespace ThornwakeIsland
{

class BasicView;
class CampViewReminderController;
class DialogCanvas;

// What everybody may ask of the game that is played: whether it is ready, what is looked at, what the player may
// do, and to save it soon. All of it may be asked at any time: without a game the answer is "no" or null, and every
// gate is open. GameController, in a higher room, leads the game. Views and managers are found by GameMember::Find.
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

    // Starts over: lets go of the game, here and in the cloud, and begins a new one. Before the
    // island goes, `then` is told whether the cloud was emptied.
    static void ResetProgress(Engine::Action<bool> then);

    // The views that show these objects, each once.
    static std::vector<BasicView*> GetGroupsToBeRefreshed(const std::vector<Data::Base*>& targets);

    // ---- What is looked at ----
    static Engine::Node* MainView(); // the canvas of the buttons around the camp; flights start there. Or null

    // Closes all dials, and waits until they are out of the way.
    static Engine::Routine CloseToMain();

    // The camera that shows the game. Setting null brings back the main camera.
    static Engine::Camera* CurrentCamera();
    static void SetCurrentCamera(Engine::Camera* camera);

    // The scale at which a pixel of a view takes a whole number of the screen's pixels.
    static float viewScaleCorrection();

    // ---- The camp without the dials' handles ----
    static bool CampViewEnabled();
    static void HideHandles();
    static void ShowHandles();
    static void ToggleHandles(bool forceToggle = false); // shows hidden ones; hides them only when forced, and nobody is free
    static void HideCampViewReminder(int count);         // count: how many people are free; 0 leaves the reminder

    // ---- What the tutorial lets a player do ----
    static bool IsTutorialActive();
    static bool IsTutorialSpeaking(); // hints that can wait are left out meanwhile
    static bool TutorialCanSelect(std::string_view id);
    static bool TutorialCanOpen(std::string_view id);
    static bool TutorialCanDeploy(const Data::Location* location, const Data::Person* person);
    static bool TutorialCanUse(std::string_view id);
    static bool TutorialMustSelectInGroup(std::string_view group);

    // ---- For the data loader and developers ----

    // Saves at once. Whatever can wait calls ScheduleAutoSave.
    virtual void Save() = 0;

    // Takes the device's time for the server's.
    static void IgnoreServerTime();

    // Goes one step back, as the back key does.
    static void TestNavigation();

    // Called once a scene, when a game is installed: views and managers come up, and the game begins when its clock is right.
    virtual void Begin() = 0;

    void OnCreate() override { instance = this; }

protected:
    // What GameController does when the functions above are called.
    virtual void SaveSoon() = 0;
    virtual bool IsBeingSaved() const = 0;
    virtual bool GoOnWith(std::string bytes) = 0;
    virtual void StartAgain(Engine::Action<bool> then) = 0;
    virtual bool IsAnybodyFree() const = 0; // whether anybody is there to be sent somewhere

    bool isLoaded = false, isReady = false;

private:
    void SetCampView(bool on);

    static inline Engine::Ref<Game> instance;

    bool campViewEnabled = false;
    Engine::Camera* currentCamera = nullptr; // null: the main one
};

}
