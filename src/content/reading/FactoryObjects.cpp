/*
 * Turns content elements into records. Create looks the element's name up in ElementKinds, whose
 * entry leads to Make for the right type; Make fills what the kinds share and then runs that
 * type's Begin, Take and End. Overload resolution chooses these steps, so a type without its own
 * uses the one of its nearest base class. Recipes pass through twice: first their text is kept,
 * and later Create parses that text and builds the object from it.
 */
#include "content/language/Localization.h"
#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Equipment.h"
#include "content/records/LookInfo.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"

// Each element kind has up to three steps, told apart by the type of their record: Begin sets what holds before the
// children are read, Take reads one child, End settles what depends on several. Take answers whether the child's own
// children were read with it; if not, they are taken as if they stood beside it.
namespace ThornwakeIsland::Data::Factory
{

namespace
{

// Declared here because Explore's Take makes its stages with it, while the body has to stand below
// all the steps.
template<class T> T* Make(const pugi::xml_node& element);

// What a place starts with when its amount isn't limited. In Discover, Forage and Labor an
// <amount> child replaces it later, through TakeWork.
Amount* UnlimitedAmount()
{
    Amount* amount = New<Amount>();
    amount->Unlimited = true;
    return amount;
}

ItemAmount* MakeItemAmount(const pugi::xml_node& element)
{
    ItemAmount* amount = New<ItemAmount>();
    ReadAmount(*amount, element);
    amount->Chance = ReadFloat(element, "chance", 1);
    amount->Item = Collection::GetObject<Item>(element.attribute("id").value());
    return amount;
}

// Adds to the list that is there, so two <cost> children of one element add up. A child of another
// name answers false, which means that an itemAmount inside a wrapper is found as well.
void AddItemAmounts(List<ItemAmount*>& list, const pugi::xml_node& element)
{
    auto take = [&](std::string_view name, const pugi::xml_node& child)
    {
        if (name == "itemAmount") list.Add(MakeItemAmount(child));
        return name == "itemAmount";
    };
    ForEachBelow(element, take);
}

// A text of the language tables, or the one that stands here.
void ReadWords(const pugi::xml_node& element, Text& text, int& id)
{
    // Id 0 means that the element's own text counts. A negative number is raised to 0, so
    // i18n="-5" also keeps the text that stands here.
    id = std::max(0, ReadInt(element, "i18n"));
    text = id ? Localization::Get(id) : std::string(element.text().get());
}

DescriptionInfo* MakeDescriptionInfo(const pugi::xml_node& element)
{
    DescriptionInfo* info = New<DescriptionInfo>();
    info->Title = info->Description = info->Subtitle = "";
    auto take = [&](std::string_view name, const pugi::xml_node& child)
    {
        if (name == "title") ReadWords(child, info->Title, info->TitleId);
        if (name == "description") ReadWords(child, info->Description, info->DescriptionId);
        if (name == "subtitle") ReadWords(child, info->Subtitle, info->SubtitleId);
        // Also false for the three that were read, so texts inside a wrapper are found, and of two
        // titles the one read last stays.
        return false;
    };
    ForEachBelow(element, take);
    return info;
}

LookInfo* MakeLookInfo(const pugi::xml_node& element)
{
    LookInfo* info = New<LookInfo>();
    auto take = [&](std::string_view name, const pugi::xml_node& child)
    {
        if (name == "body") info->BodyIconId = ReadText(child, "id");
        if (name == "head") info->HeadIconId = ReadText(child, "id");
        if (name == "hair") info->HairIconId = ReadText(child, "id");
        if (name == "armEquiped") info->ArmEquipedIconId = ReadText(child, "id");
        if (name == "armNotEquiped") info->ArmNotEquipedIconId = ReadText(child, "id");
        return false;
    };
    ForEachBelow(element, take);
    return info;
}

// --- What several kinds have in common

template<class T> bool TakeLook(T& object, std::string_view name, const pugi::xml_node& child)
{
    // Both answer true, because their own children have been read by then and mustn't be offered
    // to the object again.
    if (name == "iconInfo")
        object.IconInfo = New<IconInfo>(CreateIconInfo(child));
    else if (name == "descriptionInfo")
        object.DescriptionInfo = MakeDescriptionInfo(child);
    else
        return false;
    return true;
}

// Only a duration counts as read to the end. After an amount the answer is false, so the caller's
// chain of || goes on and the children of <amount> are offered to the same object.
template<class T> bool TakeWork(T& object, std::string_view name, const pugi::xml_node& child)
{
    if (name == "amount") object.Amount = New<Amount>(CreateAmount(child));
    if (name == "duration") object.Duration = New<Duration>(CreateDuration(child));
    return name == "duration";
}

bool TakeCost(List<ItemAmount*>& cost, std::string_view name, const pugi::xml_node& child)
{
    if (name == "cost") AddItemAmounts(cost, child);
    return name == "cost";
}

// --- Places

void Begin(Discover& stage, const pugi::xml_node&)
{
    stage.Amount = UnlimitedAmount();
    stage.Cost = List<ItemAmount*>::Empty();
}

bool Take(Discover& stage, std::string_view name, const pugi::xml_node& child)
{
    return TakeWork(stage, name, child) || TakeCost(stage.Cost, name, child);
}

// Make has already written the id and the element's name when this runs, so they can be taken back
// here. Take below knows no <amount>, which leaves a search unlimited whatever its element says.
void Begin(Search& stage, const pugi::xml_node&)
{
    stage.Id = nullptr; // only the site has one
    stage.Group = "";
    stage.Amount = UnlimitedAmount();
    stage.Parts = List<ItemAmount*>::Empty();
    stage.Cost = List<ItemAmount*>::Empty();
}

bool Take(Search& stage, std::string_view name, const pugi::xml_node& child)
{
    if (name == "duration") stage.Duration = New<Duration>(CreateDuration(child));
    if (name == "parts") AddItemAmounts(stage.Parts, child);
    return name == "duration" || name == "parts" || TakeCost(stage.Cost, name, child);
}

// The stages are records of their own with their own steps. Answering true keeps an <iconInfo>
// inside <discover>, for one, from becoming the icon of the site.
bool Take(Explore& site, std::string_view name, const pugi::xml_node& child)
{
    if (name == "discover") site.Discover = Make<Discover>(child);
    if (name == "search") site.Search = Make<Search>(child);
    return name == "discover" || name == "search" || TakeLook(site, name, child);
}

// Has to wait for the end, since <discover> may stand anywhere among the children. Amount and
// Duration are then the same records in the site and in its stage, not copies: a change through
// one shows in the other. A site without <discover> keeps what it has.
void End(Explore& site)
{
    if (!site.Discover) return;
    site.Amount = site.Discover->Amount;
    site.Duration = site.Discover->Duration;
    site.Cost = site.Discover->Cost;
}

void Begin(Forage& spot, const pugi::xml_node&)
{
    spot.Amount = UnlimitedAmount();
}

bool Take(Forage& spot, std::string_view name, const pugi::xml_node& child)
{
    if (name != "gain") return TakeLook(spot, name, child) || TakeWork(spot, name, child) || TakeCost(spot.Cost, name, child);
    List<ItemAmount*> yield;
    // The spot has room for one ItemAmount, so of several in <gain> the last one counts. The check
    // keeps Last from being asked of an empty list, and an empty <gain> leaves the field as it
    // was.
    AddItemAmounts(yield, child);
    if (!yield.IsEmpty()) spot.ItemAmount = yield.Last();
    return true;
}

void Begin(Build& building, const pugi::xml_node&)
{
    // A plain Amount, not the unlimited one that the other places start with: a building is
    // unlimited only if its own <amount> makes it so.
    building.Amount = New<Amount>();
    building.Parts = List<ItemAmount*>::Empty();
}

bool Take(Build& building, std::string_view name, const pugi::xml_node& child)
{
    if (name == "tier")
    {
        Tier* tier = building.Tier = New<Tier>();
        tier->Id = ReadText(child, "id");
        tier->Level = ReadInt(child, "level");
        // A missing category is None without a look at the names; only one that is stated goes
        // through ReadEnum.
        tier->Category = child.attribute("category") ? ReadEnum<BuildCategory>(child, "category") : BuildCategory::None;
        tier->Order = ReadInt(child, "order");
        // Shown only on the exact word "true": a missing attribute, "True" or "1" hides the tier.
        // Keys do it the other way round.
        tier->Visible = child.attribute("visible").value() == std::string_view("true");
    }
    if (name == "parts") AddItemAmounts(building.Parts, child);
    return name == "parts" || TakeLook(building, name, child) || TakeWork(building, name, child) || TakeCost(building.Cost, name, child);
}

void Begin(Labor& workshop, const pugi::xml_node& element)
{
    // For a missing attribute pugixml answers an empty string and never null, so the first
    // character can be looked at. Missing and empty types both give Resource.
    bool hasType = *element.attribute("type").value();
    workshop.Type = hasType ? ReadEnum<LaborType>(element, "type") : LaborType::Resource;
    // These hold for a workshop without <tier> or <factor>. Where such a child exists, it replaces
    // the values of its group together, even if it states only one of them.
    workshop.Level = workshop.Slots = 1;
    workshop.BaseFactor = workshop.SkillFactor = 1;
    workshop.Amount = UnlimitedAmount();
}

bool Take(Labor& workshop, std::string_view name, const pugi::xml_node& child)
{
    if (name == "itemModifier") workshop.ItemModifier = New<ItemModifier>(CreateItemModifier(child));
    if (name == "tier")
    {
        workshop.Level = ReadInt(child, "level");
        workshop.Slots = ReadInt(child, "slots");
        workshop.Unlimited = ReadBool(child, "unlimited", false);
        // Slots must be read first, because it is the default: slots="3" without a limit gives a
        // Limit of 3.
        workshop.Limit = ReadInt(child, "limit", workshop.Slots);
    }
    if (name == "factor")
    {
        workshop.BaseFactor = ReadFloat(child, "base");
        workshop.SkillFactor = ReadFloat(child, "skill");
    }
    return TakeLook(workshop, name, child) || TakeWork(workshop, name, child) || TakeCost(workshop.Cost, name, child);
}

// --- Items

bool Take(Item& item, std::string_view name, const pugi::xml_node& child)
{
    return TakeLook(item, name, child) || TakeWork(item, name, child);
}

void Begin(Part& part, const pugi::xml_node& element)
{
    // The qualified name picks the ReadEnum that takes a text and answers an optional. So an
    // unknown word can fall back to Building here; tools and sites use it in the same way.
    part.Type = Data::ReadEnum<PartType>(element.attribute("type").value()).value_or(PartType::Building);
}

void Begin(Key& key, const pugi::xml_node& element)
{
    // Visible unless the attribute is exactly "false", so a key that says nothing about it is
    // visible.
    key.Visible = element.attribute("visible").value() != std::string_view("false");
}

void Begin(Tool& tool, const pugi::xml_node& element)
{
    tool.Layout = Data::ReadEnum<ItemLayout>(element.attribute("layout").value()).value_or(ItemLayout::Back);
}

// Without the constraint this template would fit every record type exactly and win over the
// overloads that take a base class, such as the one for Item. The cast to Item& is needed too:
// without it the call would choose this template again and never end.
template<class T>
    requires std::same_as<T, Tool> || std::same_as<T, Hat>
bool Take(T& item, std::string_view name, const pugi::xml_node& child)
{
    if (name == "skillModifier") item.SkillModifiers.Add(New<SkillModifier>(CreateSkillModifier(child)));
    return Take(static_cast<Item&>(item), name, child);
}

// Modifiers of both kinds share one list, in the order in which they are read. As above, the cast
// leads on to the step for Item instead of back into this one.
bool Take(Buff& buff, std::string_view name, const pugi::xml_node& child)
{
    if (name == "skillModifier") buff.Modifiers.Add(New<SkillModifier>(CreateSkillModifier(child)));
    if (name == "energyModifier") buff.Modifiers.Add(New<EnergyModifier>(CreateEnergyModifier(child)));
    return Take(static_cast<Item&>(buff), name, child);
}

// --- People

void Begin(Person& person, const pugi::xml_node&)
{
    // TakeBody writes into Equipment without asking whether there is one, so it must exist before
    // the first child is read.
    person.Equipment = New<Equipment>();
}

// What a castaway and a machine have in common.
bool TakeBody(Person& person, std::string_view name, const pugi::xml_node& child)
{
    if (name == "energy")
    {
        person.Energy = New<Energy>();
        ReadAmount(*person.Energy, child);
    }
    if (name == "equipment")
    {
        person.Equipment->CanEquipTool = ReadBool(child, "useTool", true);
        person.Equipment->CanEquipHat = ReadBool(child, "useHat", true);
    }
    return TakeLook(person, name, child);
}

// The mere presence of <vanilla> sets the flag; what it contains doesn't matter for that. Each
// <skill> adds an entry, even if its type is already in the list.
bool Take(Person& person, std::string_view name, const pugi::xml_node& child)
{
    if (name == "vanilla") person.Vanilla = true;
    if (name == "lookInfo") person.LookInfo = MakeLookInfo(child);
    if (name == "skill")
    {
        Skill* skill = person.Skills.Add(New<Skill>());
        ReadAmount(*skill, child, false);
        skill->Type = ReadEnum<SkillType>(child, "type");
        skill->Overflow = true;
        // Depends on the type, so it has to come after the line that reads it.
        skill->IsHidden = skill->Type == SkillType::Consume;
    }
    return name == "lookInfo" || TakeBody(person, name, child);
}

// Runs instead of the step for Person, not after it, so the Equipment that TakeBody needs is made
// here again. The group replaces "mech", which Make took from the element's name. The four skills
// come from here alone, since no <skill> child is read for a machine.
void Begin(Mech& mech, const pugi::xml_node&)
{
    mech.Group = "person";
    mech.Crew = List<Person*>::Empty();
    mech.Items = List<Item*>::Empty();
    for (SkillType type : {SkillType::Explore, SkillType::Forage, SkillType::Build, SkillType::Fight})
        mech.Skills.Add(New<Skill>())->Type = type;
    mech.Equipment = New<Equipment>();
    mech.Equipment->Tool = New<Tool>();
    mech.Equipment->Tool->SkillModifiers = List<SkillModifier*>::Empty();
    mech.Equipment->Hat = New<Hat>();
    mech.Equipment->Hat->SkillModifiers = List<SkillModifier*>::Empty();
}

// Without this overload the one for Person would be chosen, and a <skill> child would add to the
// four that Begin has put in.
bool Take(Mech& mech, std::string_view name, const pugi::xml_node& child)
{
    return TakeBody(mech, name, child);
}

// --- Recipes: their children are read when they are used

void Begin(Recipe& recipe, const pugi::xml_node& element)
{
    // The whole element with its own tag, so that Create(const Recipe*) can later find the kind by
    // its name.
    recipe.Content = OuterXml(element);
}

void Begin(Story& story, const pugi::xml_node& element)
{
    story.Content = story.Telling = OuterXml(element);
}

void Begin(ShopItem& item, const pugi::xml_node& element)
{
    item.Content = OuterXml(element);
    item.Type = ReadEnum<ShopItemType>(element, "type");
    item.Dependency = ReadText(element, "dependsOn");
}

// A want fires once, whatever higher number its count says; for ever when that is "infinite"; never when it is another word.
void Begin(Want& want, const pugi::xml_node& element)
{
    want.Content = OuterXml(element);
    std::string_view count = element.attribute("count").value();
    want.Amount = New<Amount>();
    want.Amount->Unlimited = count == "infinite";
    // Count "5" is cut to 1, a missing one is 1, and "soon" can't be read and gives 0. For
    // "infinite" the numbers aren't touched.
    if (!want.Amount->Unlimited)
        want.Amount->Max = want.Amount->RawCurrent = count.empty() ? 1 : std::min(1.f, Numbers::ReadFloat(count).value_or(0));
    want.Version = ReadInt(element, "version", 40);
}

// True for each child, so the walk goes no deeper and nothing is built from the content yet.
// Wants, stories and shop items come here too.
bool Take(Recipe&, std::string_view, const pugi::xml_node&)
{
    return true;
}

// --- Where a kind has no step of its own

void Begin(Base&, const pugi::xml_node&) {}
// Chosen only where no nearer class has a step: a HuntExplore gets the End for Explore, a Tool
// gets this one.
void End(Base&) {}

// The shared fields are set before Begin, so that a kind can overrule them there. The body must
// stay below all overloads of the three steps: they are looked up from this place, and their
// namespace isn't that of the records. A Begin or End written further down would be passed over
// without an error, in favour of the one for Base.
template<class T> T* Make(const pugi::xml_node& element)
{
    T* object = New<T>();
    object->Id = ReadText(element, "id");
    object->Group = element.name();
    object->Lock = New<Lock>();
    object->IsNew = true;
    object->Memory = List<Text>::Empty();
    Begin(*object, element);
    ForEachBelow(element, [&](std::string_view name, const pugi::xml_node& child) { return Take(*object, name, child); });
    End(*object);
    return object;
}

// The type is read before anything is made, because it decides the class. Friend gives a plain
// Explore here; a FriendExplore comes only from CreateFriendExplore. An unknown word counts as
// Default.
Explore* MakeExplore(const pugi::xml_node& element)
{
    ExploreType type = Data::ReadEnum<ExploreType>(element.attribute("type").value()).value_or(ExploreType::Default);
    Explore* site = type == ExploreType::Hunt     ? Make<HuntExplore>(element)
                    : type == ExploreType::Pirate ? Make<PirateExplore>(element)
                                                  : Make<Explore>(element);
    site->Type = type;
    return site;
}

struct ElementKind
{
    std::string_view Name;
    Base* (*Make)(const pugi::xml_node& element);
};

// The table needs functions that answer Base*, and a pointer to a function that answers T* doesn't
// convert to that. This wrapper converts the result instead.
template<class T> Base* MakeObject(const pugi::xml_node& element)
{
    return Make<T>(element);
}

// A new kind needs a line here and a Take that fits its type. Names are compared with their
// capitals, so "shopitem" finds nothing. Sites have a function of their own, since their class
// depends on an attribute.
constexpr ElementKind ElementKinds[] = {
    {"explore", [](const pugi::xml_node& element) -> Base* { return MakeExplore(element); }},
    {"forage", MakeObject<Forage>},
    {"build", MakeObject<Build>},
    {"labor", MakeObject<Labor>},
    {"resource", MakeObject<Resource>},
    {"part", MakeObject<Part>},
    {"key", MakeObject<Key>},
    {"tool", MakeObject<Tool>},
    {"hat", MakeObject<Hat>},
    {"buff", MakeObject<Buff>},
    {"person", MakeObject<Person>},
    {"mech", MakeObject<Mech>},
    {"want", MakeObject<Want>},
    {"story", MakeObject<Story>},
    {"shopItem", MakeObject<ShopItem>},
};

}

Base* Create(const pugi::xml_node& element)
{
    for (const ElementKind& kind : ElementKinds)
        if (kind.Name == element.name()) return kind.Make(element);
    return nullptr;
}

// The document lives only until the return, so no step may keep a node of it. If it has no child,
// the empty node matches no kind and the answer is null as well.
Base* Create(const Recipe* recipe)
{
    if (!recipe) return nullptr;
    pugi::xml_document document = CreateXmlDocument(recipe->Content.View());
    return Create(document.first_child());
}

// Takes an element of any kind: a <build> becomes a Recipe whose Group is "build" and whose
// Content is its text.
Recipe* CreateRecipe(const pugi::xml_node& element)
{
    return Make<Recipe>(element);
}

// Goes straight to Make, past the choice by type in MakeExplore, so a type attribute on the
// element has no effect.
FriendExplore* CreateFriendExplore(const pugi::xml_node& element)
{
    FriendExplore* site = Make<FriendExplore>(element);
    site->Type = ExploreType::Friend;
    return site;
}

// There is no element to read, so the fields that Make would set are set by hand. The person must
// not be null. Id "p1" gives "p1_rehab", and the place shows the person's own description and icon
// records, not copies.
Rehab* CreateRehab(Person* person)
{
    Rehab* place = New<Rehab>();
    place->Group = "rehab";
    place->Id = person->Id.Value() + "_rehab";
    place->IsNew = true;
    place->Lock = New<Lock>();
    place->Duration = New<Duration>();
    place->Duration->Minutes = 1;
    place->DescriptionInfo = person->DescriptionInfo;
    place->IconInfo = person->IconInfo;
    return place;
}

}
