#include "ui/views/Heap.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;

namespace
{

struct Parcel
{
    int Weight;
    int HeapIndex = 0;
    int CompareTo(const Parcel* other) const { return Weight - other->Weight; }
};

}

TEST(Heap, GivesTheHeaviestParcelOutFirstAlsoAfterOneHasChanged)
{
    Parcel parcels[] = {{3}, {9}, {1}, {7}, {7}, {2}};
    Heap<Parcel> heap(6);
    for (Parcel& parcel : parcels) heap.Add(&parcel);
    parcels[2].Weight = 8;
    heap.UpdateItem(&parcels[2]);
    parcels[1].Weight = 4;
    heap.UpdateItem(&parcels[1]);

    std::vector<int> order;
    while (heap.Count() > 0) order.push_back(heap.RemoveFirst()->Weight);
    EXPECT_EQ(order, (std::vector<int>{8, 7, 7, 4, 3, 2}));
    EXPECT_FALSE(heap.Contains(&parcels[0]));
}
