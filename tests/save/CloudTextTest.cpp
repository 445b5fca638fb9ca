#include "save/Hex.h"
#include "save/SaveLoad.h"

#include <gtest/gtest.h>

using ThornwakeIsland::SaveLoad;

TEST(CloudText, GivesBackWhatWasPacked)
{
    for (const std::string& bytes : {std::string(), std::string("a"), std::string(1000, '\0'), FromHex("00 00 00 00 FF FF FF FF 01")})
        EXPECT_EQ(SaveLoad::Decode(SaveLoad::Encode(bytes)), bytes);
    std::string text = SaveLoad::Encode(std::string(100'000, 'a'));
    EXPECT_EQ(text.find_first_not_of("!\"#$%&'()*+,-./0123456789:;<=>?@ABCDEFGHIJKLMNOPQRSTUVWXYZ[\\]^_`abcdefghijklmnopqrstuz"),
              text.npos);
}

TEST(CloudText, SaysWhyItRefusesAText)
{
    struct Refusal
    {
        std::string Text;
        const char* Fault;
    };
    std::string good = SaveLoad::Encode("a game of some length, that is a game of some length");
    for (const Refusal& row : {
             Refusal{good.substr(0, 10) + "\n" + good.substr(10), "Invalid character '\n' in Ascii85 block."},
             Refusal{"!!z!!", "Invalid character 'z' in Ascii85 block."},
             Refusal{"uuuuu", "The current group of characters decodes to a value greater than UInt32.MaxValue."},
             Refusal{"!!!!!!", "The final Ascii85 block must contain more than one character."},
             Refusal{good.substr(0, good.size() - 10), "The text is damaged or cut off."},
             Refusal{"", "The text is damaged or cut off."},
             Refusal{SaveLoad::Encode(std::string(65 << 20, 'a')), "The text holds more than a save can have."},
         })
    {
        try
        {
            SaveLoad::Decode(row.Text);
            ADD_FAILURE() << row.Fault;
        }
        catch (const std::exception& fault)
        {
            EXPECT_STREQ(fault.what(), row.Fault);
        }
    }
}
