/*
 * Makes changed copies of the content and its version file and lends them to Assets under the
 * names of the real ones, until this object goes. Install reads both, alters the records in memory
 * and writes them out last, so a change has to be made before the two Lend calls at its end.
 */
#include "year/NextContent.h"

#include "content/records/Amount.h"
#include "content/records/game/CookBook.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "engine/core/Random.h"
#include "engine/draw/pictures/Assets.h"
#include "save/GameDataSerializer.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using Engine::Assets;

static constexpr const char *Content = "content/CookBookData", *Version = "content/CookBookVersion";

NextContent::~NextContent()
{
    for (const char* file : {Content, Version}) Assets::Lend(file, "");
}

void NextContent::Install(Engine::Random& chance)
{
    for (const char* file : {Content, Version}) Assets::Lend(file, "");
    Engine::RecordScope scope;
    GameDataSerializer serializer;
    auto* book = serializer.Read<Data::CookBook>(Assets::Text(Content));
    auto* version = serializer.Read<Data::CookBookVersion>(Assets::Text(Version));
    ++newerBy;
    // Both files are raised by the same number, so they stay in step.
    book->Version += newerBy;
    version->Version += newerBy;

    // Rounded up, so that a time above zero never becomes zero: 10 times 0.83 gives 9.
    for (const auto& [id, object] : book->Objects)
        if (auto* site = As<Data::Explore>(object); site && site->Discover && site->Discover->Amount && !site->Discover->Amount->Unlimited)
            site->Discover->Amount->Max = std::ceil(site->Discover->Amount->Max * chance.Range(0.8f, 1.2f));

    auto* cockles = As<Data::Forage>(book->Objects.Get("forage_cockles"));
    Data::Forage* spot = serializer.Copy(*cockles);
    spot->Id = fmt::format("forage_new_{}", newerBy);
    // The copied spot yields the very item of the original.
    spot->ItemAmount->Item = cockles->ItemAmount->Item;
    spot->Lock->State = false;
    spot->Lock->Count = 1;
    // Entered twice, as places are looked up by id and also by group, as AnyPlayer::Send does.
    book->Objects.Add(spot->Id, spot);
    book->Groups.Find("forage")->Add(spot);

    Assets::Lend(Content, std::string(serializer.Write(*book)));
    Assets::Lend(Version, std::string(serializer.Write(*version)));
}

}
