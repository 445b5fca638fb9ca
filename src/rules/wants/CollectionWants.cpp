#include "content/records/Amount.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/RuleText.h"

// The wants of the content: under numbers of their own, and listed under each object that fires them.
namespace ThornwakeIsland::Data
{

Recipe* Collection::GetRecipe(std::string_view id)
{
    return Content().Recipes.Get(id);
}

void Collection::AddWant(Want* want)
{
    int key = cookBook->Wants.Count();
    while (!cookBook->Wants.Add(key, want)) ++key;
    AddTriggers(key);
}

void Collection::RemoveWant(Want* want)
{
    std::optional<int> key = GetWantId(want);
    if (!key) return;
    RemoveTriggers({&*key, 1});
    cookBook->Wants.Remove(*key);
}

std::optional<int> Collection::GetWantId(const Want* want)
{
    for (const auto& [key, stored] : Content().Wants)
        if (stored == want) return key;
    return std::nullopt;
}

Want* Collection::GetWant(std::string_view id)
{
    if (id.empty()) return nullptr;
    for (const auto& [key, want] : Content().Wants)
        if (want->Id == id) return want;
    return nullptr;
}

Want* Collection::GetWant(int key)
{
    return Content().Wants.Get(key);
}

std::vector<Want*> Collection::GetWants(const Table<Text, List<int>>& triggers, std::string_view triggerId)
{
    std::vector<Want*> wants;
    if (const List<int>* keys = triggers.Find(triggerId))
        for (int key : *keys)
            if (Want* want = GetWant(key)) wants.push_back(want);
    return wants;
}

std::vector<Want*> Collection::GetWantsFromTrigger(std::string_view triggerId)
{
    return GetWants(Content().Triggers, triggerId);
}

std::vector<Want*> Collection::GetWantsFromCompletedTrigger(std::string_view triggerId)
{
    return GetWants(completedTriggers, triggerId);
}

int Collection::WantCount(std::string_view triggerId)
{
    return int(GetWantsFromTrigger(triggerId).size());
}

const List<Text>* Collection::GetTriggers(int wantKey)
{
    return Content().ReverseTriggers.Find(wantKey);
}

List<Text> Collection::GetParsedTriggers(int wantKey)
{
    auto ids = List<Text>::Empty();
    if (const Want* want = GetWant(wantKey))
        if (const auto& trigger = Logic::RuleText::Of(*want)->Trigger())
            for (const Base* object : trigger->Pick(nullptr)) ids.Add(object->Id);
    return ids;
}

void Collection::AddTriggers(int wantKey)
{
    List<Text> ids = GetParsedTriggers(wantKey);
    for (const Text& id : ids)
    {
        List<int>* keys = cookBook->Triggers.Find(id);
        if (!keys)
            cookBook->Triggers.Add(id, {wantKey});
        else if (!keys->Contains(wantKey))
            keys->Add(wantKey);
    }
    cookBook->ReverseTriggers.Add(wantKey, ids); // the first listing stays
}

void Collection::RemoveTriggers(std::span<const int> wantKeys)
{
    for (int key : wantKeys)
    {
        List<Text>* listed = cookBook->ReverseTriggers.Find(key);
        if (!listed || listed->IsEmpty()) continue;
        for (const Text& id : *listed)
        {
            List<int>* keys = cookBook->Triggers.Find(id);
            if (!keys || !keys->Remove(key)) continue;
            List<int>* completed = completedTriggers.Find(id);
            if (!completed)
                completedTriggers.Add(id, {key});
            else if (!completed->Contains(key))
                completed->Add(key);
        }
        *listed = nullptr;
    }
    cookBook->ReverseTriggers.RemoveIf([](const auto& entry) { return entry.Value.IsAbsent(); });
    cookBook->Triggers.RemoveIf([](const auto& entry) { return entry.Value.IsEmpty(); });
}

const Amount* Collection::GetOriginalWantAmount(std::string_view wantId)
{
    return originalWantAmounts.Get(wantId);
}

void Collection::ResetWant(std::string_view wantId)
{
    const Amount* original = GetOriginalWantAmount(wantId);
    Want* want = GetWant(wantId);
    if (!original || !want) return;

    want->Amount = New<Amount>(*original);
    if (Amount* saved = GameData()->WantAmounts.Get(wantId))
    {
        saved->Max = original->Max;
        saved->RawCurrent = original->RawCurrent;
        saved->Sequence = original->Sequence;
        saved->Unlimited = original->Unlimited;
    }
    AddTriggers(*GetWantId(want));
}

void Collection::SaveWantsToGameData(Data::GameData* gameData)
{
    auto& amounts = gameData->WantAmounts;
    for (const auto& [key, want] : Content().Wants)
    {
        Amount** saved = amounts.Find(want->Id);
        if (Logic::WantExtension::CanRemove(want))
        {
            if (saved) *saved = nullptr;
        }
        else if (!saved || !*saved)
        {
            auto* amount = New<Amount>();
            amount->Max = amount->RawCurrent = want->Amount->Current();
            amount->Unlimited = want->Amount->Unlimited;
            amounts.Set(want->Id, amount);
        }
        else if ((*saved)->RawCurrent != want->Amount->RawCurrent || (*saved)->Unlimited != want->Amount->Unlimited)
        {
            *saved = New<Amount>(**saved); // a save shares the others with the game that is being played
            (*saved)->RawCurrent = want->Amount->RawCurrent;
            (*saved)->Unlimited = want->Amount->Unlimited;
        }
    }
    amounts.RemoveIf([](const auto& entry) { return !entry.Value; });
}

}
