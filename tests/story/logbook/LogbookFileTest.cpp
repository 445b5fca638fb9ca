#include "story/logbook/LogbookFile.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"
#include "engine/device/Worker.h"
#include "save/format/FormatError.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

// Bytes in hexadecimal, and letters between quotes.
static std::string Bytes(std::string_view text)
{
    std::string bytes;
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] == '"')
            for (++i; text[i] != '"'; ++i) bytes += text[i];
        else if (text[i] > ' ')
            bytes += char(std::stoi(std::string(text.substr(i++, 2)), nullptr, 16));
    return bytes;
}

// What stands before the entries: {list} is the class of the list.
static std::string Before(std::string_view items)
{
    std::string text = R"(00 01000000 FFFFFFFF 01000000 00000000
        0C 02000000 46 "ThornwakeIsland, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null"
        05 01000000 1F "ThornwakeIsland.LogbookSaveData" 01000000 04 "data" 04 {list} 02000000 02000000 09 03000000
        05 03000000 {list} 03000000 06 "_items" 05 "_size" 08 "_version"
           04 00 00 1D "ThornwakeIsland.LogbookData[]" 02000000 08 08 02000000 09 04000000 )";
    std::string_view list = R"(88 01 "System.Collections.Generic.List`1[[ThornwakeIsland.LogbookData, ThornwakeIsland, )"
                            R"(Version=0.0.0.0, Culture=neutral, PublicKeyToken=null]]")";
    for (size_t at; (at = text.find("{list}")) != text.npos;) text.replace(at, 6, list);
    return text + std::string(items);
}

static const std::string Rain = Before(R"(01000000 00000000
    07 04000000 00 01000000 01000000 04 1B "ThornwakeIsland.LogbookData" 02000000
       09 05000000
    05 05000000 1B "ThornwakeIsland.LogbookData" 09000000
       03 "uid" 07 "imageId" 08 "personId" 0B "animationId" 04 "text" 08 "isPlayer" 0A "isSubBlock" 0B "isSeparator" 0A "locationId"
       02 02 01 02 01 00 00 00 01  01 01 01  02000000
       0A 0A 06 06000000 0B "person_adam" 0A 06 07000000 05 "Rain." 00 00 00 06 08000000 0D "explore_beach"
    0B)");

// As others may write it: more room than entries, texts and classes named again, libraries in between, an older entry without
// "isSubBlock", under the name that the program had then.
static const std::string Older = Before(R"(02000000 07000000
    07 04000000 00 01000000 2C010000 04 14 "Old.Game.LogbookData" 02000000
       09 05000000 0C 09000000 08 "Old.Game" 09 06000000 0D 10 0E 1A010000
    04 05000000 14 "Old.Game.LogbookData" 03000000 04 "text" 08 "isPlayer" 0A "locationId"  01 00 01  01
       06 07000000 05 "Rain." 01 06 08000000 0D "explore_beach"
    01 06000000 05000000 09 07000000 00 0A
    0B)");

class Logbook : public Island
{
protected:
    Logbook()
    {
        Start(Shipped());
        Engine::Files::SetDisk(&disk);
        Engine::Files::SetRoot("/data");
    }
    ~Logbook() override
    {
        Engine::Files::SetDisk(nullptr);
        Engine::Files::SetRoot("");
    }

    static std::string Describe(const LogbookHistory& history)
    {
        std::string lines;
        for (const LogbookData& data : history)
        {
            lines += data.isSeparator ? "bar" : data.text.IsAbsent() ? "nothing" : "\"" + data.text.Value() + "\"";
            if (!data.personId.IsAbsent()) lines += " by " + data.personId.Value();
            if (data.location) lines += " at " + data.location->Id.Value();
            lines += data.isPlayer ? " (player)\n" : "\n";
        }
        return lines;
    }

    Engine::MemoryDisk disk;
};

TEST_F(Logbook, IsWrittenByteByByte)
{
    LogbookHistory history(1);
    history[0].personId = "person_adam";
    history[0].text = "Rain.";
    history[0].location = Data::Collection::GetObject<Data::Location>("explore_beach");
    std::string expected = Bytes(Rain);
    EXPECT_EQ(expected.size(), 756);
    EXPECT_EQ(LogbookFile::Write(history), expected);
    EXPECT_EQ(Describe(LogbookFile::Read(expected)), "\"Rain.\" by person_adam at explore_beach\n");
}

TEST_F(Logbook, ReadsWhatEarlierBuildsWrote)
{
    EXPECT_EQ(Describe(LogbookFile::Read(Bytes(Older))), "\"Rain.\" at explore_beach (player)\n\"Rain.\"\n");
}

TEST_F(Logbook, ComesBackWithItsNewestEntries)
{
    LogbookHistory history;
    for (int i = 0; i < 40; ++i) history.emplace_back().text = std::to_string(i);
    history[38].text = "";
    history[39].text = nullptr;
    history[39].isPlayer = true;
    LogbookFile::Save(history);

    LogbookHistory loaded = LogbookFile::Load();
    ASSERT_EQ(loaded.size(), 30);
    EXPECT_EQ(loaded[0].text, "10");
    EXPECT_EQ(Describe({loaded[28], loaded[29]}), "\"\"\nnothing (player)\n") << "a picture has an empty text, an open question has none";
}

TEST_F(Logbook, IsLostAloneWhenItIsDamaged)
{
    Engine::Files::WriteWhole("/data/Logbook.save", Bytes(Rain).substr(0, 700));
    EXPECT_TRUE(LogbookFile::Load().empty());
    EXPECT_FALSE(Engine::Files::Exists("/data/Logbook.save"));
    EXPECT_TRUE(LogbookFile::Load().empty());
}

TEST_F(Logbook, IsKeptWhenItCannotBeReadForAWhile)
{
    class : public Engine::MemoryDisk
    {
        Engine::FileError Read(const std::string&, std::string&) override { return Engine::FileError(EACCES); }
    } locked;
    Engine::Files::SetDisk(&locked);
    Engine::Files::WriteWhole("/data/Logbook.save", Bytes(Rain));
    EXPECT_TRUE(LogbookFile::Load().empty());
    LogbookFile::Save({});
    EXPECT_TRUE(Engine::Files::Exists("/data/Logbook.save.damaged"));
    Engine::Worker::Finish();
    Engine::Files::SetDisk(&disk);
}

// Each prefix is refused; with a changed byte it is read or refused.
TEST_F(Logbook, SurvivesAnyDamage)
{
    for (const std::string& whole : {Bytes(Rain), Bytes(Older)})
    {
        for (size_t size = 0; size < whole.size(); ++size)
            EXPECT_THROW(LogbookFile::Read(std::string(whole, 0, size)), Format::FormatError) << size;
        for (size_t i = 0; i < whole.size(); ++i)
            for (int change : {1, 0x80, 0xFF})
            {
                std::string damaged = whole;
                damaged[i] = char(damaged[i] ^ change);
                try
                {
                    LogbookFile::Read(damaged);
                }
                catch (const Format::FormatError&)
                {
                }
            }
    }
}

}
