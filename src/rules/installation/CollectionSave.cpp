#include "content/records/game/CookBookVersion.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/work/Hourglass.h"

#include <unordered_set>

// How a game leaves the store for a save, and what it is given back after it was read. A save holds what the player made of
// an object; what the content says of it comes from the content. Objects made while playing are saved whole.
namespace ThornwakeIsland::Data
{

namespace
{
template<class T, class... M> void Give(Base* object, const Base* content, M T::*... members)
{
    T* to = As<T>(object);
    const T* from = As<T>(content);
    if (to && from) ((to->*members = from->*members), ...);
}

// The same members that the tables of stored fields mark as given by the content.
void GiveWhatTheContentSays(Base* object, const Base* content)
{
    object->Id = content->Id;
    object->Group = content->Group;
    Give(object, content, &Location::DescriptionInfo, &Location::IconInfo, &Location::DynamicCost);
    Give(object, content, &Item::DescriptionInfo, &Item::IconInfo);
    Give(object, content, &Person::DescriptionInfo, &Person::IconInfo, &Person::LookInfo);
    Give(object, content, &Build::Tier);
    Give(object, content, &Labor::Slots, &Labor::Limit);
}
}

void Collection::AddSaveStates(Data::GameData& save)
{
    save.World->GameStart = Hourglass::Start();
    save.World->TimeOffset = Hourglass::Offset();
    SaveWantsToGameData(&save);
    if (!AchievementManager::Achievements().empty()) save.Achievements = AchievementManager::Save();
}

void Collection::AfterDeserialize(Data::GameData* gameData)
{
    for (auto& [id, group] : gameData->Groups)
    {
        std::unordered_set<const Base*> members = {nullptr};
        group.RemoveIf([&](const Base* object) { return !members.insert(object).second; });
    }
    gameData->Groups.RemoveIf([](const auto& entry) { return entry.Value.IsEmpty(); });
    gameData->Objects.RemoveIf([](const auto& entry) { return !entry.Value; });

    Data::CookBookVersion shipped;
    shipped.Version = cookBook->Version;
    shipped.Revision = cookBook->Revision;
    if (shipped.IsNewerThan(*gameData->CookBookVersion)) DoUpgrade = true;

    for (const auto& [id, content] : cookBook->Objects)
    {
        if (Base* object = gameData->Objects.Get(id))
            GiveWhatTheContentSays(object, content);
        else
        {
            DoUpgrade = true;
            AddObject(gameData, content);
        }
    }
    for (const auto& [id, story] : gameData->Stories)
        if (const Recipe* recipe = GetRecipe(id); recipe && story->Generated.IsEmpty()) story->Content = recipe->Content;

    Hourglass::SetStart(gameData->World->GameStart);
    if (!Hourglass::IsEnforced()) Hourglass::SetOffset(gameData->World->TimeOffset);
}

}
