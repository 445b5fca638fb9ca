/*
 * Runs one table of texts through both readers of Numbers, which answer with a number or with
 * nothing.
 */
#include "content/reading/Numbers.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland::Data;

struct NumberCase
{
    const char* Text;
    std::optional<float> Float;
    std::optional<int> Int;
};

TEST(Numbers, AreReadAsPeopleWriteThem)
{
    constexpr auto None = std::nullopt;
    for (const NumberCase& c : {
             // A minus may stand before or after the digits or be written as brackets, but just
             // one of these at a time. Commas between digits are skipped wherever they stand, so
             // "1,234,5" is 12345.
             NumberCase{"12", 12.f, 12},
             NumberCase{" +20 ", 20.f, 20},
             NumberCase{"5-", -5.f, -5},
             NumberCase{"- 5", -5.f, -5},
             NumberCase{"(5)", -5.f, -5},
             NumberCase{"-(5)", None, None},
             NumberCase{"1,234,5", 12345.f, 12345},
             NumberCase{"0,5", 5.f, 5}, // a comma is no decimal point
             NumberCase{"0.5", 0.5f, None},
             NumberCase{".5", 0.5f, None},
             NumberCase{"3.0", 3.f, 3},
             NumberCase{"2e3", 2000.f, 2000},
             NumberCase{"2E+3", 2000.f, 2000},
             NumberCase{"\u00a43", 3.f, 3},
             NumberCase{"3000000000", 3e9f, None},
             NumberCase{"-2147483648", -2147483648.f, -2147483647 - 1},
             NumberCase{"1e60", None, None},
             NumberCase{"", None, None},
             NumberCase{"  ", None, None},
             NumberCase{"+", None, None},
             NumberCase{"--5", None, None},
             NumberCase{"1.2,3", None, None},
             NumberCase{",5", None, None},
             NumberCase{"1 000", None, None},
             NumberCase{"0x10", None, None},
             NumberCase{"inf", None, None},
             NumberCase{"nan", None, None},
             NumberCase{"percentMax", None, None},
         })
    {
        EXPECT_EQ(Numbers::ReadFloat(c.Text), c.Float) << c.Text;
        // The value must be whole and fit an int: "3.0" gives 3, while 3000000000 is a float and
        // no int.
        EXPECT_EQ(Numbers::ReadInt(c.Text), c.Int) << c.Text;
    }
    // Far too many digits give nothing, like any number out of range.
    EXPECT_EQ(Numbers::ReadInt(std::string(100000, '1')), None);
}
