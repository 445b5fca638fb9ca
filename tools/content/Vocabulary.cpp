#include "tools/content/Vocabulary.h"

#include "content/reading/EnumNames.h"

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
// children of that kind. The types that name things:
//   item, object, person, story, shop item   one of these, anywhere in the documents
//   priced item                   also "resource_random"
//   earlier item, earlier object  one that stands above
//   group                         a kind of objects, such as "explore"
//   text, plain text              an id of the language tables; a plain one has no {icon} in it
//   picture                       the name of a picture
//   image                         a person for type="person", else an item or a picture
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
    {"energy", "min:number max:number! current:number!", ""},
    {"skills", "", "skill"},
    {"skill", "type:SkillType! max:number! current:number!", ""},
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
    {"find", "id:earlier_item! current:number! chance:number!", ""},
    {"forage", "id:new!", "amount duration iconInfo descriptionInfo gain=yield cost=placeCost"},
    {"yield", "", "itemAmount=yieldLine!"},
    {"yieldLine", "id:earlier_item! current:number!", ""},
    {"build", "id:new!", "tier! amount! duration! cost=placeCost parts=placeCost iconInfo descriptionInfo"},
    {"tier", "id:word! level:whole! category:BuildCategory! order:whole! visible:yes!", ""},
    {"labor", "id:new! type:LaborType",
     "itemModifier=product tier=laborTier! factor duration amount cost=placeCost iconInfo descriptionInfo"},
    {"product", "id:earlier_item!", ""},
    {"laborTier", "level:whole! slots:whole! limit:whole unlimited:yes", ""},
    {"factor", "base:number! skill:number!", ""},
    {"placeCost", "", "itemAmount=costLine!"},
    {"costLine", "id:earlier_item! max:number!", ""},

    {"amount", "min:number max:number current:number", ""},
    {"duration", "days:whole hours:whole minutes:whole seconds:whole", ""},
    {"iconInfo", "", "icon! groupIcon=icon"},
    {"icon", "id:picture!", ""},
    {"descriptionInfo", "", "title=text! subtitle=text description=text"},
    {"text", "i18n:text!", ""},

    {"shop", "", "shopItem"},
    {"shopItem", "id:new! type:ShopItemType! dependsOn:shop_item", "cost=price! gain=reward!"},
    {"price", "id:item value:number sku:word", "itemModifier=priceLine energyModifier=energyBonus skillModifier=skillBonus"},
    {"priceLine", "id:priced_item! current:number!", ""},
    {"reward", "id:object value:number", "@effects"},

    // Wants
    {"wants", "", "want"},
    {"want", "id:new! count:count version:whole", "trigger! check! gain!"},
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
    {"conditions", "",
     "sealed=picked unsealed=picked locked=picked unlocked=picked itemAmount=stockTest locationExplored=picked locationBuilt=picked "
     "locationForaged=picked locationComplete=picked locationBusy=picked locationProgress=range personEnergy personDead=picked "
     "personAlive=picked personTogether personApart=picked numOfUse=range older=age younger=age loggedIn=service loggedOut=service "
     "hasMemory=memory noMemory=memory liveEvent=eventTest chance"},
    {"picked", "", "@selectors"},
    {"stockTest", "item:item! max:number!", ""},
    {"range", "less:number more:number", "@selectors"},
    {"personEnergy", "max:number current:number less:number more:number", "@selectors"},
    {"personTogether", "num:whole option:word", "@selectors"},
    {"age", "days:whole hours:whole minutes:whole seconds:whole", "@selectors"},
    {"service", "service:word!", ""},
    {"memory", "id:word!", "@selectors"},
    {"eventTest", "name:word! state:word!", ""},
    {"chance", "less:number more:number", ""},

    {"gain", "", "@effects"},
    {"effects", "",
     "unlock=picked lock=picked itemModifier cap skillModifier energyModifier itemAmountModifier=modifier durationModifier upgrade "
     "addMemory=memory removeMemory=memory select gain story=storyStart world generate potions=generated pearls=generated gardenReward "
     "liveEvent=eventReward damselCastle quarryShow=nothing login=service inviteFriends=nothing rateApp=nothing likePage=nothing "
     "twitter=nothing support=nothing pelmar2Store=nothing pelmar2Seen=nothing pelmar2Playing=nothing"},
    {"nothing", "", ""},
    {"itemModifier", "id:item min:number max:change current:change percentCurrent:number percentMax:number", "@selectors"},
    {"modifier", "min:number max:change current:change percentCurrent:number percentMax:number", "@selectors"},
    {"cap", "id:item max:number!", "@selectors"},
    {"skillModifier", "type:SkillType! min:number max:number current:number", "@selectors"},
    {"energyModifier", "min:number max:number current:number", "@selectors"},
    {"durationModifier", "percentMax:number!", "@selectors"},
    {"upgrade", "from:object! to:object!", ""},
    {"select", "num:whole!", "selectItem @effects"},
    {"selectItem", "", "check content=gain @effects"},
    {"storyStart", "id:story! origin:object", ""},
    {"world", "useParts:yes useSteamEngine:yes useBottle:yes usePackage:yes useNewBuyerPack:yes usePearls:yes useHeal:yes useGarden:yes",
     ""},
    {"generate", "type:Generated! skill:SkillType! rarity:RarityType!", ""},
    {"generated", "num:whole!", ""},
    {"gardenReward", "type:GardenBooster! amount:whole!", ""},
    {"eventReward", "id:word! reward:word!", ""},
    {"damselCastle", "id:whole!", ""},

    // Stories
    {"stories", "", "story template"},
    {"story", "id:new!", "@page"},
    {"innerStory", "id:word", "@page"},
    {"page", "", "textBlock description=text image animation choice! addon"},
    {"textBlock", "", "description=text image"},
    {"image", "type:ImageType id:image!", ""},
    {"animation", "id:word!", ""},
    {"addon", "type:PageType!", ""},
    {"choice", "", "title=answer! cost=price gain=reward @ways ad meta huntend"},
    {"ways", "", "story=innerStory fight garden shortcut continue=nothing escape=nothing end"},
    {"answer", "i18n:plain_text!", ""},
    {"shortcut", "id:word!", ""},
    {"end", "noIcon:word", ""},
    {"ad", "removable:word", ""},
    {"meta", "key:word *:word", ""},
    {"huntend", "type:word! chance:whole! amount:whole! id:word!", ""},
    {"fight", "id:word", "enemy! choice! win=branch! lose=branch!"},
    {"enemy", "id:person! level:whole tier:whole", "power=strength! toughness=strength! settings"},
    {"strength", "value:number hits:whole max:number current:number", ""},
    {"settings", "roll:number!", ""},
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
    {"stake", "id:item! percentMax:number!", ""},
    {"info", "", "description=text!"},
    {"branches", "", "level!"},
    {"level", "", "list story=levelStory choice=levelChoice"},
    {"list", "id:word! key:word", "a=text!"},
    {"levelChoice", "", "title=line! story=levelStory"},
    {"levelStory", "", "description=line!"},
    {"line", "i18n:text", ""}, // a text, or the {id} of a list

    // Map and camp
    {"map", "", "objectgroup"},
    {"objectgroup", "name:SlotGroup!", "object=spot"},
    {"spot", "name:word x:number! y:number!", ""},
    {"camp", "", "object=plot"},
    {"plot", "name:object! x:number! y:number! width:number! height:number!", ""},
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
    {"Generated", {{"bird"}}},
    {"GardenBooster", {{"bomb", "moves", "discard"}}},
    {"GardenType", {{"Winter"}}},
    {"ImageType", {{"icon", "person"}}},
    {"PageType", {{"None", "Choice", "PartShop"}}},
    {"SlotGroup", {{"fixedSlots", "dynamicSlots"}}},
};

bool TakeEnd(std::string& word, char end)
{
    if (!word.ends_with(end)) return false;
    word.pop_back();
    return true;
}

ElementRule Parse(const Line& line)
{
    ElementRule rule;
    for (std::string word : Words(line.Attributes))
    {
        bool isRequired = TakeEnd(word, '!');
        size_t colon = word.find(':');
        std::string type = word.substr(colon + 1);
        std::ranges::replace(type, '_', ' ');
        rule.Attributes.push_back({word.substr(0, colon), type, isRequired});
    }
    for (std::string word : Words(line.Children))
    {
        if (word[0] == '@')
        {
            const std::vector<ElementRule::Child>& all = RuleOf(word.substr(1)).Children;
            rule.Children.insert(rule.Children.end(), all.begin(), all.end());
            continue;
        }
        bool isRequired = TakeEnd(word, '!');
        size_t equals = word.find('=');
        rule.Children.push_back({word.substr(0, equals), equals == word.npos ? word : word.substr(equals + 1), isRequired});
    }
    return rule;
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
    static std::map<std::string, ElementRule> rules;
    if (auto known = rules.find(kind); known != rules.end()) return known->second;
    for (const Line& line : Lines)
        if (line.Kind == kind) return rules[kind] = Parse(line);
    throw std::logic_error("The vocabulary has no line for " + kind);
}

const ValueNames* NamesOf(const std::string& type)
{
    auto found = Names.find(type);
    return found == Names.end() ? nullptr : &found->second;
}

}
