#include "support/Island.h"

#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/Clocks.h"
#include "engine/draw/pictures/Assets.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "rules/language/Gain.h"
#include "save/SaveLoad.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::Collection;

using Data::Installation;

Island::Island()
{
    Engine::Clocks::SetUtcSource([this] { return now; });
    Engine::Random::Shared().Seed(1);
    Installation::Init();
}

Island::~Island()
{
    Engine::Clocks::SetUtcSource(nullptr);
    Installation::Init();
}

static std::string CompileDocuments(std::string_view data, std::string_view map, std::string_view camp)
{
    Installation::OpenHeap();
    return std::string(GameDataSerializer().Write(*Installation::CreateCookBook(data, map, camp)));
}

std::string Island::Compile(std::string_view elements, int version, int revision, std::string_view map, std::string_view camp)
{
    std::string document =
        fmt::format("<content version='{}' revision='{}'>"
                    "<resource id='food'><amount max='100'/></resource><resource id='wood'><amount max='100'/></resource>"
                    "{}</content>",
                    version, revision, elements);
    return CompileDocuments(document, map, camp);
}

std::string Island::Shipped()
{
    return Engine::Assets::Text("content/CookBookData");
}

void Island::Start(const std::string& content, const std::string& save, bool isUpgrade)
{
    Installation::SetCookBook(nullptr);
    Installation::SetGameData(nullptr);
    Installation::OpenHeap();
    Installation::SetCookBook(GameDataSerializer().Read<Data::CookBook>(content));
    Data::GameData* game = save.empty() ? Installation::CreateGameData() : GameDataSerializer().Read<Data::GameData>(save);
    Installation::AfterDeserialize(game, isUpgrade);
    Installation::SetGameData(game);
}

std::string Island::Save()
{
    return Installation::SaveLoad().GameDataToByteArray(Collection::GameData()).value();
}

void Island::Play(std::string_view effects)
{
    Logic::Gain::Parse(Logic::Gain::WrapInGain(effects), nullptr);
}

static std::string Words(const Data::Amount* amount)
{
    if (!amount) return " -";
    return amount->Unlimited ? " unlimited" : fmt::format(" {}/{}", amount->RawCurrent, amount->Max);
}

static std::string Words(const Data::Base* object)
{
    if (!object->Lock) return "";
    return Logic::LockExtension::IsSealed(object) ? " sealed" : object->Lock->State ? " locked" : " open";
}

std::string Island::Describe(std::string_view id)
{
    const Data::Base* object = Collection::GetObject(id);
    if (!object) return "gone";
    std::string words = object->Id.Value() + Words(object);
    if (auto* item = As<Data::Item>(object)) words += Words(item->Amount);
    if (auto* place = As<Data::Location>(object))
    {
        words += Words(place->Amount);
        for (const Data::ItemAmount* line : place->Cost) words += " " + (line->Item ? line->Item->Id.Value() : "?") + Words(line);
        if (place->Assignment) words += fmt::format(" {} at work", place->Assignment->People.Count());
    }
    if (auto* person = As<Data::Person>(object))
    {
        if (person->Assignment) words += " at " + (person->Assignment->Location ? person->Assignment->Location->Id.Or("?") : "nowhere");
        words += Words(person->Energy);
        for (const Data::Skill* skill : person->Skills) words += Words(skill);
    }
    return words;
}

std::string Island::DescribeAll()
{
    std::string lines;
    for (const auto& [id, object] : Collection::GameData()->Objects) lines += Describe(id) + "\n";
    return lines;
}

}
