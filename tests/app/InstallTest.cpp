#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <grp.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{

// The game as `cmake --install` lays it out, in a folder that was moved since and that nobody may write.
class Installed : public testing::Test
{
protected:
    Installed()
    {
        std::string name = "/tmp/thornwake-installed-XXXXXX"; // whoever plays must get there: the build may lie in somebody's home
        folder = mkdtemp(name.data());
        fs::path build = fs::read_symlink("/proc/self/exe").parent_path();
        Run("cmake --install '" + build.string() + "' --prefix '" + (folder / First).string() + "' >/dev/null");
        fs::rename(folder / First, folder / "game");
        fs::create_directory(folder / "player");
        Run("chmod 755 " + folder.string() + " && chmod 777 " + (folder / "player").string());
        fs::copy_file("tests/played/offers.play", folder / "offers.play");
    }

    ~Installed() override
    {
        Run("chmod -R u+w " + folder.string());
        fs::remove_all(folder);
    }

    static constexpr const char* First = "100% games"; // where it was installed

    static void Run(const std::string& command) { EXPECT_EQ(std::system(command.c_str()), 0) << command; }

    // What the program says, and how it ends, when it plays a script.
    std::pair<int, std::string> Play()
    {
        Run("chmod -R a+rX,a-w " + (folder / "game").string());
        std::string said = folder / "player/said";
        pid_t player = fork();
        if (player == 0)
        {
            constexpr unsigned Nobody = 65534;
            if (geteuid() == 0 && (setgroups(0, nullptr) || setgid(Nobody) || setuid(Nobody))) _exit(9); // root may write anywhere
            for (const char* variable : {"HOME", "TMPDIR", "XDG_DATA_HOME", "XDG_CACHE_HOME"})
                setenv(variable, (folder / "player").c_str(), 1);
            fs::current_path(folder);
            if (!std::freopen(said.c_str(), "w", stderr)) _exit(9);
            execl("game/bin/thornwake-island", "thornwake-island", "--script", "offers.play", nullptr);
            _exit(9);
        }
        int status = 0;
        waitpid(player, &status, 0);
        std::ifstream file(said);
        return {WEXITSTATUS(status), std::string(std::istreambuf_iterator<char>(file), {})};
    }

    fs::path folder;
};

}

TEST_F(Installed, PlaysWhereverItIsCarried)
{
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder / "game"))
        EXPECT_FALSE(file.is_symlink() && fs::read_symlink(file).is_absolute()) << file.path() << " leads back to where it was built";
    auto [status, said] = Play();
    EXPECT_EQ(status, 0) << said;
}

TEST_F(Installed, OutlivesAnUpgradeOfDebian)
{
    std::string program = folder / "game/lib/thornwake-island/thornwake";
    for (std::string library : {"libfmt", "libprotobuf"}) // the next Debian may have another one
        Run("ldd '" + program + "' | grep -q '" + library + ".* => " + folder.string() + "/'");
}

TEST_F(Installed, StandsInTheMenu)
{
    std::ifstream entry(folder / "game/share/applications/thornwake-island.desktop");
    std::string text{std::istreambuf_iterator<char>(entry), {}};
    EXPECT_THAT(text, testing::HasSubstr("Exec=\"" + folder.string() + "/100%% games/bin/thornwake-island\"\n"));
}

TEST_F(Installed, SaysWhatGotLostOnTheWay)
{
    fs::remove(folder / "game/lib/thornwake-island/assets/content/calendar.json");
    auto [status, said] = Play();
    EXPECT_EQ(status, 1);
    EXPECT_THAT(said, testing::HasSubstr("assets/content/calendar.json is missing"));
}
