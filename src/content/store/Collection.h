#pragma once

#include "content/records/game/CookBook.h"
#include "content/records/game/GameData.h"
#include "engine/core/Event.h"

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland
{
class SaveLoad;
}

namespace ThornwakeIsland::Data
{

class Explore;
class Tutorial;

// The game in memory: the compiled content and the player's game, one of each. Everybody finds objects, stories, wants and
// settings here. What it hands out are the live records, which rules change in place; nobody but the store changes its
// tables. What isn't there is null, false or 0.
class Collection
{
public:
    static constexpr const char* PAYING_USER = "paying_user";
    static constexpr const char* TOTAL_USD_VALUE = "total_usd_value";

    // --- Events. Those with an object are silent while a game is being installed.

    static inline Engine::Event<Base*> OnAdded;
    static inline Engine::Event<Base*> OnRemoved;
    static inline Engine::Event<Base*> OnChanged;
    static inline Engine::Event<> OnBeforeLoaded;  // another game is about to come: forget this one. May be raised twice
    static inline Engine::Event<> OnAfterLoaded;   // neither is raised for the first game of the process
    static inline Engine::Event<> OnTotalUSDValue; // was stored anew

    static void TryNotifyAdded(Base* object);
    static void TryNotifyRemoved(Base* object);
    static void TryNotifyChange(Base* object); // to be called by whoever changes an object

    // --- What the game is at

    static inline bool IsLoading = false;         // a game is being installed
    static inline bool IsUpgrading = false;       // and carried over to newer content
    static inline bool IsCreatingCookbok = false; // the content compiler runs
    static inline bool IsNewGame = false;         // the game began in this process
    static inline bool DoUpgrade = false;         // the next installation carries the game over to the present content
    static inline bool IsGameDataLoaded = false;  // a game is there, whole; until then nothing may be saved
    static inline bool IsCookBookLoaded = false;  // content is there
    static inline std::string Flavor;             // season of the pictures: "halloween", "chr" or none

    // How many sites of the island were ever open.
    static int Progress() { return progress; }
    static std::vector<const Explore*> OpenedSites(const Data::GameData& gameData); // those; for any thread
    static void RecalculateProgress();

    // --- One start of a game, in this order: Init once a process; OpenHeap; SetCookBook; a stored game or CreateGameData;
    // --- AfterDeserialize; SetGameData

    static void Init();

    // Records made from here on live until the installation after the next one begins.
    static void OpenHeap();

    // Compiles the three content documents.
    static Data::CookBook* CreateCookBook(std::string_view data, std::string_view map, std::string_view camp);

    // The installed content, also null between two games.
    static Data::CookBook* CookBook() { return cookBook; }
    static void SetCookBook(Data::CookBook* value);

    // A new game, with all that the content gives at the start.
    static Data::GameData* CreateGameData();

    // Gives a game that was read back what the content says of its objects.
    static void AfterDeserialize(Data::GameData* gameData);

    // The installed game; an empty one until there is any. Setting it binds the wants to it and, when DoUpgrade is set,
    // carries it over to the present content. Null only announces that another game will come.
    static Data::GameData* GameData() { return gameData ? gameData : NoGame(); }
    static void SetGameData(Data::GameData* value);

    // Fills in the texts of all objects anew, in the present language.
    static void Localize();

    // Writes into a game that is to be saved what others keep while it is played: clock, achievements, what is left of wants.
    static void AddSaveStates(Data::GameData& save);

    // The files that games are saved in.
    static ThornwakeIsland::SaveLoad& SaveLoad() { return *saveLoad; }

    // --- Parts of the game

    static Data::World* World() { return GameData()->World; }
    static Data::Tutorial* Tutorial() { return GameData()->Tutorial; }
    static Data::CookBookVersion* CookBookVersion() { return GameData()->CookBookVersion; }
    static List<Assignment*>& Assignments() { return GameData()->Assignments; }

    // --- Objects, of the installed game or of another one

    // Puts an object under its id and into its group. An id that is taken already is an error.
    static void AddObject(Base* object) { AddObject(GameData(), object); }
    static void AddObject(Data::GameData* gameData, Base* object);

    // Takes it out of both, and takes back that it was chosen. The record itself stays, for those who still use it.
    static void RemoveObject(Base* object) { RemoveObject(GameData(), object); }
    static void RemoveObject(Data::GameData* gameData, Base* object);

    static Base* GetObject(std::string_view id) { return GetObject(GameData(), id); }
    static Base* GetObject(const Engine::Name& id) { return GameData()->Objects.Get(id); }
    static Base* GetObject(const Data::GameData* gameData, std::string_view id) { return id.empty() ? nullptr : gameData->Objects.Get(id); }

    // Null also when the object is no T.
    template<class T> static T* GetObject(std::string_view id) { return As<T>(GetObject(id)); }
    template<class T> static T* GetObject(const Data::GameData* gameData, std::string_view id) { return As<T>(GetObject(gameData, id)); }

    // --- Groups: all objects that were made from one kind of content element, such as "explore" or "person"

    // The live list, or null. Not to be walked while objects are added or removed.
    static List<Base*>* GetGroup(std::string_view id) { return GameData()->Groups.Find(id); }

    // Those members that are a T, as a list of the caller's own.
    template<class T> static std::vector<T*> GetGroup(std::string_view id)
    {
        std::vector<T*> members;
        if (List<Base*>* group = GetGroup(id))
            for (Base* object : *group)
                if (T* member = As<T>(object)) members.push_back(member);
        return members;
    }

    // What the player last chose in a group. Null takes the choice back.
    template<class T> static T* GetSelected(std::string_view groupId) { return As<T>(GameData()->Selected.Get(groupId)); }
    static void SetSelected(std::string_view groupId, Base* object);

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

    // --- Shop

    static void AddShopItem(ShopItem* item); // an id that is taken already is an error
    static ShopItem* GetShopItem(std::string_view id);
    static std::vector<ShopItem*> GetShopItems();

    // --- Recipes and wants of the content. A want has a number of its own and is listed under each object that fires it

    static Recipe* GetRecipe(std::string_view id);

    static void AddWant(Want* want);
    static void RemoveWant(Want* want);
    static std::optional<int> GetWantId(const Want* want); // its number
    static Want* GetWant(std::string_view id);
    static Want* GetWant(int key);

    static std::vector<Want*> GetWantsFromTrigger(std::string_view triggerId);
    static std::vector<Want*> GetWantsFromCompletedTrigger(std::string_view triggerId); // used up while listed there
    static int WantCount(std::string_view triggerId);

    static void AddTriggers(int wantKey);                      // lists the want
    static void RemoveTriggers(std::span<const int> wantKeys); // takes them off and counts them as completed
    static const List<Text>* GetTriggers(int wantKey);         // where it was first listed, or null
    static List<Text> GetParsedTriggers(int wantKey);          // read afresh from its text

    // As the content has it, whatever the game made of it.
    static const Amount* GetOriginalWantAmount(std::string_view wantId);

    // Lets a want fire again as if it were new.
    static void ResetWant(std::string_view wantId);

    // Writes what is left of each want into a game. Those that are used up have no entry there.
    static void SaveWantsToGameData(Data::GameData* gameData);

    // --- Pictures

    enum class IconType
    {
        Id,   // an object's own
        Group // the small one of an item
    };

    // The first picture of a name stays.
    static void AddIcons(const std::vector<Engine::Sprite*>& sprites);
    static void AddIcons(); // all that were drawn for the content

    // In the season's look, when there is one.
    static Engine::Sprite* FindIcon(std::string_view id, std::string_view targetFlavor);

    static Engine::Sprite* GetIcon(const Base* object, IconType type = IconType::Id);
    static Engine::Sprite* GetIcon(std::string_view idOrName, IconType type = IconType::Id); // of an object or of a picture

private:
    // What is looked up in while there is nothing.
    static Data::GameData* NoGame();
    static const Data::CookBook& Content();

    static void CarryOver();
    static std::vector<Want*> GetWants(const Table<Text, List<int>>& triggers, std::string_view triggerId);
    static void AddToGroup(Data::GameData* gameData, const Text& groupId, Base* object);
    static void RemoveFromGroup(Data::GameData* gameData, const Text& groupId, Base* object);

    static inline Data::GameData* gameData = nullptr;
    static inline Data::CookBook* cookBook = nullptr;
    static std::unique_ptr<ThornwakeIsland::SaveLoad> saveLoad;
    static inline bool firstLoad = true;
    static inline int progress = 0;
    static inline uint64_t storiesAdded = 0;
    static inline Table<Text, Amount*> originalWantAmounts;
    static inline Table<Text, List<int>> completedTriggers; // for each object, the numbers of the wants that are used up
    static inline Table<std::string, Engine::Sprite*> sprites;
};

}
