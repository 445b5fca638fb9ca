#include "events/pirates/PirateRewardStory.h"

#include "content/reading/Numbers.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/draw/pictures/Sprites.h"
#include "rules/stories/Prizes.h"
#include "rules/stories/Stories.h"
#include "rules/stories/StoryTemplate.h"
#include "story/StoryChoice.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>

namespace ThornwakeIsland::PirateRewardStory
{

using Data::Collection;

static constexpr const char* Meta = "pirateReward";
static constexpr int Flags = 4026;

// Two may wait to be taken at the same time.
static std::string FreeId()
{
    std::string id = "story_pirate_reward";
    auto isTaken = [&id](const Data::Story* story) { return story->Id == id; };
    while (std::ranges::any_of(Collection::GetStories(), isTaken)) id += "_";
    return id;
}

void Tell(const StoryRewardItem& reward, Data::Location* place, const StoryManager::People& people)
{
    bool isFlag = reward.Type == StoryRewardType::Flag;
    pugi::xml_document document = StoryTemplate::Read(isFlag ? "template_pirate_flag_reward" : "template_pirate_reward");
    pugi::xml_node story = document.first_child(), meta = story.select_node(".//meta").node();
    meta.append_attribute("key") = Meta;
    meta.append_attribute("type") = std::string(Data::NameOf(reward.Type)).c_str();
    meta.append_attribute("amount") = reward.Amount;
    meta.append_attribute("id") = reward.Id.Or("").c_str();
    StoryTemplate::Fill(story, "0",
                        isFlag ? "1x " + StoryTemplate::Quote(Flags) : Prizes::Describe(reward, DisplayUtil::Format(reward.Amount)));
    if (const Engine::Sprite* icon = Collection::GetIcon(isFlag ? "collect_flagque" : reward.Id.View()))
        story.select_node(".//textBlock/image").node().attribute("id") = icon->Name.c_str();
    Data::Story* told = StoryTemplate::Make(story, FreeId());
    if (!told) return;
    told->Memory.Add(Logic::Stories::EARNED);
    StoryManager::CreateStory(told, place, people, 3, true, "Pirate Reward");
}

std::optional<StoryRewardItem> Read(StoryChoice& choice)
{
    const StoryChoice::Attributes* meta = choice.HasFlag(ChoiceType::End) ? choice.FindMeta(Meta) : nullptr;
    if (!meta) return {};
    auto read = [meta](const char* name) { return StoryChoice::ValueOf(*meta, name); };
    std::optional<StoryRewardType> type = Data::ReadEnum<StoryRewardType>(read("type"));
    if (!type) return {};
    return StoryRewardItem{.Type = *type, .Amount = Data::Numbers::ReadInt(read("amount")).value_or(0), .Id = Text(read("id"))};
}

}
