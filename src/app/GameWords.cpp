#include "app/Script.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/language/Gain.h"
#include "scenes/gallery/Gallery.h"

#include <stdexcept>

namespace ThornwakeIsland
{

using Engine::Node;
using Engine::Stage;

template<class T> static T& Named(const std::string& id)
{
    T* object = Data::Collection::GetObject<T>(id);
    if (!object) throw std::runtime_error("the game has no " + id);
    return *object;
}

void AddGameWords(Script& script)
{
    script.AddQuestion("stock",
                       [](const std::string& id) { return Script::Write(Logic::ItemExtension::Available(&Named<Data::Item>(id))); });
    script.AddWord("page",
                   [&script]
                   {
                       Node* gallery = Stage::Current() ? Stage::Current()->Find("gallery") : nullptr;
                       if (!gallery) throw std::runtime_error("pages are for the gallery");
                       gallery->Get<Gallery>()->Turn(script.Next("the name of a page"));
                   });
    script.AddWord("gain", [&script] { Logic::Gain::Parse("<gain>" + script.Next("effects in the rule language") + "</gain>", nullptr); });
    script.AddQuestion("open",
                       [](const std::string& id) { return Script::Write(!Logic::LockExtension::IsLocked(&Named<Data::Base>(id))); });
}

}
