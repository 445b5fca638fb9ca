/*
 * Turns the data, map and camp documents into the objects, recipes, wants and slots of a cook
 * book. Compile reads the version, then walks the data document, and only then the camp and the
 * map, because their plots and sites are looked up by name among the objects that the data has
 * just added to Collection. ForEachElement does the walking for all three and puts the line and
 * element name in front of any error. Recipes, shop items and slots go straight into the cook
 * book, wants to Logic::Wants, and other objects to Collection.
 */
#include "rules/installation/ContentCompiler.h"

#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "content/records/people/Person.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Map.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/wants/Wants.h"

#include <functional>

namespace ThornwakeIsland::Data::ContentCompiler
{

namespace Log = Engine::Log;
using Factory::ReadFloat;

namespace
{

// Hands over the elements of a document in their order; what `take` says it has taken is not entered. An error learns
// what it doesn't know, the line.
void ForEachElement(std::string_view document, const std::function<bool(const pugi::xml_node&)>& take)
{
    pugi::xml_document xml = Factory::CreateXmlDocument(document);
    auto takeInItsPlace = [&](std::string_view name, const pugi::xml_node& element)
    {
        try
        {
            return take(element);
        }
        catch (const std::exception& error)
        {
            std::string_view before = document.substr(0, size_t(std::max<ptrdiff_t>(0, element.offset_debug())));
            std::string line = std::to_string(1 + std::ranges::count(before, '\n'));
            throw ContentError("line " + line + ", <" + std::string(name) + ">: " + error.what());
        }
    };
    Factory::ForEachBelow(xml, takeInItsPlace);
}

// Of two with one id the first stays. The log names every story, for those who look for one.
void AddRecipe(CookBook& cookBook, const pugi::xml_node& element)
{
    // If the recipe can't be made, the exception leaves before the id is logged, and the line that
    // ForEachElement adds is what leads to the place.
    Recipe* recipe = Factory::CreateRecipe(element);
    const std::string& id = recipe->Id.Value();
    bool isStory = element.name() == std::string_view("story");
    if (isStory) Log::Info(id);
    if (!cookBook.Recipes.Add(recipe->Id, recipe))
        isStory ? Log::Error("BROKEN: " + id) : Log::Info("BROKEN: " + id);
    else if (isStory)
        Log::Info("RECIPE VERIFIED");
}

// Answers whether the element is content. If not, it may hold some.
bool CompileElement(CookBook& cookBook, const pugi::xml_node& element)
{
    // The order of the cases matters: init, stories and templates are picked by name before the
    // factory is asked, and wants and shop items are taken out before the rest is added as
    // objects. Init is kept as XML text and is parsed only when a game begins.
    std::string_view name = element.name();
    if (name == "food" || name == "consume") return true; // may stand in the documents, and makes nothing
    if (name == "init")
        cookBook.Init = Factory::OuterXml(element);
    else if (name == "story" || name == "template")
        AddRecipe(cookBook, element);
    else if (Base* object = Factory::Create(element); !object)
        return false;
    else if (Want* want = As<Want>(object))
        Logic::Wants::AddWant(want);
    else if (ShopItem* item = As<ShopItem>(object))
        cookBook.AddShopItem(item);
    else
    {
        Collection::AddObject(object);
        // Each person brings a rehab object along, which no document has to list.
        if (Person* person = As<Person>(object)) Collection::AddObject(Factory::CreateRehab(person));
    }
    return true;
}

// Slots are numbered by the count so far, so the first is 0, the next 1, and so on. This holds
// only as long as nothing is removed from the table in between. The caller fills in Id and Owner.
Slot* AddSlot(Table<int, Slot*>& slots, const pugi::xml_node& element, float width, float height)
{
    Slot* slot = New<Slot>();
    slot->SlotId = slots.Count();
    slot->PosX = ReadFloat(element, "x");
    // A place at y 64 in the document stands at -64 here.
    slot->PosY = -ReadFloat(element, "y"); // documents count downwards
    slot->SizeX = width;
    slot->SizeY = height;
    slots.Add(slot->SlotId, slot);
    return slot;
}

void CompileBuildingPlot(Camp& camp, const pugi::xml_node& element)
{
    // A plot that names no known building is passed over, but a building without a tier is an
    // error, since the slot could not be filed under one.
    Build* building = Collection::GetObject<Build>(element.attribute("name").value());
    if (!building) return;
    if (!building->Tier) throw ContentError(building->Id.Value() + " has no tier");

    Slot* slot = AddSlot(camp.Slots, element, ReadFloat(element, "width"), ReadFloat(element, "height"));
    slot->Id = building->Id;
    slot->Owner = building;
    // Slot and building point to each other. If a building has two plots, both slots have it as
    // owner, and its SlotId is that of the later one.
    building->SlotId = slot->SlotId;
    // The first plot of a tier makes the entry, and later ones join it.
    if (!camp.Tiers.Contains(building->Tier->Id)) camp.Tiers.Add(building->Tier->Id, nullptr);
    camp.Tiers.Find(building->Tier->Id)->Add(slot);
}

void CompileCamp(Camp& camp, std::string_view document)
{
    camp.Id = "camp";
    camp.NumOfHorizontalTiles = 10;
    camp.NumOfVerticalTiles = 13;
    camp.TileWidth = camp.TileHeight = 32;
    ForEachElement(document,
                   [&](const pugi::xml_node& element)
                   {
                       if (element.name() == std::string_view("object")) CompileBuildingPlot(camp, element);
                       // Answering false lets the walk go on into what the element holds, where
                       // the objects are.
                       return false;
                   });
}

void CompileMapPlace(Map& map, std::string_view group, const pugi::xml_node& element)
{
    // Places in other groups are ignored before anything is checked, so x, y and name are demanded
    // only where they are used. Dynamic places need no name, as no site belongs to them.
    constexpr float Size = 32;
    bool isFixed = group == "fixedSlots";
    if (!isFixed && group != "dynamicSlots") return;
    if (!element.attribute("x") || !element.attribute("y")) throw ContentError("needs x and y");
    if (!isFixed)
    {
        AddSlot(map.DynamicSlots, element, Size, Size);
        return;
    }
    if (!element.attribute("name")) throw ContentError("needs the name of a site");
    Explore* site = Collection::GetObject<Explore>(element.attribute("name").value());
    // Numbers follow the order in the document: with a known site, an unknown one and another
    // known one, the known ones get 0 and 2. Leaving the unknown one out would move every later
    // site by one.
    Slot* slot = site ? AddSlot(map.FixedSlots, element, Size, Size) : New<Slot>();
    if (site)
        site->SlotId = slot->SlotId;
    else
        map.FixedSlots.Add(map.FixedSlots.Count(), slot); // an unknown site keeps its number, and nothing ever stands there
    slot->Id = element.attribute("name").value();
    slot->Owner = site;
}

void CompileMap(Map& map, std::string_view document)
{
    map.Id = "map";
    map.NumOfHorizontalTiles = map.NumOfVerticalTiles = 8;
    map.TileWidth = map.TileHeight = 256;
    ForEachElement(document,
                   [&](const pugi::xml_node& element)
                   {
                       pugi::xml_node group = element.parent();
                       // The group's name decides what a place is for, so only objects directly
                       // inside an objectgroup are looked at.
                       if (element.name() == std::string_view("object") && group.name() == std::string_view("objectgroup"))
                           CompileMapPlace(map, group.attribute("name").value(), element);
                       return false;
                   });
}

}

void Compile(CookBook& cookBook, std::string_view data, std::string_view map, std::string_view camp)
{
    CookBookVersion version = Factory::GetVersion(data);
    cookBook.Version = version.Version;
    cookBook.Revision = version.Revision;
    cookBook.Tag = version.Tag;

    // Must come before camp and map, which otherwise would find no buildings or sites. An empty
    // camp or map document leaves that part of the cook book as it was.
    ForEachElement(data, [&](const pugi::xml_node& element) { return CompileElement(cookBook, element); });
    if (!camp.empty()) CompileCamp(*cookBook.Camp, camp);
    if (!map.empty()) CompileMap(*cookBook.Map, map);
}

}
