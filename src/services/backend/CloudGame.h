#pragma once

#include "services/backend/GamePast.h"

#include <limits>
#include <optional>
#include <string>

namespace ThornwakeIsland
{

namespace Data
{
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
    // One that only newer programs can read is answered, too, when its content is newer than this: it is further, and no more is known.
    static std::optional<CloudGame> Unpack(std::string text, int content = std::numeric_limits<int>::max());

    // Whether it was played with newer content than this program has. For the main thread.
    bool IsTooNew() const;

    std::string Bytes; // as a save has it
    std::string Text;  // as the cloud has it
    std::string Mark;  // of the text
    int Version = 0, Revision = 0;
};

}
