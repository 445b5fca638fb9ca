#include "tools/content/Vocabulary.h"

#include "content/reading/EnumNames.h"
#include "rules/events/EventMarks.h"
#include "rules/garden/GardenPop.h"
#include "rules/language/Words.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <sstream>
#include <stdexcept>

namespace ThornwakeIsland::Tools
{

namespace
{

// Attributes are "name:type", children "name" or "name=kind"; "!" behind one: it must be there. "@kind" stands for all
// children of that kind, and "picks:kind,kind" for what picks such objects; "picks" alone: any. The attribute "." is what is written
// between the marks of the element. The types of numbers:
//   number, whole        any; a whole one is never negative
//   amount, positive     no less than 0; more than 0
//   part, share          from 0 to 1; from -1 to 1
//   change               a number, or "percentMax" and "percentCurrent", which are attributes beside it
// The types that name things:
//   item, object, person, story, shop item   one of these, anywhere in the documents
//   priced item                   also "resource_random"
//   earlier item, earlier object  one that stands above
//   group                         a kind of objects, such as "explore"
//   text, plain text              an id of the language tables; a plain one has no {icon} in it
//   picture                       the name of a picture
//   image                         a person for type="person", else an item or a picture
//   plant                         what grows in the gardens of this season
//   bomb|moves|discard            one of these words
//   word                          anything
struct Line
{
    const char* Kind;
    const char* Attributes;
    const char* Children;
};

constexpr Line Lines[] = {
    // Data document
    {"content", "version:whole! revision:whole! tag:word", "init items people locations stories wants shop overrides"},
    {"init", "", "@effects"},
    {"overrides", "", "override"},
    {"override", "name:word! use:yes! value:word!", ""},

    {"items", "", "resources parts keys tools hats buffs"},
    {"resources", "", "resource"},
    {"parts", "", "part"},
    {"keys", "", "key"},
    {"tools", "", "tool"},
    {"hats", "", "hat"},
    {"buffs", "", "buff"},
    {"resource", "id:new!", "amount! duration iconInfo descriptionInfo"},
    {"part", "id:new! type:PartType", "amount! duration iconInfo descriptionInfo"},
    {"key", "id:new! visible:yes", "amount! duration iconInfo descriptionInfo"},
    {"tool", "id:new! layout:ItemLayout", "amount! duration iconInfo descriptionInfo skillModifier=skillBonus"},
    {"hat", "id:new!", "amount! duration iconInfo descriptionInfo skillModifier=skillBonus"},
    {"buff", "id:new!", "amount! duration iconInfo descriptionInfo skillModifier=skillBonus energyModifier=energyBonus"},
    {"skillBonus", "type:SkillType! current:number! max:number", ""},
    {"energyBonus", "current:number! max:number", ""},

    {"people", "", "person mech"},
    {"person", "id:new!", "energy! skills skill vanilla equipment lookInfo iconInfo descriptionInfo"},
    {"mech", "id:new!", "energy! equipment iconInfo descriptionInfo"},
    {"energy", "min:amount max:positive! current:amount!", ""},
    {"skills", "", "skill"},
    {"skill", "type:SkillType! max:amount! current:amount!", ""},
    {"vanilla", "", ""},
    {"equipment", "useTool:yes! useHat:yes!", ""},
    {"lookInfo", "", "body=icon! head=icon! hair=icon! armEquiped=icon! armNotEquiped=icon!"},

    {"locations", "", "exploreLocations forageLocations buildLocations laborLocations"},
    {"exploreLocations", "", "explore"},
    {"forageLocations", "", "forage"},
    {"buildLocations", "", "build"},
    {"laborLocations", "", "labor"},
    {"explore", "id:new! type:ExploreType", "discover! search iconInfo descriptionInfo"},
    {"discover", "", "amount duration! cost=placeCost"},
    {"search", "", "duration! cost=placeCost parts=finds"},
    {"finds", "", "itemAmount=find"},
    {"find", "id:earlier_item! current:positive! chance:part!", ""},
    {"forage", "id:new!", "amount duration iconInfo descriptionInfo gain=yield cost=placeCost"},
    {"yield", "", "itemAmount=yieldLine!"},
    {"yieldLine", "id:earlier_item! current:positive!", ""},
    {"build", "id:new!", "tier! amount! duration! cost=placeCost parts=placeCost iconInfo descriptionInfo"},
    {"tier", "id:word! level:whole! category:BuildCategory! order:whole! visible:yes!", ""},
    {"labor", "id:new! type:LaborType",
     "itemModifier=product tier=laborTier! factor duration amount cost=placeCost iconInfo descriptionInfo"},
    {"product", "id:earlier_item!", ""},
    {"laborTier", "level:whole! slots:whole! limit:whole unlimited:yes", ""},
    {"factor", "base:amount! skill:amount!", ""},
    {"placeCost", "", "itemAmount=costLine!"},
    {"costLine", "id:earlier_item! max:positive!", ""},

    {"amount", "min:amount max:positive current:amount", ""},
    {"duration", "days:whole hours:whole minutes:whole seconds:whole", ""},
    {"iconInfo", "", "icon! groupIcon=icon"},
    {"icon", "id:picture!", ""},
    {"descriptionInfo", "", "title=text! subtitle=text description=text"},
    {"text", "i18n:text! .:word", ""},

    {"shop", "", "shopItem"},
    {"shopItem", "id:new! type:ShopItemType! dependsOn:shop_item", "cost=price! gain=reward!"},
    {"price", "id:item value:number sku:word", "itemModifier=priceLine energyModifier=energyBonus skillModifier=skillBonus"},
    {"priceLine", "id:priced_item! current:number!", ""},
    {"reward", "id:object value:number", "@effects"},

    // Wants
    {"wants", "", "want"},
    {"want", "id:new! event:WantEvent count:count version:whole", "trigger! check! gain!"},
    {"trigger", "", "one=earlierOne all group not known unknown"},
    {"earlierOne", "id:earlier_object!", ""},

    {"selectors", "", "one all group not known unknown"},
    {"one", "id:object!", ""},
    {"not", "id:object!", ""},
    {"all", "id:group! num:whole", ""},
    {"known", "id:group! num:whole", ""},
    {"unknown", "id:group! num:whole", ""},
    {"group", "num:whole", ""},

    {"check", "", "@conditions"},
    {"gain", "", "@effects"},
    {"selectItem", "", "check content=gain @effects"},
    {"nothing", "", ""},

    // Stories
    {"stories", "", "story template"},
    {"story", "id:new! event:StoryEvent", "@page"},
    {"innerStory", "id:word", "@page"},
    {"page", "", "textBlock description=text image animation choice! addon"},
    {"textBlock", "", "description=text image"},
    {"image", "type:ImageType id:image!", ""},
    {"animation", "id:word!", ""},
    {"addon", "type:PageType!", ""},
    {"choice", "", "title=answer! cost=price gain=reward @ways ad meta huntend"},
    {"ways", "", "story=innerStory fight garden shortcut continue=nothing escape=nothing end"},
    {"answer", "i18n:plain_text! .:word", ""},
    {"shortcut", "id:word!", ""},
    {"end", "noIcon:word", ""},
    {"ad", "removable:word", ""},
    {"meta", "key:word *:word", ""},
    {"huntend", "type:word! chance:whole! amount:whole! id:word!", ""},
    {"fight", "id:word", "enemy! choice! win=branch! lose=branch!"},
    {"enemy", "id:person! level:whole tier:whole", "power=strength! toughness=strength! settings"},
    {"strength", "value:positive hits:whole max:positive current:positive", ""},
    {"settings", "roll:part!", ""},
    {"branch", "", "story=innerStory fight garden"},
    {"garden", "id:word", "iconInfo! levels! win=branch! lose=branch!"},
    {"levels", "type:GardenType! id:word!", ""},

    // Templates: an event puts stories together from them.
    {"template", "id:new!", "intro=tale contestants branches correct=tale wrong=tale ending=tale!"},
    {"tale", "", "story=innerStory!"},
    {"contestants", "", "contestant!"},
    {"contestant", "id:word! winChance:whole", "info! choice=bet! win=tale! lose=tale!"},
    {"bet", "", "title=answer! cost=stakes! meta!"},
    {"stakes", "", "itemModifier=stake!"},
    {"stake", "id:item! percentMax:share!", ""},
    {"info", "", "description=text!"},
    {"branches", "", "level!"},
    {"level", "", "list story=levelStory choice=levelChoice"},
    {"list", "id:word! key:word", "a=text!"},
    {"levelChoice", "", "title=line! story=levelStory"},
    {"levelStory", "", "description=line!"},
    {"line", "i18n:text .:word", ""}, // a text, or the {id} of a list

    // Map and camp
    {"map", "", "objectgroup"},
    {"objectgroup", "name:SlotGroup!", "object=spot"},
    {"spot", "name:word x:number! y:number!", ""},
    {"camp", "", "object=plot"},
    {"plot", "name:object! x:number! y:number! width:number! height:number!", ""},

    // Notes of the gardens
    {"notes", "", "popups"},
    {"popups", "", "popup"},
    {"popup", "id:new! width:whole height:whole sound:word", "@noteWords"},
};

std::vector<std::string> Words(const std::string& text)
{
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

// The members that people may write. The others are for the code.
template<class E> ValueNames MembersWithout(std::initializer_list<std::string_view> others = {"None"})
{
    ValueNames members{Words(std::string(Data::EnumNames<E>)), true};
    std::erase_if(members.All, [&](const std::string& name) { return std::ranges::find(others, name) != others.end(); });
    return members;
}

const std::map<std::string, ValueNames> Names = {
    {"yes", {{"true", "false"}}},
    {"group", {{"explore", "forage", "build", "labor", "rehab", "person", "resource", "part", "key", "tool", "hat", "buff"}}},
    {"ExploreType", MembersWithout<Data::ExploreType>({"Friend"})},
    {"PartType", MembersWithout<Data::PartType>()},
    {"ItemLayout", MembersWithout<Data::ItemLayout>()},
    {"LaborType", MembersWithout<Data::LaborType>()},
    {"ShopItemType", MembersWithout<Data::ShopItemType>()},
    {"SkillType", MembersWithout<Data::SkillType>({"None", "Consume"})},
    {"RarityType", MembersWithout<Data::RarityType>()},
    {"BuildCategory", MembersWithout<Data::BuildCategory>()},
    {"not", {{"not"}}},
    {"GardenType", {{"Winter"}}},
    {"ImageType", {{"icon", "person"}}},
    {"PageType", {{"None", "Choice", "PartShop"}}},
    {"SlotGroup", {{"fixedSlots", "dynamicSlots"}}},
    {"WantEvent", {{Logic::EventMarks::OfWants.begin(), Logic::EventMarks::OfWants.end()}}},
    {"StoryEvent", {{Logic::EventMarks::OfStories.begin(), Logic::EventMarks::OfStories.end()}}},
};

bool TakeEnd(std::string& word, char end)
{
    if (!word.ends_with(end)) return false;
    word.pop_back();
    return true;
}

std::vector<std::string> SplitAt(std::string words, char at)
{
    std::ranges::replace(words, at, ' ');
    return Words(words);
}

void AddChildren(ElementRule& rule, const std::string& kind)
{
    const std::vector<ElementRule::Child>& all = RuleOf(kind).Children;
    rule.Children.insert(rule.Children.end(), all.begin(), all.end());
}

ElementRule Parse(const std::string& attributes, const std::string& children)
{
    ElementRule rule;
    for (std::string word : Words(attributes))
    {
        bool isRequired = TakeEnd(word, '!');
        size_t colon = word.find(':');
        std::string type = word.substr(colon + 1);
        std::ranges::replace(type, '_', ' ');
        rule.Attributes.push_back({word.substr(0, colon), type, isRequired});
    }
    for (std::string word : Words(children))
    {
        bool isRequired = TakeEnd(word, '!');
        size_t equals = word.find('='), colon = word.find(':');
        if (word.starts_with("picks"))
        {
            AddChildren(rule, "selectors");
            if (colon != word.npos) rule.Picks = SplitAt(word.substr(colon + 1), ',');
        }
        else if (word[0] == '@')
            AddChildren(rule, word.substr(1));
        else
            rule.Children.push_back({word.substr(0, equals), equals == word.npos ? word : word.substr(equals + 1), isRequired});
    }
    return rule;
}

// Attributes and children of each kind: of the lines above, and of the words that features bring.
std::map<std::string, std::pair<std::string, std::string>> AllLines()
{
    std::map<std::string, std::pair<std::string, std::string>> lines;
    for (const Line& line : Lines) lines[line.Kind] = {line.Attributes, line.Children};
    auto add = [&](const std::string& kind, const auto& word, const char* inside)
    {
        const std::string one = kind + "_" + word.Name;
        lines[kind + "s"].second += std::string(" ") + word.Name + "=" + one;
        lines[one] = {word.Attributes, inside};
    };
    for (const auto& word : Logic::AllWords().Effects) add("effect", word, word.Inside);
    for (const auto& word : Logic::AllWords().Conditions) add("condition", word, word.Inside);
    for (const auto& word : Gardens::NoteWords) add("noteWord", word, "");
    return lines;
}

template<class T> const T* FindByName(const std::vector<T>& list, const std::string& name)
{
    auto found = std::ranges::find(list, name, &T::Name);
    return found == list.end() ? nullptr : &*found;
}

}

const ElementRule::Attribute* ElementRule::FindAttribute(const std::string& name) const
{
    const Attribute* found = FindByName(Attributes, name);
    return found ? found : FindByName(Attributes, "*");
}

const ElementRule::Child* ElementRule::FindChild(const std::string& name) const
{
    return FindByName(Children, name);
}

const ElementRule& RuleOf(const std::string& kind)
{
    static const auto Written = AllLines();
    static std::map<std::string, ElementRule> rules;
    if (auto known = rules.find(kind); known != rules.end()) return known->second;
    auto line = Written.find(kind);
    if (line == Written.end()) throw std::logic_error("The vocabulary has no line for " + kind);
    return rules[kind] = Parse(line->second.first, line->second.second);
}

bool IsOfKind(std::string_view element, std::string_view kind)
{
    static const std::map<std::string_view, std::vector<std::string_view>> Kinds = {
        {"item", {"resource", "part", "key", "tool", "hat", "buff"}},
        {"place", {"explore", "forage", "build", "labor", "rehab"}},
        {"person", {"person", "mech"}},
    };
    auto wide = Kinds.find(kind);
    return wide == Kinds.end() ? element == kind : std::ranges::find(wide->second, element) != wide->second.end();
}

const ValueNames* NamesOf(const std::string& type)
{
    static std::map<std::string, ValueNames> names = Names;
    if (type.find('|') != type.npos) names.try_emplace(type, SplitAt(type, '|'));
    auto found = names.find(type);
    return found == names.end() ? nullptr : &found->second;
}

}
