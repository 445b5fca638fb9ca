#include "rules/places/ExploreHelper.h"

#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/Amount.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/wants/Wants.h"

#include <algorithm>
#include <fmt/format.h>
#include <pugixml.hpp>

namespace ThornwakeIsland::Logic::ExploreHelper
{

using Data::Collection;

namespace
{

constexpr const char* Version = "v1"; // of an island's wants, which it remembers

// One story after the other, each at another island. Each has a key, which is unlocked with it, and which the island remembers.
struct Visit
{
    const char* Want;
    const char* From; // so much of the island is explored
    const char* Key;
    const char* Story;
};
constexpr Visit Chains[][3] = {
    {{"create_gift_one", "0.1", "key_gift_1", "story_friend_gift_1"},
     {"create_gift_two", "0.1", "key_gift_2", "story_friend_gift_2"},
     {"create_gift_three", "0.1", "key_gift_3", "story_friend_gift_3"}},
    {{"create_drone", "0.3", "key_drone", "story_bee_box_part_1"},
     {"create_king", "0.3", "key_king", "story_bee_box_part_2"},
     {"create_queen", "0.3", "key_queen", "story_bee_box_part_3"}},
    {{"create_fight_one", "0.99", "key_fight_1", "story_friend_fight_1"},
     {"create_fight_two", "0.99", "key_fight_2", "story_friend_fight_2"},
     {"create_fight_three", "0.99", "key_fight_3", "story_friend_fight_3"}},
};

std::string WantId(const Visit& visit, const Data::Explore* island)
{
    return fmt::format("{}_{}", visit.Want, island->Id.Value());
}

pugi::xml_node Add(pugi::xml_node& parent, const char* name, const char* id = nullptr)
{
    pugi::xml_node element = parent.append_child(name);
    if (id) element.append_attribute("id") = id;
    return element;
}

void AddOne(pugi::xml_node element, const char* id)
{
    Add(element, "one", id);
}

Data::Want* CreateWant(const Visit (&chain)[3], const Visit& visit, const Data::Explore* island)
{
    const char* here = island->Id.CString();
    pugi::xml_document document;
    pugi::xml_node want = Add(document, "want", WantId(visit, island).c_str());
    AddOne(Add(want, "trigger"), here);

    pugi::xml_node check = Add(want, "check");
    pugi::xml_node progress = Add(check, "locationProgress");
    progress.append_attribute("more") = visit.From;
    AddOne(progress, here);
    for (const Visit* told = chain; told != &visit; ++told) AddOne(Add(check, "unlocked"), told->Key);
    AddOne(Add(check, "locked"), visit.Key);
    for (const Visit& any : chain) AddOne(Add(check, "noMemory", any.Key), here);

    pugi::xml_node gain = Add(want, "gain");
    AddOne(Add(gain, "addMemory", visit.Key), here);
    AddOne(Add(gain, "unlock"), visit.Key); // already now: who comes home from the next island at the same time goes on there
    Add(gain, "story", visit.Story);
    return As<Data::Want>(Data::Factory::Create(want));
}

}

std::string GenerateId(int connection, std::string_view connectionId)
{
    constexpr size_t Longest = 64;
    auto isPlain = [](char c)
    { return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '-'; };
    bool isId = !connectionId.empty() && connectionId.size() <= Longest && std::ranges::all_of(connectionId, isPlain);
    return isId ? fmt::format("explore_social_{}_{}", connection, connectionId) : "";
}

Data::FriendExplore* GenerateFriendExplore(const std::string& id)
{
    pugi::xml_document document = Data::Factory::CreateXmlDocument(R"(
        <explore>
          <iconInfo><icon id="explore_sea"/><groupIcon id="icons_explore_sys"/></iconInfo>
          <descriptionInfo><title i18n="156"/></descriptionInfo>
          <discover><amount max="300"/><duration minutes="50"/></discover>
        </explore>)");
    document.first_child().append_attribute("id") = id.c_str();
    Data::FriendExplore* island = Data::Factory::CreateFriendExplore(document.first_child());
    island->Generated = "friend";
    island->SlotId = -1; // the map finds a place for it
    island->Memory.Add(Version);
    LocationExtension::Unlock(island);
    Collection::AddObject(island);
    RegisterFriendExploreWants(island);
    return island;
}

void RegisterFriendExploreWants(const Data::Explore* island)
{
    for (const auto& chain : Chains)
        for (const Visit& visit : chain)
            if (!Wants::GetWant(WantId(visit, island))) Wants::AddWant(CreateWant(chain, visit, island));
}

std::vector<Data::Want*> GetFriendExploreWants(const Data::Explore* island)
{
    std::vector<Data::Want*> wants;
    for (const auto& chain : Chains)
        for (const Visit& visit : chain)
            if (Data::Want* want = Wants::GetWant(WantId(visit, island))) wants.push_back(want);
    return wants;
}

void UnregisterFriendExploreWants(const Data::Explore* island)
{
    for (Data::Want* want : GetFriendExploreWants(island)) Wants::RemoveWant(want);
}

void UpdateFriendExplore(Data::Explore* island)
{
    if (!Is<Data::FriendExplore>(island) && !island->Memory.Contains(Version))
    {
        UnregisterFriendExploreWants(island);
        for (const auto& chain : Chains)
            for (const Visit& visit : chain) LockExtension::Lock(Collection::GetObject(visit.Key));
        island->Memory = {Version};
    }
    RegisterFriendExploreWants(island);
}

void RemoveFriendExplore(Data::FriendExplore* island)
{
    UnregisterFriendExploreWants(island);
    Collection::RemoveObject(island);
}

void ReplaceFriendExplore(Data::FriendExplore* before, Data::FriendExplore* now)
{
    if (!before || !now) return;
    now->Memory = before->Memory;
    now->Discover->Amount->RawCurrent = before->Discover->Amount->RawCurrent;
    RemoveFriendExplore(before);
}

}
