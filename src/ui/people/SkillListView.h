#pragma once

#include "content/records/Amount.h"
#include "content/records/Modifier.h"
#include "ui/views/BasicView.h"

#include <vector>

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

class SkillView;

struct SkillListItem
{
    Data::SkillType type;
    SkillView* view;
};

// A person's skills. While a place is chosen for them, it shows which skill counts there.
class SkillListView : public BasicView
{
public:
    using Modifiers = std::vector<const Data::SkillModifier*>;

    std::vector<SkillListItem> viewList; // set by the template

    void SetPerson(Data::Person* value); // takes all previews back

    void HighliteSkill(Data::SkillType type); // dims the others; None dims none

    // Shows by how much skills would rise and fall, and dims those that stay as they are.
    void HighliteMultipleSkills(const Modifiers& gains, const Modifiers& losses);

    void SetFutureAmountsToZero(bool snap);

    void Refresh() override;
    void Clear() override;

private:
    static void Fade(const SkillView& view, bool isLit);

    Data::Person* person = nullptr;
};

}
