#include "engine/core/Heap.h"
#include "engine/core/ArrayHelper.h"
#include "engine/core/Event.h"

#include <gmock/gmock.h>
#include <string>

using namespace Engine;
using testing::ElementsAre;

namespace
{

struct Wave : IHeapItem<Wave>
{
    Wave(std::string name, int height) : Name(std::move(name)), Height(height) {}
    int CompareTo(const Wave& other) const override { return Height - other.Height; }

    std::string Name;
    int Height;
};

std::string Empty(Heap<Wave>& heap)
{
    std::string names;
    while (heap.Count() > 0) names += heap.RemoveFirst()->Name;
    return names;
}

}

TEST(Heap, GivesTheGreatestFirst)
{
    Wave a("a", 3), b("b", 1), c("c", 4), d("d", 1), e("e", 5), f("f", 9), g("g", 2);
    Heap<Wave> heap(7);
    for (Wave* wave : {&a, &b, &c, &d, &e, &f, &g}) heap.Add(wave);
    EXPECT_EQ(f.HeapIndex, 0);

    b.Height = 8;
    heap.UpdateItem(&b);
    f.Height = 0;
    heap.UpdateItem(&f);
    EXPECT_EQ(Empty(heap), "becagdf");
}

TEST(Heap, LeavesEqualOnesWhereTheyAre)
{
    Wave a("a", 2), b("b", 2), c("c", 2);
    Heap<Wave> heap(3);
    for (Wave* wave : {&a, &b, &c}) heap.Add(wave);
    EXPECT_THAT((std::vector{a.HeapIndex, b.HeapIndex, c.HeapIndex}), ElementsAre(0, 1, 2));
}

TEST(Heap, KnowsWhatItHoldsAndHowMuchFits)
{
    Wave a("a", 1), b("b", 2);
    Heap<Wave> heap(1);
    EXPECT_THROW(heap.RemoveFirst(), std::out_of_range);
    heap.Add(&a);
    EXPECT_TRUE(heap.Contains(&a));
    EXPECT_FALSE(heap.Contains(&b));
    EXPECT_THROW(heap.Add(&b), std::out_of_range);
    EXPECT_EQ(heap.RemoveFirst(), &a);
    EXPECT_FALSE(heap.Contains(&a)) << "it was the last one";
}

TEST(ArrayHelper, GrowsAndShrinksByOne)
{
    Trackable listener;
    std::vector<std::string> lines, days;
    Log::Line.Add(&listener, [&](Log::Level, const std::string& line) { lines.push_back(line); });
    for (const char* day : {"Monday", "Tuesday", "Wednesday"}) EXPECT_EQ(ArrayHelper::AddArrayElement(days, day), day);
    ArrayHelper::AddArrayElement(days) = "Thursday";
    ArrayHelper::DeleteArrayElement(days, 1);
    ArrayHelper::DeleteArrayElement(days, -1);
    ArrayHelper::DeleteArrayElement(days, 3);
    EXPECT_THAT(days, ElementsAre("Monday", "Wednesday", "Thursday"));
    EXPECT_THAT(lines, ElementsAre("invalid index in DeleteArrayElement: -1", "invalid index in DeleteArrayElement: 3"));
}
