#pragma once

#include "ui/views/BasicTagManager.h"

#include <string>

namespace ThornwakeIsland
{

// What all BasicGroupViews have in common, whatever they show.
class AnyGroupView : public BasicView
{
public:
    // Set by the scene.
    GroupOrientation type = GroupOrientation::None; // the side of the screen on which it lies
    Engine::Node* containerTransform = nullptr;     // holds the entries
    std::string groupId;                            // of the content's group; the choice is remembered under it, too
    std::string groupViewName;                      // the entries' template in the pool "views"

    // Has the whole group brought up to date in the late frame: once, however often this is called.
    void Refresh() override { shouldRefresh = true; }

    virtual void ClearTags() = 0;     // the player has seen all that is new here
    virtual void UpdateTags() {}      // puts tags on what is new
    virtual void PlaySoundComplete(); // work here is done

    void OnLateFrame() override;

protected:
    void PlaySoundSelect(); // for another choice; silent while a game is being opened

    virtual void OnStateChange() = 0; // brings models, entries and tags up to date
    virtual void UpdateState() {}     // after that: opens, closes, scrolls

    bool shouldRefresh = false;
    BasicTagManager handleTagManager, groupTagManager; // for the handle, and for the entries
};

}
