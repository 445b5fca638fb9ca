#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"
#include "rules/installation/Installation.h"

#include <stdexcept>

using namespace ThornwakeIsland::Data;

// Whatever a document says, it becomes content or is refused, and then the content before is still there.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size)
{
    static Engine::MemoryDisk disk;
    Engine::Files::SetDisk(&disk);
    Installation::Init();
    const CookBook* before = Collection::CookBook();
    try
    {
        Installation::CreateCookBook({bytes, size}, {bytes, size}, {bytes, size});
    }
    catch (const std::exception&)
    {
        if (Collection::CookBook() != before || Installation::IsCreatingCookbok()) __builtin_trap();
    }
    return 0;
}
