#include "save/SaveLoad.h"
#include "support/LateGame.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

using namespace ThornwakeIsland;

// What a program that isn't ours makes of the bytes.
static std::string Ask(const std::string& program, std::string_view bytes)
{
    std::string input = testing::TempDir() + "opinion.bytes";
    std::ofstream(input, std::ios::binary).write(bytes.data(), std::streamsize(bytes.size()));
    FILE* pipe = popen((program + " <'" + input + "'").c_str(), "r");
    std::string answer;
    for (int letter = std::fgetc(pipe); letter != EOF; letter = std::fgetc(pipe)) answer += char(letter);
    EXPECT_EQ(pclose(pipe), 0) << program;
    std::remove(input.c_str());
    return answer;
}

TEST(SecondOpinion, ProtocReadsASave)
{
    Engine::RecordScope scope;
    std::string fields = Ask("protoc --decode_raw", *SaveLoad().GameDataToByteArray(MakeLateGame()));
    EXPECT_NE(fields.find("\n10 {\n  1: \"resource_0_near_the_camp\"\n  2 {\n"), fields.npos) << fields.substr(0, 2000);
    EXPECT_NE(fields.find("\n100: \"7f1e8a52-0000-4000-8000-3b7a4f6f1d20\"\n"), fields.npos);
}

TEST(SecondOpinion, PythonReadsACloudText)
{
    Engine::RecordScope scope;
    std::string save = *SaveLoad().GameDataToByteArray(MakeLateGame());
    std::string read =
        "python3 -c 'import base64, sys, zlib; sys.stdout.buffer.write(zlib.decompress(base64.a85decode(sys.stdin.read())))'";
    EXPECT_TRUE(Ask(read, SaveLoad::Encode(save)) == save);
    std::string write =
        "python3 -c 'import base64, sys, zlib; print(end=base64.a85encode(zlib.compress(sys.stdin.buffer.read())).decode())'";
    EXPECT_TRUE(SaveLoad::Decode(Ask(write, save)) == save);
}
