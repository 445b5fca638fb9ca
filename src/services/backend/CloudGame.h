#pragma once

#include "services/backend/GamePast.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

namespace Data
{
class CookBookVersion;
class GameData;
}

// What tells two games apart.
struct GameSummary
{
    std::string Id;
    int Progress = 0;     // how many sites of the island were ever open
    std::string Landmark; // the last of them that has a picture
    GamePast Past{};

    static GameSummary Of(const Data::GameData& game);
};

// A whole game on its way to the cloud or back. Packing and unpacking take too long for a frame, so call them by Worker::RunErrand. They
// answer nothing when the data holds no whole game.
struct CloudGame : GameSummary
{
    static std::optional<CloudGame> Pack(std::string bytes);

    // With the content of this program it also answers games that only newer programs can read.
    static std::optional<CloudGame> Unpack(std::string text, const Data::CookBookVersion* shipped = nullptr);

    std::string Bytes;     // as a save has it
    std::string Text;      // as the cloud has it
    std::string Mark;      // of the text
    bool IsTooNew = false; // it was played with newer content than this program has
};

}
