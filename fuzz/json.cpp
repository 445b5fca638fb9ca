#include "content/reading/Json.h"

using ThornwakeIsland::Data::Json;

// Whatever a server sends can be asked for anything, and is the same document when it was written and read again.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size)
{
    Json document = Json::Read({bytes, size});
    document["a"]["b"].AsInt();
    std::string text = document.Write();
    if (Json::Read(text).Write() != text) __builtin_trap();
    document.Set("a", 1);
    if (document.IsObject() && document["a"].AsInt() != 1) __builtin_trap();
    return 0;
}
