#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"

#include <stdexcept>

using namespace ThornwakeIsland::Data;

// Whatever a document says, it becomes content or is refused, and then the content before is still there.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size)
{
    static Engine::MemoryDisk disk;
    Engine::Files::SetDisk(&disk);
    Collection::Init();
    const CookBook* before = Collection::CookBook();
    try
    {
        Collection::CreateCookBook({bytes, size}, {bytes, size}, {bytes, size});
    }
    catch (const std::exception&)
    {
        if (Collection::CookBook() != before || Collection::IsCreatingCookbok) __builtin_trap();
    }
    return 0;
}
