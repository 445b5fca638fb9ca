/*
 * Builds a new cook book and new game data from the data, camp and map documents. CreateCookBook
 * puts empty ones into the store, walks the data document with CompileElement, then lets
 * CompileCamp and CompileMap place the buildings and sites found there. The data has to come
 * first, because those two look objects up by name. At wraps the reading of single elements and
 * adds the line to an error; an exception that leaves CreateCookBook brings the former store back.
 */
#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "content/records/people/Person.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Map.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"

#include <utility>

// How the three documents that people write become the content of the store.
namespace ThornwakeIsland::Data
{

namespace Log = Engine::Log;
using Factory::ForEachBelow;
using Factory::ReadFloat;

namespace
{

// Adds what an error doesn't know: where in the document it happened.
template<class F> void At(const pugi::xml_node& element, std::string_view document, F read)
{
    try
    {
        read();
    }
    catch (const std::exception& error)
    {
        std::string_view before = document.substr(0, size_t(std::max<ptrdiff_t>(0, element.offset_debug())));
        std::string line = std::to_string(1 + std::ranges::count(before, '\n'));
        throw ContentError("line " + line + ", <" + element.name() + ">: " + error.what());
    }
}

void AddRecipe(CookBook& cookBook, const pugi::xml_node& element)
{
    Recipe* recipe = Factory::CreateRecipe(element);
    // An Id that the table refuses is logged, and the compilation goes on without that recipe.
    if (!cookBook.Recipes.Add(recipe->Id, recipe)) Log::Error("BROKEN: " + recipe->Id.Value());
}

// Answers whether the element is content. If not, it may hold some.
bool CompileElement(CookBook& cookBook, const pugi::xml_node& element)
{
    std::string_view name = element.name();
    if (name == "food" || name == "consume") return true; // known from older content, and nothing by now
    // Of several such elements, the last one stays.
    if (name == "init")
        cookBook.Init = Factory::OuterXml(element);
    else if (name == "story" || name == "template")
        AddRecipe(cookBook, element);
    else if (Base* object = Factory::Create(element); !object)
        return false;
    else if (Want* want = As<Want>(object))
        Collection::AddWant(want);
    else if (ShopItem* item = As<ShopItem>(object))
        Collection::AddShopItem(item);
    else
    {
        // What is neither a Want nor a ShopItem goes in among the objects. A person brings a
        // second object along, the Rehab made from it.
        Collection::AddObject(object);
        if (Person* person = As<Person>(object)) Collection::AddObject(Factory::CreateRehab(person));
    }
    return true;
}

// Leaves Id and Owner to the caller. A place that is missing or no number counts as 0, and a y of
// 64 becomes a PosY of -64.
Slot* MakeSlot(int slotId, const pugi::xml_node& element, float width, float height)
{
    Slot* slot = New<Slot>();
    slot->SlotId = slotId;
    slot->PosX = ReadFloat(element, "x");
    slot->PosY = -ReadFloat(element, "y"); // documents count downwards
    slot->SizeX = width;
    slot->SizeY = height;
    return slot;
}

void CompileCamp(Camp& camp, std::string_view document)
{
    camp.Id = "camp";
    camp.NumOfHorizontalTiles = 10;
    camp.NumOfVerticalTiles = 13;
    camp.TileWidth = camp.TileHeight = 32;
    pugi::xml_document xml = Factory::CreateXmlDocument(document);
    ForEachBelow(xml,
                 [&](std::string_view name, const pugi::xml_node& element)
                 {
                     Build* building = name == "object" ? Collection::GetObject<Build>(element.attribute("name").value()) : nullptr;
                     // An object that names no known building is passed over without an error and
                     // uses up no slot number.
                     if (building)
                         At(element, document,
                            [&]
                            {
                                // Checked before anything is stored, since the tier's Id is needed
                                // below to file the slot.
                                if (!building->Tier) throw ContentError(building->Id.Value() + " has no tier");
                                Slot* slot =
                                    MakeSlot(camp.Slots.Count(), element, ReadFloat(element, "width"), ReadFloat(element, "height"));
                                slot->Id = building->Id;
                                slot->Owner = building;
                                building->SlotId = slot->SlotId;
                                camp.Slots.Add(slot->SlotId, slot);
                                if (!camp.Tiers.Contains(building->Tier->Id)) camp.Tiers.Add(building->Tier->Id, nullptr);
                                camp.Tiers.Find(building->Tier->Id)->Add(slot);
                            });
                     // Answers false for every element, so the walk reaches objects at any depth.
                     return false;
                 });
}

void CompileMap(Map& map, std::string_view document)
{
    map.Id = "map";
    map.NumOfHorizontalTiles = map.NumOfVerticalTiles = 8;
    map.TileWidth = map.TileHeight = 256;
    pugi::xml_document xml = Factory::CreateXmlDocument(document);
    // Slots are numbered by the count of their own table, so fixed and dynamic ones each have
    // their own row of numbers. Unlike in the camp, an unknown fixed site still takes a number,
    // and the sites after it keep theirs. Its slot has the name as Id but no owner.
    auto compile = [&](const char* objects, Table<int, Slot*>& slots, bool isFixed)
    {
        for (const pugi::xpath_node& found : xml.select_nodes(objects))
            At(found.node(), document,
               [&]
               {
                   pugi::xml_node element = found.node();
                   if (!element.attribute("x") || !element.attribute("y") || (isFixed && !element.attribute("name")))
                       throw ContentError("needs a place, and a site that stands there for good a name");
                   int slotId = slots.Count();
                   Explore* site = isFixed ? Collection::GetObject<Explore>(element.attribute("name").value()) : nullptr;
                   Slot* slot =
                       site || !isFixed ? MakeSlot(slotId, element, 32, 32) : New<Slot>(); // nothing ever stands at an unknown site
                   if (isFixed) slot->Id = element.attribute("name").value();
                   if (site) site->SlotId = slotId;
                   slot->Owner = site;
                   slots.Add(slotId, slot);
               });
    };
    compile("//objectgroup[@name='fixedSlots']/object", map.FixedSlots, true);
    compile("//objectgroup[@name='dynamicSlots']/object", map.DynamicSlots, false);
}

}

CookBook* Collection::CreateCookBook(std::string_view data, std::string_view map, std::string_view camp)
{
    // The documents are compiled into the store itself, so that what stands above can be looked up there. When one of them
    // can't be compiled, everything is as it was.
    struct Compilation
    {
        // These initializers run before the constructor's body: they keep the former pointers and
        // put empty objects in their place.
        Data::CookBook* CookBook = std::exchange(cookBook, New<Data::CookBook>());
        Data::GameData* GameData = std::exchange(gameData, New<Data::GameData>());
        bool IsDone = false;

        Compilation() { IsCreatingCookbok = true; }
        ~Compilation()
        {
            // Lowered on success and on failure alike; the former store comes back only when
            // IsDone wasn't reached.
            IsCreatingCookbok = false;
            if (IsDone) return;
            cookBook = CookBook;
            gameData = GameData;
        }
    } compilation;

    Data::CookBookVersion version = Factory::GetVersion(data);
    cookBook->Version = version.Version;
    cookBook->Revision = version.Revision;
    cookBook->Tag = version.Tag;

    pugi::xml_document document = Factory::CreateXmlDocument(data);
    ForEachBelow(document,
                 [&](std::string_view, const pugi::xml_node& element)
                 {
                     bool isContent = false;
                     // ForEachBelow goes down to the children after At has returned, so an error
                     // carries the line of its own element and not those of the elements around
                     // it.
                     At(element, data, [&] { isContent = CompileElement(*cookBook, element); });
                     return isContent;
                 });
    // An empty document is skipped, and the new cook book's Camp or Map stays as it was made.
    if (!camp.empty()) CompileCamp(*cookBook->Camp, camp);
    if (!map.empty()) CompileMap(*cookBook->Map, map);

    cookBook->Objects = gameData->Objects;
    cookBook->Groups = gameData->Groups;
    SaveWantsToGameData(gameData);
    // Stands behind every step that fills the store, so that an exception in one of them finds it
    // false and the destructor undoes the exchange.
    compilation.IsDone = true;
    Log::Info("Cookbook created!");
    return cookBook;
}

}
