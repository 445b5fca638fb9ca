#include "rules/wants/WantManager.h"

#include "content/records/Amount.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/Check.h"
#include "rules/language/Gain.h"
#include "rules/language/RuleText.h"
#include "rules/wants/TriggeredWant.h"
#include "rules/wants/Wants.h"

#include <algorithm>

namespace ThornwakeIsland::Logic::WantManager
{

using Data::Collection;

// One want that fails keeps no other from its chance.
template<class Step> static void Guard(const Data::Want* want, Step step)
{
    try
    {
        step();
    }
    catch (...)
    {
        if (RuleText::Of(*want)->IsFirstFailure()) Engine::Log::CaughtIn("want " + want->Id.Value());
    }
}

void TriggerWants(const Data::Base* trigger, Data::Base* origin)
{
    TriggerWants(trigger->Id, origin);
}

void TriggerWants(std::string_view triggerId, Data::Base* origin)
{
    const List<int>* listed = Collection::CookBook()->Triggers.Find(triggerId);
    if (!listed) return;

    // A want that is used up leaves the list while it is walked. The copy is kept, so that nothing is allocated when nothing
    // passes: labour asks every second.
    static std::vector<int> keys;
    keys = listed->Items();
    std::vector<TriggeredWant> passed;
    for (int key : keys)
        if (Data::Want* want = Wants::GetWant(key))
            Guard(want,
                  [&]
                  {
                      if (CheckInfo info = TriggerWant(want, origin); info.CanTrigger) passed.push_back({origin, want, info});
                  });

    std::ranges::stable_sort(passed, {}, [](const TriggeredWant& want) { return want.CheckInfo.Progress; });
    for (const TriggeredWant& triggered : passed) Guard(triggered.Want, [&] { Gain::Parse(triggered); });
}

CheckInfo TriggerWant(Data::Want* want, Data::Base* origin)
{
    if (WantExtension::CanRemove(want)) return {.Progress = 1};
    CheckInfo info = Check::Parse(*want, origin);
    if (!info.CanTrigger) return info;
    BaseExtension::Change(want->Amount, {.Current = -1});
    if (WantExtension::CanRemove(want))
        if (std::optional<int> key = Wants::GetWantId(want)) Wants::RemoveTriggers({&*key, 1});
    return info;
}

}
