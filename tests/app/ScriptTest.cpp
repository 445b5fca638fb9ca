#include <cstdio>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <sys/wait.h>

namespace
{

struct Outcome
{
    int Status;
    std::string Said;
};

// Gives the real program a script.
Outcome Play(const std::string& script)
{
    std::string file = testing::TempDir() + "script.play";
    std::ofstream(file) << script;
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "thornwake";
    FILE* run = popen((program + " --script " + file + " 2>&1").c_str(), "r");
    std::string said;
    char bytes[4096];
    while (size_t got = fread(bytes, 1, sizeof bytes, run)) said.append(bytes, got);
    return {WEXITSTATUS(pclose(run)), said};
}

}

struct Mistake
{
    const char* Script;
    const char* Message;
};

TEST(Script, SaysWhichLineFailsAndWhatWasThereInstead)
{
    for (const Mistake& c : {
             Mistake{"seed 7\njump \"high\"", "script.play:2: jump: there is no such word"},
             Mistake{"screen 720", "script.play:1: screen 720: 720 is no size: write 720x1280"},
             Mistake{"seed\nstart", "script.play:1: seed: a number is missing"},
             Mistake{"seed x", "script.play:1: seed x: x is no number"},
             Mistake{"data \"a", "a quote isn't closed"},
             Mistake{"# first\ntap \"shop\"", "script.play:2: tap: the game hasn't started"},
         })
    {
        Outcome outcome = Play(c.Script);
        EXPECT_EQ(outcome.Status, 1) << c.Script;
        EXPECT_THAT(outcome.Said, testing::HasSubstr(c.Message));
    }
}
