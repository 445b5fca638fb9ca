#pragma once

#include "content/records/RecordClasses.h"

#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{
class Amount;
class CookBook;
class GameData;
class Want;
}

namespace ThornwakeIsland::Logic
{

// The wants of the content. Each has a number of its own and is listed under the objects that fire it, until it is used up.
// For a want that doesn't exist, all of these answer null or nothing.
class Wants
{
public:
    // Other content comes: notes what each of its wants begins with. Two wants of one id are an error. Content may be null.
    static void Begin(const Data::CookBook* content);

    static void AddWant(Data::Want* want);
    static void RemoveWant(Data::Want* want);
    static std::optional<int> GetWantId(const Data::Want* want); // its number
    static Data::Want* GetWant(std::string_view id);
    static Data::Want* GetWant(int key);

    static std::vector<Data::Want*> GetWantsFromTrigger(std::string_view triggerId);
    static std::vector<Data::Want*> GetWantsFromCompletedTrigger(std::string_view triggerId); // used up while listed there
    static int WantCount(std::string_view triggerId);

    static void AddTriggers(int wantKey);                      // lists the want
    static void RemoveTriggers(std::span<const int> wantKeys); // takes them off and counts them as completed
    static const List<Text>* GetTriggers(int wantKey);         // where it was first listed, or null
    static List<Text> GetParsedTriggers(int wantKey);          // read afresh from its text

    // How often a want may fire and has fired when a game begins, as the content says; what happened in the present game doesn't count.
    static const Data::Amount* GetOriginalWantAmount(std::string_view wantId);

    // Lets a want fire again as if it were new.
    static void ResetWant(std::string_view wantId);

    // Writes what is left of each want into a game. Those that are used up have no entry there.
    static void SaveWantsToGameData(Data::GameData* gameData);

private:
    static inline Table<Text, Data::Amount*> originalAmounts;
    static inline Table<Text, List<int>> completedTriggers; // for each object, the numbers of the wants that are used up
};

}
