#include "save/LanguagePack.h"

#include "save/GameDataSerializer.h"

#include <cerrno>
#include <liblzf/lzf.h>
#include <stdexcept>

namespace ThornwakeIsland::LanguagePack
{

namespace
{

// The block doesn't say how long its content is. Far more than the longest table needs.
constexpr size_t MostBytes = 16 * 1024 * 1024;

std::string Unpack(std::string_view packed)
{
    for (size_t room = 256 * 1024; room <= MostBytes; room *= 2)
    {
        std::string bytes(room, '\0');
        errno = 0;
        size_t size = lzf_decompress(packed.data(), unsigned(packed.size()), bytes.data(), unsigned(room));
        bytes.resize(size);
        if (size > 0) return bytes;
        if (errno != E2BIG) break;
    }
    throw std::runtime_error("this is no packed language table");
}

}

Data::LocalizationData Read(std::string_view bytes)
{
    std::string unpacked = Unpack(bytes);
    Engine::RecordScope scope; // the table outlives every game, so only its values leave
    Data::LocalizationData* table = GameDataSerializer().Read<Data::LocalizationData>(unpacked);
    if (!table || table->Entries.IsEmpty()) throw std::runtime_error("the language table holds no texts");
    return std::move(*table);
}

std::string Write(const Data::LocalizationData& table)
{
    GameDataSerializer serializer;
    std::string_view bytes = serializer.Write(table);
    std::string packed(bytes.size() + bytes.size() / 16 + 64, '\0'); // bytes that can't be packed need a little more room
    packed.resize(lzf_compress(bytes.data(), unsigned(bytes.size()), packed.data(), unsigned(packed.size())));
    return packed;
}

}
