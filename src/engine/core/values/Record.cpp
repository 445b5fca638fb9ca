#include "engine/core/values/Record.h"

#include <algorithm>

namespace Engine
{

namespace
{
thread_local RecordHeap ownHeap;
thread_local RecordHeap* currentHeap = nullptr;
}

RecordHeap& RecordHeap::Current()
{
    return currentHeap ? *currentHeap : ownHeap;
}

RecordHeap* RecordHeap::SetCurrent(RecordHeap* heap)
{
    return std::exchange(currentHeap, heap);
}

RecordHeap::Head* RecordHeap::Reserve(size_t recordSize)
{
    constexpr size_t BlockSize = 64 * 1024 / sizeof(Head);
    size_t size = 1 + (recordSize + sizeof(Head) - 1) / sizeof(Head);
    if (blocks.empty() || blocks.back().Size - blocks.back().Used < size)
    {
        size_t room = std::max(BlockSize, size);
        blocks.push_back({std::make_unique<Head[]>(room), room, 0});
    }
    Block& block = blocks.back();
    Head* head = block.Heads.get() + block.Used;
    head->Size = size;
    block.Used += size;
    return head;
}

void RecordHeap::Clear()
{
    for (Block& block : blocks)
        for (size_t at = 0; at < block.Used; at += block.Heads[at].Size)
            if (Head& head = block.Heads[at]; head.Destroy) head.Destroy(&head + 1);
    blocks.clear();
    count = 0;
}

}
