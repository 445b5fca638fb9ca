#include "island/postcards/Postcards.h"

#include "island/postcards/Postcard.h"
#include "island/postcards/PostcardView.h"

namespace ThornwakeIsland
{

using namespace Engine;

void Postcards::Load(AdType type, const std::string& unit)
{
    if (type != AdType::Rewarded) return; // and no answer, or it would be asked for again and again
    Tell(Answer<Done>{this, [this, unit]
                      {
                          loaded = unit;
                          OnStep.Raise(AdStep::Loaded, {.Placement = "", .Network = "Thornwake Post", .Unit = unit, .Format = "REWARDED"});
                      }});
}

bool Postcards::IsReady(const std::string& unit) const
{
    PostcardView* view = PostcardView::instance.Get();
    return loaded == unit && view && !view->IsShown();
}

void Postcards::Show(const std::string& unit, const std::string& placement, const std::string&)
{
    loaded.clear();
    AdInfo card{.Placement = placement, .Network = "Thornwake Post", .Unit = unit, .Format = "REWARDED"};
    auto end = [self = Ref(this), card](bool isWatched)
    {
        if (!self) return;
        if (isWatched) self->OnStep.Raise(AdStep::RewardReceived, card);
        self->OnStep.Raise(AdStep::Hidden, card);
    };
    PostcardView::instance->Show(Postcard::Next(), end);
}

}
