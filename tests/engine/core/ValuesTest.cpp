/*
 * Holds Text, Table and Record to what code built on them relies on: absent is not empty, a table
 * keeps its order of insertion, and records die with their scope. A counter raised by constructors
 * and lowered by destructors shows whether each record was destroyed.
 */
#include "engine/core/values/List.h"
#include "engine/core/values/Record.h"
#include "engine/core/values/Table.h"
#include "engine/core/values/Text.h"

#include <gtest/gtest.h>
#include <string>

using namespace Engine;

TEST(Text, TellsAbsentFromEmpty)
{
    EXPECT_TRUE(Text().IsAbsent());
    EXPECT_FALSE(Text("").IsAbsent());
    EXPECT_NE(Text(), Text(""));
    EXPECT_EQ(Text().Or("none"), "none");
    EXPECT_EQ(Text("").Or("none"), "");
}

TEST(Text, CanBeToldFromOthersByItsNumber)
{
    Text rule = "<check/>", copy = rule;
    EXPECT_EQ(copy.Number(), rule.Number());
    // Equality goes by content, the number by origin: a copy shares it, the same words made anew
    // get another.
    copy = "<check/>";
    EXPECT_EQ(copy, rule);
    EXPECT_NE(copy.Number(), rule.Number());
    Text taken = std::move(copy);
    EXPECT_TRUE(copy.IsAbsent() && !taken.IsAbsent());
}

TEST(Table, KeepsTheOrderOfInsertionThroughGrowthAndRemoval)
{
    Table<Text, int> table;
    EXPECT_TRUE(table.IsAbsent());
    for (int i = 0; i < 100; ++i) EXPECT_TRUE(table.Add("key" + std::to_string(i), i));
    EXPECT_FALSE(table.Add("key7", -1));
    for (int i = 0; i < 100; i += 3) EXPECT_TRUE(table.Remove("key" + std::to_string(i)));
    EXPECT_FALSE(table.Remove("key0"));
    // A key that was removed comes back at the end and not in its old place, so the values still
    // rise.
    table.Set("key0", 1000);

    int last = -1;
    for (auto& [key, value] : table)
    {
        EXPECT_GT(value, last) << key;
        last = value;
        EXPECT_EQ(table.Find(key), &value);
    }
    EXPECT_EQ(last, 1000);
    // 34 of the 100 keys went (0, 3, up to 99), and key0 returned: 66 + 1.
    EXPECT_EQ(table.Count(), 67);
}

namespace
{
int alive = 0;

struct Animal : Record
{
    // The pair spans the 2 and 3 of Bird and Fish, which derive from this type.
    static constexpr RecordClass Class{1, 3};
    Animal() { ++alive; }
    ~Animal() { --alive; }
    Text Name = "a name that is too long to be kept inside the string itself";
};
struct Bird : Animal
{
    static constexpr RecordClass Class{2, 2};
    // The heap has to take a second record while the first is unfinished.
    Animal* Friend = New<Animal>(); // made while the bird itself is being made
};
struct Fish : Animal
{
    static constexpr RecordClass Class{3, 3};
};
}

TEST(Record, KnowsItsClassAndGoesWithItsHeap)
{
    {
        RecordScope scope;
        Animal* bird = New<Bird>();
        EXPECT_TRUE(Is<Animal>(bird) && Is<Bird>(bird) && !Is<Fish>(bird) && !IsExactly<Animal>(bird));
        EXPECT_TRUE(IsExactly<Animal>(As<Bird>(bird)->Friend));
        EXPECT_EQ(As<Fish>(bird), nullptr);
        for (int i = 0; i < 5000; ++i) New<Fish>();
        // The bird, its friend and 5000 fish.
        EXPECT_EQ(alive, 5002);
        EXPECT_EQ(scope.Heap().Count(), 5002u);
    }
    EXPECT_EQ(alive, 0);
}
