/*
 * Checks that a write leaves either the whole old file or the whole new one, first on a disk in
 * memory that loses power or runs full, then on the real one with links, pipes and endless files.
 * A FileError is true when something failed, so expecting false means that the call worked. The
 * fixture swaps its disk in and takes it out again, which the tests on the real disk depend on.
 */
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"

#include <gtest/gtest.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

namespace Engine
{

class FilesTest : public testing::Test
{
protected:
    FilesTest() { Files::SetDisk(&disk); }
    // Runs before the member disk is destroyed, so Files never points to a dead one.
    ~FilesTest() override { Files::SetDisk(nullptr); }

    std::string Content(const std::string& path)
    {
        std::string bytes;
        // Tells a file that can't be read from one that is empty.
        return Files::Read(path, bytes) ? "(none)" : bytes;
    }

    MemoryDisk disk;
};

TEST(Folders, AreThoseOfThePlayerAlsoWithoutHome)
{
    const char *home = std::getenv("HOME"), *data = std::getenv("XDG_DATA_HOME");
    // Copied, because changing the environment may spoil the pointers that getenv returned.
    const std::string homeBefore = home ? home : "", dataBefore = data ? data : "";
    unsetenv("XDG_DATA_HOME");
    unsetenv("HOME");
    // Without HOME the folder comes from the system's list of users.
    EXPECT_EQ(Files::Data(), std::string(getpwuid(getuid())->pw_dir) + "/.local/share/thornwake-island");
    setenv("HOME", "/somewhere", 1);
    EXPECT_EQ(Files::Data(), "/somewhere/.local/share/thornwake-island");
    home ? setenv("HOME", homeBefore.c_str(), 1) : unsetenv("HOME");
    if (data) setenv("XDG_DATA_HOME", dataBefore.c_str(), 1);
}

TEST_F(FilesTest, APowerCutLeavesTheOldFileOrTheNewOne)
{
    for (auto loss : {MemoryDisk::Loss::Names, MemoryDisk::Loss::Bytes})
    {
        bool wasWritten = false;
        // Cuts the power after 0, 1, 2 steps and so on until the write gets through, so each step
        // of it fails once, however many there are.
        for (int steps = 0; !wasWritten; ++steps)
        {
            ASSERT_FALSE(Files::WriteWhole("/game/save", "the old one"));
            disk.CutPowerAfter(steps);
            wasWritten = !Files::WriteWhole("/game/save", "the new one");
            disk.PowerUp(loss);
            std::string found = Content("/game/save");
            if (wasWritten)
                EXPECT_EQ(found, "the new one");
            else
                EXPECT_TRUE(found == "the old one" || found == "the new one") << found << " after " << steps << " steps";
        }
    }
}

TEST_F(FilesTest, AFullDiskKeepsTheOldFileAndSaysSo)
{
    ASSERT_FALSE(Files::WriteWhole("/game/save", "12345"));
    // Room for the whole disk: the 5 bytes there and the 10 new ones make 15, more than 12.
    disk.Room = 12;
    FileError error = Files::WriteWhole("/game/save", "1234567890");
    EXPECT_EQ(error.Words(), "Disk full");
    EXPECT_EQ(Content("/game/save"), "12345");
    EXPECT_EQ(Files::List("/game").size(), 1u) << "no half file may take room";
}

TEST(RealFiles, ReadsWhatItWroteInANewFolder)
{
    std::string folder = testing::TempDir() + "thornwake-files/a/b", bytes(200'000, 'x');
    ASSERT_FALSE(Files::WriteWhole(folder + "/one", bytes));
    ASSERT_FALSE(Files::WriteWhole(folder + "/one", bytes + "y"));
    std::string read;
    EXPECT_FALSE(Files::Read(folder + "/one", read));
    EXPECT_EQ(read, bytes + "y");
    auto files = Files::List(folder);
    ASSERT_EQ(files.size(), 1u);
    EXPECT_EQ(files[0].Name, "one");
    EXPECT_EQ(files[0].Size, 200'001);
    EXPECT_FALSE(Files::Delete(folder + "/one"));
    // Deleting what is already gone counts as done.
    EXPECT_FALSE(Files::Delete(folder + "/one"));
    EXPECT_TRUE(Files::Read(folder + "/one", read).IsMissing());
    EXPECT_TRUE(Files::WriteWhole("/proc/nowhere/file", "x"));
}

// Whoever shares a folder may put links into it, and some drives can't flush one.
TEST(RealFiles, WritesInAForeignFolder)
{
    std::string folder = testing::TempDir() + "thornwake-shared", letter = testing::TempDir() + "thornwake-letter", bytes;
    ASSERT_FALSE(Files::WriteWhole(letter, "mine"));
    ASSERT_FALSE(Files::WriteWhole(folder + "/info", "old"));
    // An earlier run may have left one, and create_symlink throws if the name is taken.
    std::filesystem::remove(folder + "/info.temp");
    // The link sits where the new content is first written. Following it would overwrite the
    // letter.
    std::filesystem::create_symlink(letter, folder + "/info.temp");
    EXPECT_FALSE(Files::WriteWhole(folder + "/info", "new"));
    Files::Read(letter, bytes);
    EXPECT_EQ(bytes, "mine");
    Files::Read(folder + "/info", bytes);
    EXPECT_EQ(bytes, "new");

    EXPECT_FALSE(Disk::Real().SyncFolder("/proc")) << "which answers that it can't be flushed";
    EXPECT_TRUE(Disk::Real().SyncFolder("/nowhere"));
}

TEST(RealFiles, ListsWhatIsThereOrSaysWhyNot)
{
    std::string folder = testing::TempDir() + "thornwake-listed";
    std::filesystem::remove_all(folder);
    ASSERT_FALSE(Files::WriteWhole(folder + "/one", "1"));
    std::filesystem::create_symlink("nowhere", folder + "/broken");
    // Points to itself, so following it never ends. Links that lead to no file are left out and
    // don't fail the list.
    std::filesystem::create_symlink("round", folder + "/round");
    std::vector<FileInfo> files;
    EXPECT_FALSE(Disk::Real().List(folder, files));
    ASSERT_EQ(files.size(), 1u);
    EXPECT_EQ(files[0].Name, "one");
    EXPECT_TRUE(Disk::Real().List(folder + "/two", files).IsMissing());
    // The entry of the first listing must not survive the failed second one.
    EXPECT_TRUE(files.empty());
}

TEST(RealFiles, NeverWaitForAPipe)
{
    std::string path = testing::TempDir() + "thornwake-pipe", bytes;
    ASSERT_EQ(mkfifo(path.c_str(), 0600), 0);
    // Nobody writes to the pipe, so a plain open for reading would block here for ever.
    Files::Read(path, bytes);
    EXPECT_EQ(bytes, "");
    EXPECT_TRUE(Disk::Real().Sync(path));
    Files::Delete(path);
}

TEST(RealFiles, RefusesWhatWouldFillTheMemory)
{
    std::string path = testing::TempDir() + "thornwake-huge", bytes;
    ASSERT_FALSE(Files::WriteWhole(path, "x"));
    // 4 TB by its size alone, so the read has to refuse before it asks for memory.
    std::filesystem::resize_file(path, uint64_t(1) << 42); // takes no room on the disk
    EXPECT_EQ(Files::Read(path, bytes), FileError(EFBIG));
    // Here the size says nothing, so the limit must hold while reading too.
    EXPECT_EQ(Files::Read("/dev/zero", bytes), FileError(EFBIG)) << "has no size and no end";
    Files::Delete(path);
}

}
