#include "events/isles/GrindManager.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "story/StoryManager.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

void GrindManager::OnCreate()
{
    Game::OnGameChanged.Add(this, [this](bool) { Run(watching, WatchSwamp()); });
    Collection::OnBeforeLoaded.Add(this, [this] { watching.Stop(); });
}

Routine GrindManager::WatchSwamp()
{
    co_await Until([] { return Game::IsReady() && !Game::IsSaving(); });
    for (;; co_await Wait(1))
    {
        auto* swamp = Collection::GetObject<Data::Explore>("explore_swamp");
        auto* tangle = Collection::GetObject<Data::Explore>("explore_tangle");
        if (!Logic::LocationExtension::HasDiscover(swamp) || !tangle || !Logic::LockExtension::IsSealed(tangle)) co_return;
        if (Logic::LocationExtension::Known(swamp) < 0.8f) continue;
        if (Collection::GameData()->Stories.Get("story_tangle_unlock")) co_return; // an older game is told of it already
        StoryManager::CreateStory("story_grind_unlock", tangle, {}, 1, false, "Grind");
        co_return;
    }
}

}
