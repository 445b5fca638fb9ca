#pragma once

#include "services/outside/Answer.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// A folder that friends share, with a small file for each, ID.friend, which only its owner writes:
//
//     {"name":"Otto","face":"person_maud","places":["explore_beach","explore_ridge"]}
//
// Anybody may put anything there, and the drive may be slow or gone. So this is for errands, and what was read last is kept on
// this device.
class FriendsFolder
{
public:
    struct Player
    {
        std::string Id;
        std::string Name; // at most 24 letters; it may still look like marks
        std::string Face; // of a castaway
        std::vector<std::string> Places;

        template<class Io> void Fields(Io& field)
        {
            field("name", Name);
            field("face", Face);
            field("places", Places);
        }
    };
    using Players = std::vector<Player>;

    // It has to exist: a folder that we made would look like the drive that isn't there.
    FriendsFolder(std::string folder, std::string kept) : folder(std::move(folder)), kept(std::move(kept)) {}

    static bool IsId(std::string_view id);

    // Everybody, also the player. Of a folder or a file that can't be read, what was read last; fails when that is nothing.
    Result<Players> Read() const;

    Result<Done> Write(const Player& player) const;

    // Forgets the others, too. Fails while there is no such file: the drive may be gone.
    Result<Done> Remove(const std::string& id) const;

private:
    std::string FileOf(const std::string& id) const;
    Players Kept() const;

    std::string folder, kept;
};

}
