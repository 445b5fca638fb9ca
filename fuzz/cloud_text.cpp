#include "content/records/game/GameData.h"
#include "save/SaveLoad.h"

using namespace ThornwakeIsland;

// Whatever the cloud answers is unpacked and read, or refused. Whatever is packed comes back.
extern "C" int LLVMFuzzerTestOneInput(const char* data, size_t size)
{
    std::string_view text(data, size);
    if (SaveLoad::Decode(SaveLoad::Encode(text)) != text) __builtin_trap();
    try
    {
        std::string bytes = SaveLoad::Decode(text);
        Engine::RecordScope scope;
        GameDataSerializer::Read<Data::GameData>(bytes);
    }
    catch (const std::exception&)
    {
    }
    return 0;
}
