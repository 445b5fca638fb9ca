#pragma once

#include "ui/dialogs/DialogView.h"

#include <string>
#include <unordered_map>

namespace ThornwakeIsland
{

namespace Data
{
class Part;
}

class PartPopupView;
class PopupView;
class RewardBottle;
class TimeMashineView;

// The layer on which popups stand, each thing's at most once. It opens with the first and closes with the last.
class PopupManagerView : public DialogView
{
public:
    static inline Engine::Ref<PopupManagerView> instance;

    Engine::Node* container = nullptr;

    static void CreatePartPopup(Data::Part* part);
    static void CreatePopupBottle(RewardBottle* bottle);
    static void CreatePopupSteamEngine(TimeMashineView* engine);

    void DestroyPopup(PopupView* popup);

    void Show() override;
    void OnShadeClick() override;
    void Unload() override;
    void OnCreate() override;

private:
    // The popup of that key, from its template when there is none yet.
    template<class T> T* Create(std::string_view key, const char* kind);

    std::unordered_map<std::string, PopupView*> dict;
};

}
