#pragma once

#include "engine/core/Event.h"
#include "rules/stories/Stories.h"
#include "ui/views/BasicView.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{

class StoryBook;
class StoryChoice;
class StoryWriter;

// Tells all stories that were started, one after the other. Once a frame it opens books for new ones and serves the first that
// needn't wait.
class StoryManager : public BasicView, public Logic::Stories
{
public:
    using Predicate = std::function<bool(const StoryBook&)>;

    static inline Engine::Ref<StoryManager> instance;
    static inline Engine::Event<StoryChoice&> onChoice; // each choice that was taken, before the story moves on

    StoryManager() { instance = this; }

    using Stories::CreateStory;

    // A story that the caller writes page by page. Null when one is running under that id.
    static std::shared_ptr<StoryBook> CreateStory(std::string_view storyId, std::shared_ptr<StoryWriter> writer, Data::Location* location,
                                                  const People& people, float progress, bool ignoreInterupt);
    static void DestroyStory(std::string_view storyId);

    // Removes all of a story: it isn't told any more, and doesn't wait at this place either. For events that are over.
    static void RemoveStory(std::string_view storyId, Data::Location* location);

    // Makes stories wait for which this holds: those of hunts, pirates and isles that are over or away. It ends with its owner.
    static void AddInteruptable(Engine::Trackable* owner, Predicate predicate);
    static void RemoveInteruptable(const Engine::Trackable* owner);

    static bool HasStoryies();    // one is being told, or waits for its turn
    static bool IsAnythingTold(); // the same, and until its last page has closed
    static const std::string& LastStoryId() { return lastStoryId; }

    void Load();   // a game is there: tells its stories from now on
    void Unload(); // it goes, and takes its stories along
    void OnCreate() override;

    void Serve(); // one turn. Load has it run every frame

    const StoryBook* Current() const { return current.Get(); } // on the screen, or null

private:
    struct Interrupter
    {
        Engine::Ref<const Engine::Trackable> Owner;
        Predicate Holds;
    };

    Engine::Routine ServeEveryFrame();
    void OpenBooks();
    bool Serve(StoryBook& book);
    bool MustWait(const StoryBook& book) const;
    void TakeTurn(StoryBook* book);
    void RemoveEnded();
    std::shared_ptr<StoryBook> Find(std::string_view id) const;
    void RemoveBook(std::shared_ptr<StoryBook> book);

    std::vector<std::shared_ptr<StoryBook>> books;   // in the order in which they are served
    std::vector<std::shared_ptr<StoryBook>> removed; // since the last turn: one of their own steps may still run
    std::vector<Interrupter> interuptables;
    Engine::Ref<StoryBook> current;
    std::optional<uint64_t> seenStories; // how many had ever been started when all had books; none: look again
    Engine::RoutineHandle update;

    static inline std::string lastStoryId;
};

}
