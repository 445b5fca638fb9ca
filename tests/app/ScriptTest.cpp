#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{

struct Outcome
{
    int Status;
    std::string Said;
};

// Gives the real program a script.
Outcome Play(const std::string& script, const std::string& options = "")
{
    std::string own = testing::TempDir() + "thornwake-" + std::to_string(getpid()); // others may test at the same time
    std::string file = own + "-script.play";
    std::ofstream(file) << script;
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "thornwake";
    FILE* run = popen(("'" + program + "' --data '" + own + "-data' " + options + " --script '" + file + "' 2>&1").c_str(), "r");
    std::string said;
    char bytes[4096];
    while (size_t got = fread(bytes, 1, sizeof bytes, run)) said.append(bytes, got);
    int status = WEXITSTATUS(pclose(run));
    std::filesystem::remove(file);
    std::filesystem::remove_all(own + "-data");
    return {status, said};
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
             Mistake{"scene demo start run infs", "infs is no time: write 90s, 5m or 2h"},
             Mistake{"seed\nstart", "script.play:1: seed: a number is missing"},
             Mistake{"seed x", "script.play:1: seed x: x is no number"},
             Mistake{"data \"a", "a quote isn't closed"},
             Mistake{"scene demo start\nexpect text yard is 5", "script.play:2: expect text yard is 5: it is \"Wood: 0\""},
             Mistake{"scene demo start\nexpect stock gold >= 5", "script.play:2: expect stock gold >= 5: the game has no gold"},
             Mistake{"scene demo start\nwait 1s for shown dragon", "script.play:2: wait 1s for shown dragon: it isn't"},
             Mistake{"# first\ntap \"shop\"", "script.play:2: tap: the game hasn't started"},
         })
    {
        Outcome outcome = Play(c.Script);
        EXPECT_EQ(outcome.Status, 1) << c.Script;
        EXPECT_THAT(outcome.Said, testing::HasSubstr(c.Message));
    }
}

TEST(Script, TheExampleInTheDocumentationPlays)
{
    std::ifstream file("docs/scripts.md");
    std::string page{std::istreambuf_iterator<char>(file), {}}, example;
    if (size_t start = page.find("\nscreen "); start != page.npos) example = page.substr(start, page.find("```", start) - start);
    Outcome outcome = Play(example);
    EXPECT_THAT(example, testing::HasSubstr("start\n"));
    EXPECT_EQ(outcome.Status, 0) << outcome.Said;
}

// Shells put a slash behind a folder's name. That its drive is away is noticed all the same, and nothing is written into its place.
TEST(Program, KnowsASharedFolderAlsoWithASlash)
{
    const std::string own = testing::TempDir() + "thornwake-shares-" + std::to_string(getpid()), drive = own + "/drive";
    const std::string data = "data \"" + own + "/data\"\n";
    std::filesystem::create_directories(drive);
    Outcome first = Play(data + "start answers \"\" run 5m quit", "--cloud '" + drive + "'");
    EXPECT_FALSE(std::filesystem::is_empty(drive)) << first.Said;
    std::filesystem::remove_all(drive);
    std::filesystem::create_directory(drive);
    Outcome second = Play(data + "start answers \"\" run 5m quit", "--cloud '" + drive + "/'");
    EXPECT_TRUE(std::filesystem::is_empty(drive)) << second.Said;
    std::filesystem::remove_all(own);
}

// A player who closes the game, or a system that ends it.
TEST(Program, EndsInOrderWhenItIsTold)
{
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "thornwake";
    std::string folder = testing::TempDir() + "thornwake-ends-" + std::to_string(getpid());
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    pid_t child = fork();
    if (child == 0)
    {
        dup2(ends[1], 2);
        execl(program.c_str(), program.c_str(), "--data", folder.c_str(), nullptr);
        _exit(9);
    }
    close(ends[1]);
    std::string said;
    char bytes[1024];
    for (ssize_t got = 1; got > 0 && said.find("first picture") == said.npos; said.append(bytes, size_t(std::max<ssize_t>(got, 0))))
        got = read(ends[0], bytes, sizeof bytes);
    kill(child, SIGTERM);
    int status = -1;
    waitpid(child, &status, 0);
    close(ends[0]);
    EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 0) << said;
}
