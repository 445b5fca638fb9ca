#pragma once

#include "content/records/Amount.h"
#include "ui/stats/StatView.h"

namespace Engine
{
class CanvasGroup;
}

namespace ThornwakeIsland
{

// How good a person is at one kind of work, and what a tool, a hat or a meal would change in it.
class SkillView : public StatView
{
public:
    static constexpr const char* Template = "SkillView";

    // Set by the template.
    Engine::CanvasGroup* canvasGroup = nullptr;
    Engine::Sprite* negativeDif = nullptr; // the bar behind, where something would be lost
    bool showRawInstead = false;           // the number may lie above the most that counts

    void ShowType(Data::SkillType type); // the icon and the colours of that skill; it follows the skill by itself

    Data::Skill* Skill() const { return skill; }
    void SetSkill(Data::Skill* value);   // null when the person doesn't have it
    void ChangePull(Data::Skill* value); // the same, and lets the bar grow from nothing

    // Previews what such a gain and such a loss would make of the skill. Both 0: no preview.
    void SetFutureAmount(float positive, float negative, bool snap);

    void Refresh() override;
    void Clear() override;

private:
    Engine::Routine Grow();
    Engine::Routine Preview(float to);
    void DrawBars();
    void WriteText();

    Data::Skill* skill = nullptr;
    Data::SkillType shownType = Data::SkillType::None;
    float futureAmount = 0;       // what the preview adds by now
    bool wouldOverflow = false;   // more is offered than counts
    bool hintOverflowing = false; // and the preview has reached its end
};

}
