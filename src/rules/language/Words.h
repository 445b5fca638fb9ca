#pragma once

#include "rules/language/Check.h"

#include <string_view>
#include <vector>

// The words that rules are made of. Each stands once, in a table of the feature that brings it: who runs a rule, who looks into
// one and who checks what was written read it there. A new feature has such a table beside its rules, and a line in Words.cpp.
// Rules know no screens and no services: a word that needs one raises an event, and whoever shows or does it listens.
namespace ThornwakeIsland::Logic
{

// What an element does whenever its rule runs for an origin. The element's selectors say whom it changes.
using Effect = std::function<void(Data::Base* origin)>;

// Attributes, and what may stand inside, are written as tools/content/Vocabulary.cpp tells.
struct EffectWord
{
    const char* Name;
    const char* Attributes;
    const char* Inside = "";
    Effect (*Read)(const pugi::xml_node&) = nullptr; // reads an element once; what it answers is run each time
    bool HoldsEffects = false;                       // other effects may stand inside it
};

struct ConditionWord
{
    const char* Name;
    const char* Attributes;
    const char* Inside;
    Check::Test (*Read)(const pugi::xml_node&);
    Check::Turn Asked = Check::Turn::WhilePassing;
};

// What a feature adds to the language.
struct Words
{
    std::vector<EffectWord> Effects = {};
    std::vector<ConditionWord> Conditions = {};
};

// The words of all features.
const Words& AllWords();

// Null when no feature has that word.
const EffectWord* FindEffect(std::string_view name);
const ConditionWord* FindCondition(std::string_view name);

// Null when the element does nothing. One that makes no sense fails when its turn comes.
Effect ReadEffect(const pugi::xml_node& element);

}
