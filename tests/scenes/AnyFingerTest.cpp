#include "content/records/Amount.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Stage.h"
#include "engine/input/Onlooker.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "scenes/Register.h"
#include "shell/DataLoader.h"
#include "story/StoryManager.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

// Somebody has given the phone to a child, while the island is having a day.
class AnyFinger : public testing::TestWithParam<int>
{
protected:
    AnyFinger()
    {
        RegisterScenes();
        stage.Load("Loader");
        stage.Run(12);
        Log::Line.Add(DataLoader::Instance(),
                      [](Log::Level level, const std::string& line)
                      {
                          if (level == Log::Level::Error) ADD_FAILURE() << line;
                      });
    }

    template<class T> const T& Any(const std::vector<T>& list) { return list[size_t(chance.Range(0, int(list.size())))]; }

    void Touch()
    {
        Vec2 size = Screen::DesignSize(), at{chance.Range(-0.5f, 0.5f) * size.X, chance.Range(-0.5f, 0.5f) * size.Y};
        const char* wanted = Any<const char*>({"PersonView", "LogbookChoiceButton", "keys/attack", "keys/escape", "missing/body/foot/buy"});
        if (Node* node = Onlooker().Find(wanted); node && chance.Value() < 0.5f) at = node->WorldPosition();
        if (isHeld && chance.Value() < 0.5f) stage.Move(at, 0.2);
        isHeld ? stage.Release() : stage.Press(at);
        isHeld = !isHeld;
    }

    void Happen()
    {
        auto places = Collection::GetGroup<Data::Explore>("explore");
        const char* story = Any<const char*>({"story_larder_badger", "story_toll_crab", "story_second_delivery"});
        switch (chance.Range(0, 6))
        {
        case 0: return stage.Key(Key::Back);
        case 1: return Logic::LockExtension::Blacklist(Any(places), chance.Value() < 0.5f);
        case 2: return void(StoryManager::CreateStory(story, Any(places), Collection::GetGroup<Data::Person>("person")));
        case 3: return StoryManager::DestroyStory(story);
        case 4:
            for (auto* person : Collection::GetGroup<Data::Person>("person")) person->Energy->RawCurrent = 1;
            return;
        default: DataLoader::Instance()->Load(Installation::SaveLoad().DeepClone(Collection::GameData())); // fetched from elsewhere
        }
    }

    Stage stage;
    Random chance{uint64_t(GetParam())};
    bool isHeld = false;
};

TEST_P(AnyFinger, BreaksNothing)
{
    for (int i = 0; i < 600 && !HasFailure(); ++i)
    {
        chance.Value() < 0.9f ? Touch() : Happen();
        stage.Run(chance.Value() < 0.8f ? 0.1 : 2);
    }
}

INSTANTIATE_TEST_SUITE_P(Days, AnyFinger, testing::Range(1, 4));

}
