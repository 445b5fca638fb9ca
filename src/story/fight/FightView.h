#pragma once

#include "engine/core/values/DateTime.h"
#include "story/StoryDialog.h"
#include "story/fight/Fight.h"
#include "ui/widgets/SingleTaps.h"

#include <memory>

namespace Engine
{
class ClipPlayer;
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

class FightArenaView;
class HoldButton;
class StoryBook;
struct StoryChoiceResult;

// The dialog in which a fight is fought. As long as the attack button is held, one exchange of blows follows the other;
// after quick taps they are shown quickly. A fight can be left where its story allows it, and potions heal the weakest.
class FightView : public StoryDialog
{
public:
    static inline Engine::Ref<FightView> instance;
    static bool IsShown() { return instance && instance->IsVisible(); }

    // Set by the scene.
    FightArenaView* arena = nullptr;
    HoldButton *attack = nullptr, *escape = nullptr, *heal = nullptr;
    Engine::Label *attackText = nullptr, *attackTextIntro = nullptr, *escapeText = nullptr, *healText = nullptr;
    Engine::Image* healIcon = nullptr;
    Engine::Sprite *noHeal = nullptr, *hasHeal = nullptr;
    Engine::ClipPlayer* _animation = nullptr; // shows how to attack

    void StartFight(const std::shared_ptr<Fight>& value);
    static void Interupt(const StoryBook& book); // the story of the fight has to wait

    void Show() override { SlideIn(0); }
    void Hide() override;
    void Unload() override;
    void OnCreate() override;
    void OnFrame() override;

protected:
    bool MayClose() const override { return !fight; }
    void OnShowEnd() override;
    void OnHideEnd() override;

private:
    void OnFightStart(const std::shared_ptr<Fight>& value);
    void OnAttackDown();
    void OnAttackUp();
    void ChooseEscape();
    void OnHealDown();
    void ChooseHeal();
    bool BuyPotion();
    Engine::Routine HealWeakest();
    void ReleaseButtons();

    Engine::Routine Attack();
    Engine::Routine End(bool isWon);
    void ShowRoll(const FightState& exchange, float seconds);
    void ShowHit(const FightState& exchange);
    void OnEscape(const StoryChoiceResult& result);

    std::shared_ptr<Fight> fight;
    FightState nextState; // after the latest exchange
    Engine::RoutineHandle attacking;
    Engine::DateTime pressDateTime; // when the attack button was last let go
    SingleTaps healTaps{0.5};
    bool isUnseen = false; // the latest exchange is still to be shown
};

}
