#include "hunt/HuntStories.h"

#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/App.h"
#include "engine/draw/pictures/Sprites.h"
#include "rules/events/LiveEvents.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/stories/Prizes.h"
#include "rules/stories/StoryTemplate.h"

#include <algorithm>
#include <fmt/format.h>
#include <iterator>
#include <stdexcept>

namespace ThornwakeIsland::HuntStories
{

using namespace Logic;
using Data::Collection;
using Engine::Random;
using enum StoryRewardType;

namespace
{

pugi::xml_node Need(const pugi::xml_node& above, const char* path)
{
    pugi::xml_node found = above.select_node(path).node();
    if (!found) throw std::runtime_error(std::string("a hunt is told without ") + path);
    return found;
}

void Set(pugi::xml_node node, const char* name, const std::string& value)
{
    pugi::xml_attribute attribute = node.attribute(name);
    (attribute ? attribute : node.append_attribute(name)) = value.c_str();
}

void WriteEnemy(const pugi::xml_node& story, const EnemySettings& stats, const std::string& id)
{
    pugi::xml_node enemy = Need(story, "//fight/enemy");
    for (const char* part : {"./power", "./toughness", "./settings"}) Need(enemy, part);
    Enemy::Write(enemy, id, stats);
    Set(enemy, "level", std::to_string(stats.Level));
    Set(enemy, "tier", std::to_string(stats.Tier));
}

void WriteReward(const pugi::xml_node& story, const StoryRewardItem& reward)
{
    for (const char* path : {"//huntend", "//meta"})
    {
        pugi::xml_node node = Need(story, path);
        Set(node, "type", std::string(Data::NameOf(reward.Type)));
        Set(node, "chance", std::to_string(reward.Chance));
        Set(node, "amount", std::to_string(reward.Amount));
        Set(node, "id", reward.Id.Value());
    }
    Set(Need(story, "//meta"), "key", "huntEnd");
}

void WriteWin(const pugi::xml_node& story, const StoryRewardItem& reward)
{
    constexpr const char* Prize = "0"; // where it stands in the text
    pugi::xml_node won = story.select_node("//win/story/textBlock").node();
    StoryTemplate::Fill(won, Prize, Prizes::Describe(reward, std::to_string(reward.Amount)));
    if (pugi::xml_attribute picture = won.child("image").attribute("id"))
        if (const Engine::Sprite* icon = Collection::GetIcon(reward.Id.View())) picture = icon->Name.c_str();
}

}

Data::Story* CreateStory(const HuntSettings& settings, int level, int tier, const std::string& enemyId, Data::HuntExplore* location,
                         const std::vector<Data::Person*>& people)
{
    try
    {
        pugi::xml_document document = StoryTemplate::Read(fmt::format("story_hunt_template_{}", tier));
        StoryRewardItem reward = GenerateReward(settings, tier);
        Set(Need(document, "//image"), "id", enemyId);
        const EnemySettings enemy = settings.Create(tier, level);
        WriteEnemy(document, enemy, enemyId);
        Engine::Log::Info(fmt::format("{} {}, {} energy, {} fight, {} %; {}", enemy.ToString(), enemyId, enemy.EnergyMax,
                                      enemy.FightSkillMax, enemy.Chance, reward.ToString()));
        WriteReward(document, reward);
        WriteWin(document, reward);
        Data::Story* story = StoryTemplate::Make(document.first_child(), "story_" + Engine::App::NewId());
        if (!story) return nullptr;
        story->Generated = "Hunt";
        story->Location = location;
        story->Progress = 0;
        story->People = List(people);
        LocationExtension::AddStory(location, story);
        return story;
    }
    catch (const std::exception& failure)
    {
        Engine::Log::Error(fmt::format("fight {} of the hunt can't be told: {}", tier, failure.what()));
        return nullptr;
    }
}

StoryRewardItem GenerateReward(const HuntSettings& settings, int tier)
{
    std::vector<StoryRewardItem> prizes = settings.Reward[size_t(tier - 1)].Rewards;
    if (const Logic::XmasLiveEvent& xmas = Logic::LiveEvents::Xmas; xmas.IsOn())
        std::ranges::copy(xmas.rewards.GetHunt(), std::back_inserter(prizes));
    const std::vector<const char*> parts = Prizes::PartsInUse(RewardBuildings, RewardParts);
    if (parts.empty()) std::erase_if(prizes, [](const StoryRewardItem& prize) { return prize.Type == Part; });
    StoryRewardItem reward = Prizes::Draw(prizes);
    Prizes::Specify(reward);
    if (reward.Type == Part) reward.Id = Random::Shared().OneOf(parts);
    if (reward.Type == NormalSock) reward.Id = XmasLiveEvent::NORMAL_SOCK;
    if (reward.Type == GoldenSock) reward.Id = XmasLiveEvent::GOLDEN_SOCK;
    return reward;
}

void GainReward(const StoryRewardItem& reward)
{
    if (reward.Type != Flag) Prizes::Give(reward, "Hunt");
}

}
