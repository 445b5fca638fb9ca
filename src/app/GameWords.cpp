#include "app/GardenFinger.h"
#include "app/Newcomer.h"
#include "app/Player.h"
#include "app/Script.h"
#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/Check.h"
#include "rules/language/Gain.h"
#include "rules/shop/ShopManager.h"
#include "rules/work/Hourglass.h"
#include "scenes/gallery/Gallery.h"
#include "shell/Loader.h"
#include "tutorial/TutorialView.h"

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

// The player who follows the script's orders; made for the first one.
static Player& ThePlayer()
{
    Node* node = Stage::Current()->Find("player");
    return node ? *node->Get<Player>() : *Stage::Current()->Add("player", [](Node& node) { node.Add<Player>(); }).Get<Player>();
}

void AddGameWords(Script& script)
{
    script.AddWord("orders", [&script] { ThePlayer().Order(script.Next("who should work where")); });
    script.AddWord("answers", [&script] { ThePlayer().Answer(script.Next("which answers to give")); });
    script.AddWord("page",
                   [&script]
                   {
                       Node* gallery = Stage::Current() ? Stage::Current()->Find("gallery") : nullptr;
                       if (!gallery) throw std::runtime_error("pages are for the gallery");
                       gallery->Get<Gallery>()->Turn(script.Next("the name of a page"));
                   });
    script.AddWord("newcomer", [] { TutorialView::IsOffered = true; });
    script.AddWord("intro", [] { Loader::useIntro = true; });
    script.AddWord("language", [&script] { Localization::SetLanguage(script.Next("a language's code")); });
    script.AddWord("follow",
                   [&script]
                   {
                       std::string wanted = script.Next("how often, or what is to be read then");
                       bool isNumber = wanted.find_first_not_of("0123456789") == wanted.npos;
                       int times = isNumber ? std::stoi(wanted) : 200;
                       bool isLed = true;
                       while (isLed && times-- > 0 && (isNumber || !Stage::Current()->Sees(wanted)))
                           isLed = Newcomer::Follow(*Stage::Current());
                   });
    script.AddWord("hand", [] { GardenFinger::FollowHand(*Stage::Current()); });
    script.AddWord("garden",
                   [&script]
                   {
                       if (script.HasNumber()) return GardenFinger::OpenLevel(*Stage::Current(), std::stoi(script.Next("a bed's number")));
                       GardenFinger::PlayLevel(*Stage::Current());
                   });
    script.AddWord("gain",
                   [&script] { Logic::Gain::Parse(Logic::Gain::WrapInGain(script.Next("effects in the rule language")), nullptr); });
    script.AddWord("check",
                   [&script] { Logic::Check::Explain(Logic::Gain::WrapInCheck(script.Next("conditions in the rule language")), nullptr); });

    // Without going to the shop.
    script.AddWord("buy",
                   [&script]
                   {
                       const Data::ShopItem* item = ShopManager::Get(script.Next("what to buy"));
                       if (!item || !ShopManager::TryToPay(ShopManager::Get(item))) throw std::runtime_error("it can't be bought");
                   });

    auto ask = [&script](const char* word, auto question)
    { script.AddQuestion(word, [question](const std::string& id) { return Script::Write(question(id)); }); };
    ask("stock", [](const std::string& id) { return Logic::ItemExtension::Available(&Named<Data::Item>(id)); });
    ask("open", [](const std::string& id) { return !Logic::LockExtension::IsLocked(&Named<Data::Base>(id)); });
    ask("healing", [](const std::string& id) { return Logic::PersonExtension::IsHealing(&Named<Data::Person>(id)); });
    ask("begun", [](const std::string& id) { return Named<Data::Location>(id).Amount->Sequence > 0; });
    ask("taken", [](const std::string& id) { return Logic::BaseExtension::IsEmpty(Named<Data::Forage>(id).ItemAmount); });
    ask("full",
        [](const std::string& id)
        {
            auto& place = Named<Data::Location>(id);
            auto* site = As<Data::Explore>(&place);
            return Logic::BaseExtension::IsFull(site ? site->Discover->Amount : place.Amount);
        });
    ask("minutes", [](const std::string&) { return int(Data::Hourglass::Duration().TotalMinutes()); });
}

}
