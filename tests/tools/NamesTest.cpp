#include <array>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

namespace fs = std::filesystem;

namespace
{

// A project with one card, one knock, one castaway and one text, and the last line of one of its files.
std::string NamesFoundWith(const std::string& file, const std::string& line)
{
    fs::path folder = fs::path(testing::TempDir()) / "names";
    fs::remove_all(folder);
    auto write = [&](const std::string& name, const std::string& text)
    {
        fs::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text << (name == file ? line : "") << '\n';
    };
    write("assets/pictures/all.pic", "picture card 4 4\npicture icons_star 4 4\npicture ada 4 4\n");
    write("assets/sounds/all.score", "sound knock\n");
    write("assets/content/first/data.xml", "<person id=\"person_ada\"><iconInfo><icon id=\"ada\"/></iconInfo></person>\n");
    write("assets/content/first/texts.en.tsv", "1\t<sprite name=icons_star> for {person_ada}\n");
    write("assets/later.txt", "snow  winter\n");
    write("src/Room.cpp", "void Show(Node& parent, const char* picture, float size = 1);\n"
                          "void Begin() { Show(room, \"card\"); Sound::Play(\"knock\"); Sound::Play(\"snow\"); }\n");

    std::FILE* program = popen(("/usr/bin/python3 tools/names.py '" + folder.string() + "' 2>&1 >/dev/null").c_str(), "r");
    std::string said;
    for (std::array<char, 256> part; std::fgets(part.data(), part.size(), program);) said += part.data();
    EXPECT_EQ(pclose(program) == 0, said.empty()) << said;
    return said;
}

}

struct WrongName
{
    const char* File;
    const char* Line;
    const char* Message;
};

TEST(Names, WhatNobodyHasMadeIsFoundWithItsPlace)
{
    for (const WrongName& c : {
             WrongName{"src/Room.cpp", "", ""},
             WrongName{"src/Room.cpp", "Node& node = Show(hall, \"crad\", 2);", "src/Room.cpp:3: there is no picture crad\n"},
             WrongName{"src/Room.cpp", "Sound::Play(isOurs ? \"knock\" : \"knack\");", "src/Room.cpp:3: there is no sound knack\n"},
             WrongName{"src/Room.cpp", "Sound::Play(\"card\");", "src/Room.cpp:3: there is no sound card\n"},
             WrongName{"src/Room.cpp", "auto row = [&](const char* icon) {}; row(\"crad\"); // row(\"drac\")",
                       "src/Room.cpp:3: there is no picture crad\n"},
             WrongName{"src/Room.cpp",
                       "void Play(std::initializer_list<const char*> pictures); void Go() { Play({\"icons_star\", \"icons_tsar\"}); }",
                       "src/Room.cpp:3: there is no picture icons_tsar\n"},
             WrongName{"src/Room.cpp", "Preferences::Set(\"icons_seen\", 1);", ""}, // only begins like one
             WrongName{"src/Room.cpp", "Write(\"<b><sprite name=\\\"gem\\\"></b>\");", "src/Room.cpp:3: there is no picture gem\n"},
             WrongName{"assets/content/first/texts.en.tsv", "2\tHe wants {0} of {wood}",
                       "assets/content/first/texts.en.tsv:2: there is no picture wood\n"},
             WrongName{"assets/content/first/data.xml", "<person id=\"person_bo\"><lookInfo><hat id=\"bo_hat\"/></lookInfo></person>",
                       "assets/content/first/data.xml:2: there is no picture bo_hat\n"},
             WrongName{"assets/content/first/data.xml", "<popup id=\"help\" sound=\"knack\"><image>crad</image></popup>",
                       "assets/content/first/data.xml:2: there is no picture crad\n"
                       "assets/content/first/data.xml:2: there is no sound knack\n"},
             WrongName{"assets/sounds/all.score", "sound snow",
                       "assets/later.txt: snow is there now, or nobody names it any more: take it off\n"},
         })
        EXPECT_EQ(NamesFoundWith(c.File, c.Line), c.Message) << c.Line;
}
