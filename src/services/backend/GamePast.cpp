#include "services/backend/GamePast.h"

#include "content/records/game/GameData.h"
#include "content/records/game/Settings.h"
#include "content/store/Collection.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <fmt/format.h>
#include <sstream>

namespace ThornwakeIsland
{

using namespace Engine;
namespace Hourglass = Data::Hourglass;

static constexpr const char* Key = "past";

// "1798117200000 5f3a09c1 12 77e0b2d4 3": the time, and each sitting with its touches.
GamePast GamePast::Of(const Data::GameData& game)
{
    const Text* text = game.Settings ? game.Settings->Strings.Find(Key) : nullptr;
    std::istringstream words(text ? text->Value() : "");
    GamePast past;
    std::string time;
    if (words >> time) past.Touched = Hourglass::DateTimeFromString(time);
    for (Sitting sitting; words >> sitting.Id >> sitting.Touches;) past.Sittings.push_back(sitting);
    return past;
}

void GamePast::KeepInGame() const
{
    constexpr size_t Most = 50;
    std::string text = Hourglass::DateTimeToString(Touched);
    for (size_t i = Sittings.size() > Most ? Sittings.size() - Most : 0; i < Sittings.size(); ++i)
        text += fmt::format(" {} {}", Sittings[i].Id, Sittings[i].Touches);
    Data::Collection::TrySetString(Key, text);
}

int GamePast::TouchesBeyond(const GamePast& other) const
{
    int touches = 0;
    for (const Sitting& sitting : Sittings)
    {
        auto same = std::ranges::find(other.Sittings, sitting.Id, &Sitting::Id);
        touches += std::max(sitting.Touches - (same == other.Sittings.end() ? 0 : same->Touches), 0);
    }
    return touches;
}

bool GamePast::Contains(const GamePast& other) const
{
    if (other.Sittings.empty()) return false;
    const Sitting& last = other.Sittings.back();
    auto own = std::ranges::find(Sittings, last.Id, &Sitting::Id);
    return own != Sittings.end() && own->Touches >= last.Touches;
}

}
