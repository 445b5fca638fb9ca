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

    // Has the whole group looked at anew, in the late frame. However often it is asked for, that happens once a frame.
    void Refresh() override { shouldRefresh = true; }

    virtual void ClearTags() = 0;     // nothing here is new any more
    virtual void UpdateTags() {}      // puts tags on what is new
    virtual void PlaySoundComplete(); // work here is done

    void OnLateFrame() override;

protected:
    void PlaySoundSelect(); // another one is chosen; a game that is just being opened chooses silently

    virtual void OnStateChange() = 0; // looks at everything anew
    virtual void UpdateState() {}     // after that: opens, closes, scrolls

    bool shouldRefresh = false;
    BasicTagManager handleTagManager, groupTagManager; // for the handle, and for the entries
};

}
