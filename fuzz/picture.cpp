#include "engine/draw/pictures/Bitmap.h"

using Engine::Bitmap;

// The pictures of friends come from anywhere: each is a whole picture, or none.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    std::optional<Bitmap> picture = Bitmap::Read({data, size});
    if (picture && picture->Bytes.size() != size_t(picture->Width) * size_t(picture->Height) * 4) __builtin_trap();
    return 0;
}
