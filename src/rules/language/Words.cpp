#include "rules/language/Words.h"

#include <pugixml.hpp>
#include <unordered_map>

namespace ThornwakeIsland::Logic
{

extern const Words ChoiceWords, EventWords, GardenWords, IsleWords, ObjectWords, PeopleWords, PotionWords, ServiceWords, StateWords,
    WorldWords;

static constexpr const Words* Features[] = {
    &ChoiceWords, &EventWords, &GardenWords, &IsleWords, &ObjectWords, &PeopleWords, &PotionWords, &ServiceWords, &StateWords, &WorldWords,
};

const Words& AllWords()
{
    static const Words All = []
    {
        Words all;
        for (const Words* feature : Features)
        {
            all.Effects.insert(all.Effects.end(), feature->Effects.begin(), feature->Effects.end());
            all.Conditions.insert(all.Conditions.end(), feature->Conditions.begin(), feature->Conditions.end());
        }
        return all;
    }();
    return All;
}

template<class Word> static const Word* Find(const std::vector<Word>& words, std::string_view name)
{
    static const std::unordered_map<std::string_view, const Word*> ByName = [&]
    {
        std::unordered_map<std::string_view, const Word*> byName;
        for (const Word& word : words) byName.insert({word.Name, &word});
        return byName;
    }();
    auto found = ByName.find(name);
    return found == ByName.end() ? nullptr : found->second;
}

const EffectWord* FindEffect(std::string_view name)
{
    return Find(AllWords().Effects, name);
}

const ConditionWord* FindCondition(std::string_view name)
{
    return Find(AllWords().Conditions, name);
}

Effect ReadEffect(const pugi::xml_node& element)
{
    const EffectWord* word = FindEffect(element.name());
    if (!word || !word->Read) return nullptr;
    try
    {
        return word->Read(element);
    }
    catch (...)
    {
        return [mistake = std::current_exception()](Data::Base*) { std::rethrow_exception(mistake); };
    }
}

}
