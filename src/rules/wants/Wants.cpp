#include "rules/wants/Wants.h"

#include "content/records/Amount.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/RuleText.h"

#include <stdexcept>

namespace ThornwakeIsland::Logic
{

using Data::Amount;
using Data::Collection;
using Data::Want;

static std::vector<Want*> WantsUnder(const Table<Text, List<int>>& triggers, std::string_view triggerId)
{
    std::vector<Want*> wants;
    if (const List<int>* keys = triggers.Find(triggerId))
        for (int key : *keys)
            if (Want* want = Wants::GetWant(key)) wants.push_back(want);
    return wants;
}

void Wants::Begin(const Data::CookBook* content)
{
    Table<Text, Amount*> amounts;
    if (content)
        for (const auto& [key, want] : content->Wants)
            if (!amounts.Add(want->Id, New<Amount>(*want->Amount)))
                throw std::invalid_argument("the content has two wants \"" + want->Id.Value() + "\"");
    originalAmounts = std::move(amounts);
    completedTriggers = nullptr;
}

void Wants::AddWant(Want* want)
{
    int key = Collection::CookBook()->Wants.Count();
    while (!Collection::CookBook()->Wants.Add(key, want)) ++key;
    AddTriggers(key);
}

void Wants::RemoveWant(Want* want)
{
    std::optional<int> key = GetWantId(want);
    if (!key) return;
    RemoveTriggers({&*key, 1});
    Collection::CookBook()->Wants.Remove(*key);
}

std::optional<int> Wants::GetWantId(const Want* want)
{
    for (const auto& [key, stored] : Collection::CookBook()->Wants)
        if (stored == want) return key;
    return std::nullopt;
}

Want* Wants::GetWant(std::string_view id)
{
    if (id.empty()) return nullptr;
    for (const auto& [key, want] : Collection::CookBook()->Wants)
        if (want->Id == id) return want;
    return nullptr;
}

Want* Wants::GetWant(int key)
{
    return Collection::CookBook()->Wants.Get(key);
}

std::vector<Want*> Wants::GetWantsFromTrigger(std::string_view triggerId)
{
    return WantsUnder(Collection::CookBook()->Triggers, triggerId);
}

std::vector<Want*> Wants::GetWantsFromCompletedTrigger(std::string_view triggerId)
{
    return WantsUnder(completedTriggers, triggerId);
}

int Wants::WantCount(std::string_view triggerId)
{
    return int(GetWantsFromTrigger(triggerId).size());
}

const List<Text>* Wants::GetTriggers(int wantKey)
{
    return Collection::CookBook()->ReverseTriggers.Find(wantKey);
}

List<Text> Wants::GetParsedTriggers(int wantKey)
{
    auto ids = List<Text>::Empty();
    if (const Want* want = GetWant(wantKey))
        if (const auto& trigger = RuleText::Of(*want)->Trigger())
            for (const Data::Base* object : trigger->Pick(nullptr)) ids.Add(object->Id);
    return ids;
}

void Wants::AddTriggers(int wantKey)
{
    List<Text> ids = GetParsedTriggers(wantKey);
    for (const Text& id : ids)
    {
        List<int>* keys = Collection::CookBook()->Triggers.Find(id);
        if (!keys)
            Collection::CookBook()->Triggers.Add(id, {wantKey});
        else if (!keys->Contains(wantKey))
            keys->Add(wantKey);
    }
    Collection::CookBook()->ReverseTriggers.Add(wantKey, ids); // the first listing stays
}

void Wants::RemoveTriggers(std::span<const int> wantKeys)
{
    for (int key : wantKeys)
    {
        List<Text>* listed = Collection::CookBook()->ReverseTriggers.Find(key);
        if (!listed || listed->IsEmpty()) continue;
        for (const Text& id : *listed)
        {
            List<int>* keys = Collection::CookBook()->Triggers.Find(id);
            if (!keys || !keys->Remove(key)) continue;
            List<int>* completed = completedTriggers.Find(id);
            if (!completed)
                completedTriggers.Add(id, {key});
            else if (!completed->Contains(key))
                completed->Add(key);
        }
        *listed = nullptr;
    }
    Collection::CookBook()->ReverseTriggers.RemoveIf([](const auto& entry) { return entry.Value.IsAbsent(); });
    Collection::CookBook()->Triggers.RemoveIf([](const auto& entry) { return entry.Value.IsEmpty(); });
}

const Amount* Wants::GetOriginalWantAmount(std::string_view wantId)
{
    return originalAmounts.Get(wantId);
}

void Wants::ResetWant(std::string_view wantId)
{
    const Amount* original = GetOriginalWantAmount(wantId);
    Want* want = GetWant(wantId);
    if (!original || !want) return;

    want->Amount = New<Amount>(*original);
    if (Amount* saved = Collection::GameData()->WantAmounts.Get(wantId))
    {
        saved->Max = original->Max;
        saved->RawCurrent = original->RawCurrent;
        saved->Sequence = original->Sequence;
        saved->Unlimited = original->Unlimited;
    }
    AddTriggers(*GetWantId(want));
}

void Wants::SaveWantsToGameData(Data::GameData* gameData)
{
    auto& amounts = gameData->WantAmounts;
    for (const auto& [key, want] : Collection::CookBook()->Wants)
    {
        Amount** saved = amounts.Find(want->Id);
        if (WantExtension::CanRemove(want))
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
