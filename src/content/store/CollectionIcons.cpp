#include "content/records/IconInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/draw/pictures/Sprites.h"

#include <set>

// Pictures of objects, by name.
namespace ThornwakeIsland::Data
{

void Collection::AddIcons(const std::vector<Engine::Sprite*>& icons)
{
    for (Engine::Sprite* sprite : icons)
        if (sprite) sprites.Add(sprite->Name, sprite);
}

void Collection::AddIcons()
{
    AddIcons(Engine::Sprites::Folder(""));
}

Engine::Sprite* Collection::FindIcon(std::string_view id, std::string_view targetFlavor)
{
    static std::string name; // it stays: some ask every second, and need no memory for that
    if (!targetFlavor.empty())
        if (Engine::Sprite* flavored = sprites.Get(name.assign(id).append("_").append(targetFlavor))) return flavored;
    Engine::Sprite* icon = sprites.Get(id);
    static std::set<std::string, std::less<>> missing; // named in the log already
    if (!icon && !id.empty() && !sprites.IsEmpty() && !missing.contains(id))
        Engine::Log::Warn("There is no icon " + *missing.emplace(id).first);
    return icon;
}

Engine::Sprite* Collection::GetIcon(const Base* object, IconType type)
{
    const IconInfo* info = nullptr;
    if (auto* location = As<Location>(object)) info = location->IconInfo;
    if (auto* person = As<Person>(object)) info = person->IconInfo;
    if (auto* item = As<Item>(object))
    {
        info = item->IconInfo;
        if (type == IconType::Group) return info ? FindIcon(info->GroupIconId, Flavor) : nullptr;
    }
    return info ? FindIcon(info->IconId, Flavor) : nullptr;
}

Engine::Sprite* Collection::GetIcon(std::string_view idOrName, IconType type)
{
    const Base* object = GetObject(idOrName);
    return object ? GetIcon(object, type) : FindIcon(idOrName, Flavor);
}

}
