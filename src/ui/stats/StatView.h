#pragma once

#include "ui/views/BasicView.h"

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

class FontReplace;

// One small figure on a card or a handle: an icon, a bar or a ground behind it, and a text. Owners ask Stats for them.
class StatView : public BasicView
{
public:
    // Set by the template; all but the text may be missing.
    Engine::Image* iconImage = nullptr;
    Engine::Image* fullImage = nullptr;      // the bar, or the ground
    Engine::Image* energyDifImage = nullptr; // what a bar is about to lose or gain
    Engine::Label* statText = nullptr;

    bool ShowCurrent = true, ShowMax = false, ShowSign = true; // what of an amount the text tells
    bool CanAnimate = true;

    void SetFullSprite(Engine::Sprite* sprite);
    void SetIconSprite(Engine::Sprite* sprite);

    using BasicView::Refresh;
    virtual void Refresh(bool /*forceSnap*/) { Refresh(); }

protected:
    // How far a bar is, from 0 to 1, in whole pixels of its parent.
    virtual void SetBarProgress(Engine::Image* bar, float progress);
};

}
