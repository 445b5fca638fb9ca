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
// Anybody may put anything there, and the drive may be slow or gone. So call it by Worker::RunErrand.
// What was read last is kept on this device.
class FriendsFolder
{
public:
    struct Player
    {
        std::string Id;
        std::string Name; // at most 24 letters; it may still look like markup (see Marks::Escape)
        std::string Face; // the id of a castaway
        std::vector<std::string> Places;

        template<class Io> void Fields(Io& field)
        {
            field("name", Name);
            field("face", Face);
            field("places", Places);
        }
    };
    using Players = std::vector<Player>;

    // The folder has to exist already: if it were made here, a drive that is missing would look like a folder without friends.
    FriendsFolder(std::string folder, std::string kept) : folder(std::move(folder)), kept(std::move(kept)) {}

    static bool IsId(std::string_view id);

    // Everybody in the folder, also the player. Where the folder or a file can't be read, answers what
    // was read last; fails if there is nothing.
    Result<Players> Read() const;

    // Fails in an empty folder where others were before: the player's file would make it look as if these had left.
    Result<Done> Write(const Player& player) const;

    // Deletes a player's file, and what is kept of the others on this device. Fails when there is no such file: the drive may be gone.
    Result<Done> Remove(const std::string& id) const;

    void Forget() const; // what is kept of the others, also when the drive is gone

private:
    std::string FileOf(const std::string& id) const;
    Players Kept() const;

    std::string folder, kept;
};

}
