#include "events/pirates/FightChallenge.h"

#include "content/records/DescriptionInfo.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/fight/Enemy.h"
#include "rules/pirates/PirateFight.h"
#include "rules/pirates/Pirates.h"
#include "rules/stories/Stories.h"
#include "rules/stories/StoryTemplate.h"
#include "story/ChoiceHandler.h"
#include "story/StoryChoice.h"

#include <algorithm>

namespace ThornwakeIsland
{

static constexpr const char* Won = "fightPartEnd";

static bool IsFight(const Data::Story* story)
{
    return story->Id == Pirates::PetFight || story->Id == Pirates::PirateFight;
}

static Data::Story* MakeFight(const char* id, const std::string& enemyId, int tier)
{
    pugi::xml_document document = StoryTemplate::Read(id);
    pugi::xml_node story = document.first_child();
    auto* enemy = Data::Collection::GetObject<Data::Person>(enemyId);
    StoryTemplate::Fill(story, "name", StoryTemplate::QuoteTitle(enemy ? enemy->DescriptionInfo : nullptr));
    for (const pugi::xpath_node& image : story.select_nodes(".//image[@id]")) image.node().attribute("id") = enemyId.c_str();
    Enemy::Write(story.select_node(".//enemy").node(), enemyId, PirateFight::MakeEnemy(tier));
    pugi::xml_node meta = story.select_node(".//meta").node();
    meta.append_attribute("key") = Won;
    meta.append_attribute("id") = id;
    return StoryTemplate::Make(story, id);
}

void FightChallenge::TriggerStory(const People& people)
{
    Data::Explore* place = Place();
    const FightPartData& fight = Data().fight;
    if (std::ranges::any_of(place->Stories, &IsFight)) return; // the fight that waits there goes on with those who have come
    if (fight.petWin && fight.pirateWin) return Report(true);
    bool isPet = !fight.petWin;
    Data::Story* story = MakeFight(isPet ? Pirates::PetFight : Pirates::PirateFight, isPet ? fight.petId : fight.pirateId, fight.tier + 1);
    if (!story) return;
    story->Memory.Add(Logic::Stories::EARNED);
    StoryManager::CreateStory(story, place, people, 0.5f, false, "Pirate Fight");
}

void FightChallenge::OnChoice(StoryChoice& choice)
{
    if (!choice.HasFlag(ChoiceType::End) || !IsFight(choice.Story())) return;
    if (!choice.HasContent(ChoiceHandler::META)) return Report(false);
    const StoryChoice::Attributes* won = choice.FindMeta(Won);
    if (!won) return;
    FightPartData& fight = Data().fight;
    (choice.Story()->Id == Pirates::PetFight ? fight.petWin : fight.pirateWin) = true;
    Report(fight.petWin && fight.pirateWin);
}

void FightChallenge::Destroy()
{
    for (const char* story : {Pirates::PirateFight, Pirates::PetFight}) StoryManager::RemoveStory(story, Place());
}

}
