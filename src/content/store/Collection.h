#pragma once

#include "content/records/game/CookBook.h"
#include "content/records/game/GameData.h"
#include "engine/core/Event.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland::Data
{

class DescriptionInfo;
class Tutorial;

// Leads everybody to the game that is played and to its content, and answers in short what is asked most of them. What it
// hands out are the live records, which rules change in place. What isn't there is null, false or 0.
// How content and game get here is the business of rules/installation/Installation.h.
class Collection
{
public:
    static constexpr const char* PAYING_USER = "paying_user";
    static constexpr const char* TOTAL_USD_VALUE = "total_usd_value";

    // --- Events

    static inline Engine::Event<Base*> OnAdded;
    static inline Engine::Event<Base*> OnRemoved;
    static inline Engine::Event<Base*> OnChanged;
    static inline Engine::Event<> OnBeforeLoaded;  // another game is about to come: forget this one. May be raised twice
    static inline Engine::Event<> OnAfterLoaded;   // neither is raised for the first game of the process
    static inline Engine::Event<> OnTotalUSDValue; // the sum that the player has paid was stored anew

    static void TryNotifyAdded(Base* object);
    static void TryNotifyRemoved(Base* object);
    static void TryNotifyChange(Base* object); // to be called by whoever changes an object

    // As long as one of these lives, nobody is told of objects: a game is being installed.
    class Silence
    {
    public:
        Silence() { ++silences; }
        Silence(const Silence&) = delete;
        ~Silence() { --silences; }
    };

    static inline std::string Flavor; // season of the pictures: "halloween", "chr" or none

    // --- The game that is played, and its content

    // Both are empty until there are any, and never null.
    static Data::GameData* GameData() { return gameData ? gameData : NoGame(); }
    static Data::CookBook* CookBook() { return cookBook ? cookBook : NoContent(); }

    // Makes this the game, or the content, that everybody gets from now on, and answers the one before. A test may
    // play a small game that was never installed.
    static Data::GameData* Play(Data::GameData* game) { return std::exchange(gameData, game); }
    static Data::CookBook* Use(Data::CookBook* content) { return std::exchange(cookBook, content); }

    static Data::World* World() { return GameData()->World; }
    static Data::Tutorial* Tutorial() { return GameData()->Tutorial; }
    static Data::CookBookVersion* CookBookVersion() { return GameData()->CookBookVersion; }
    static List<Assignment*>& Assignments() { return GameData()->Assignments; }

    // What an item, a place or a person is called; null for other objects.
    static DescriptionInfo* GetDescription(const Base* object);

    // Fills in the texts of all objects anew, in the present language.
    static void Localize();

    // --- Its objects, groups and choices, as GameData has them. Whoever listens hears of those that come and go

    static void AddObject(Base* object);
    static void RemoveObject(Base* object);

    static Base* GetObject(std::string_view id) { return GameData()->GetObject(id); }
    static Base* GetObject(const Engine::Name& id) { return GameData()->GetObject(id); }
    template<class T> static T* GetObject(std::string_view id) { return GameData()->GetObject<T>(id); }

    static List<Base*>* GetGroup(std::string_view id) { return GameData()->GetGroup(id); }
    template<class T> static std::vector<T*> GetGroup(std::string_view id) { return GameData()->GetGroup<T>(id); }

    template<class T> static T* GetSelected(std::string_view groupId) { return GameData()->GetSelected<T>(groupId); }
    static void SetSelected(std::string_view groupId, Base* object) { GameData()->SetSelected(groupId, object); }

    // --- Small values that features keep under names of their own. An empty name holds nothing

    static std::optional<int> TryGetInt(std::string_view key);
    static std::optional<Text> TryGetString(std::string_view key);
    static void TrySetInt(std::string_view key, int value);
    static void TrySetString(std::string_view key, Text value);
    static void TryRemoveInt(std::string_view key);
    static void TryRemoveString(std::string_view key);

    static bool IsPayingUser();
    static void SetIsPayingUser(bool value);
    static int TotalUSDValue();
    static void SetTotalUSDValue(int value);

    // Progress of a garden puzzle, "garden" or "winter", as JSON. An empty text never replaces a stored one.
    static Text LoadGardenData(std::string_view gardenId);
    static void SaveGardenData(std::string_view gardenId, std::string_view data);

    // --- Running stories

    static bool AddStory(std::string_view id, Story* story); // false when one of that id is running already
    static bool RemoveStory(std::string_view id);
    static std::vector<Story*> GetStories(); // by progress, smallest first
    static int GetStoryCount() { return GameData()->Stories.Count(); }
    static uint64_t StoriesAdded() { return storiesAdded; } // in this process: tells whether there is a new one

    // --- Timed events

    static std::vector<LiveEvent*> GetLiveEvents();
    static void TryAddLiveEvent(std::string_view key, LiveEvent* event); // one that is there already stays

    // --- Pictures

    enum class IconType
    {
        Id,   // an object's own
        Group // the small one of an item
    };

    // When two pictures have the same name, the first stays.
    static void AddIcons(const std::vector<Engine::Sprite*>& sprites);
    static void AddIcons(); // all that were drawn for the content
    static void ForgetIcons() { sprites = nullptr; }

    // The picture in the look of this season, or else the ordinary one; null when there is none.
    static Engine::Sprite* FindIcon(std::string_view id, std::string_view targetFlavor);

    static Engine::Sprite* GetIcon(const Base* object, IconType type = IconType::Id);
    static Engine::Sprite* GetIcon(std::string_view idOrName, IconType type = IconType::Id); // of an object or of a picture

private:
    // The empty game and content that stand in while there are none.
    static Data::GameData* NoGame();
    static Data::CookBook* NoContent();

    static inline Data::GameData* gameData = nullptr;
    static inline Data::CookBook* cookBook = nullptr;
    static inline int silences = 0;
    static inline uint64_t storiesAdded = 0;
    static inline Table<std::string, Engine::Sprite*> sprites;
};

}
