#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{
class Location;
class Person;
class Story;
}

namespace ThornwakeIsland
{

class Enemy;
class StoryBook;
class StoryChoice;
class StoryWriter;

// Starts all stories and tells them one after the other. A running story is a record of the game, so it can be started
// without a manager, too; once a frame the manager opens books for new ones and serves the first that isn't interrupted.
class StoryManager : public Engine::Component
{
public:
    using People = std::vector<Data::Person*>;
    using Predicate = std::function<bool(const StoryBook&)>;

    static inline Engine::Event<StoryChoice&> onChoice; // each choice that was taken, before the story moves on
    static inline Engine::Ref<StoryManager> instance;

    StoryManager();

    // Nothing happens when no story is called so, or when it is running already. Those with less progress are told first.
    static void CreateStory(std::string_view storyId, Data::Location* location, const People& people = {}, float progress = 1,
                            bool ignoreInterupt = false, std::string_view context = {});
    static void CreateStory(Data::Story* story, Data::Location* location, const People& people, float progress, bool ignoreInterupt,
                            std::string_view context);

    // A story that the caller writes page by page. Null when one is running under that id.
    static std::shared_ptr<StoryBook> CreateStory(std::string_view storyId, std::shared_ptr<StoryWriter> writer, Data::Location* location,
                                                  const People& people, float progress, bool ignoreInterupt);
    static void DestroyStory(std::string_view storyId);

    // Stories for which one of these holds have to wait. They go with whoever gave them.
    static void AddInteruptable(Engine::Trackable* owner, Predicate predicate);
    static void RemoveInteruptable(const Engine::Trackable* owner);

    static bool HasStoryies(); // one is being told, or will be
    static const std::string& LastStoryId() { return lastStoryId; }

    // Who waits in a story, and whether it holds a garden: for markers and handles, as often as they like.
    static std::optional<Enemy> GetEnemy(const Data::Story* story);
    static bool GetGarden(const Data::Story* story);

    void Load();   // a game was installed: tells its stories from now on
    void Unload(); // it goes, and its stories with it

    // One turn. Load has it run every frame.
    void Serve();

    // The story on the screen; null when there is none.
    const StoryBook* Current() const;

private:
    static inline std::string lastStoryId;
};

}
