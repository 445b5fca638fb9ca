#pragma once

#include "content/records/game/CookBook.h"
#include "content/records/game/GameData.h"

#include <gtest/gtest.h>

#include <string>
#include <string_view>

namespace ThornwakeIsland
{

// A game on content that a test writes itself. Content and games go the way of the real ones: compiled, written, read back
// and installed. The clock stands still unless it is moved.
class Island : public testing::Test
{
protected:
    Island();
    ~Island() override;

    // Compiles content elements into what ships. Resources food and wood are always there.
    // The running game ends: save it before.
    static std::string Compile(std::string_view elements, int version = 40, int revision = 1, std::string_view map = {},
                               std::string_view camp = {});

    // The island that ships, as the build compiled it.
    static std::string Shipped();

    // Starts the program with that content: a new game, or one that was saved. That is carried over when the content is newer,
    // or when it is asked for.
    void Start(const std::string& content, const std::string& save = {}, bool isUpgrade = false);

    // The game as it would be saved now.
    static std::string Save();

    // What the player does, in the words of the rules: "<unlock><one id='hut'/></unlock>".
    static void Play(std::string_view effects);

    // What the player has, in a line: "hut open 5/20 paid", "adam at beach energy 60/100 explore 4/10".
    static std::string Describe(std::string_view id);

    static std::string DescribeAll(); // a line each

    void Wait(TimeSpan span) { now = now + span; }

private:
    DateTime now{638'000'000'000'000'000};
};

}
