#include "engine/device/Preferences.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"

using namespace Engine;

// Whatever stands in the preferences file, the game begins and can save new ones.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size)
{
    static MemoryDisk disk;
    Files::SetDisk(&disk);
    Files::SetRoot("/data");
    Files::WriteWhole("/data/preferences.json", {bytes, size});
    Preferences::Reload();
    Preferences::GetInt("a");
    Preferences::GetFloat("a");
    Preferences::GetString("a");
    Preferences::Set("a", 1);
    if (!Preferences::Save()) __builtin_trap();
    Preferences::Reload();
    if (Preferences::GetInt("a") != 1) __builtin_trap();
    return 0;
}
