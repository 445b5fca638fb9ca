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

// What everybody may ask of the game that is played: whether it is ready, what is looked at, what the player may do, and to save it
// soon. All of it may be asked at any time: without a game the answer is "no" or null, and every gate is open. GameController, far
// above, leads it. Views and managers are found by GameMember::Find.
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

    // Starts over: lets go of the game, here and in the cloud, and begins a new one. `then` hears, before the island goes, whether
    // the cloud was emptied.
    static void ResetProgress(Engine::Action<bool> then);

    // The views that show these objects, each once.
    static std::vector<BasicView*> GetGroupsToBeRefreshed(const std::vector<Data::Base*>& targets);

    // ---- What is looked at ----
    static Engine::Node* MainView(); // the canvas of the buttons around the camp; flights start there. Or null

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

    // ---- What the tutorial lets a player do ----
    static bool IsTutorialActive();
    static bool IsTutorialSpeaking(); // who has nothing important to say then keeps quiet
    static bool TutorialCanSelect(std::string_view id);
    static bool TutorialCanOpen(std::string_view id);
    static bool TutorialCanDeploy(const Data::Location* location, const Data::Person* person);
    static bool TutorialCanUse(std::string_view id);
    static bool TutorialMustSelectInGroup(std::string_view group);

    // ---- For the data loader and developers ----

    // At once. Whoever can wait asks for an autosave.
    virtual void Save() = 0;

    // Once a scene, when a game is installed: views and managers come up, and the game begins when its clock is right.
    virtual void Begin() = 0;

    void OnCreate() override { instance = this; }

protected:
    // What whoever leads the game does when it is asked above.
    virtual void SaveSoon() = 0;
    virtual bool IsBeingSaved() const = 0;
    virtual bool GoOnWith(std::string bytes) = 0;
    virtual void StartAgain(Engine::Action<bool> then) = 0;
    virtual bool IsAnybodyFree() const = 0; // to be sent somewhere

    bool isLoaded = false, isReady = false;

private:
    void SetCampView(bool on);

    static inline Engine::Ref<Game> instance;

    bool campViewEnabled = false;
    Engine::Camera* currentCamera = nullptr; // null: the main one
};

}
