#pragma once

#include "save/TypeKeys.h"
#include "save/format/FormatError.h"
#include "save/format/RecordWriter.h"

#include <string_view>

namespace ThornwakeIsland
{

namespace Format
{
class RecordReader;
}

// Writes and reads everything the game stores: a game, the compiled content, versions and language tables, each as one
// message with nothing around it. It keeps its memory between calls, so every thread uses one of its own.
// What can't be written or read throws a FormatError that says where.
class GameDataSerializer
{
public:
    // The number of a type among those that can be stored, -1 for others. A derived record has the one of its family's root.
    template<class T> static constexpr int GetKeyImpl() { return Format::KeyOf<T>; }

    // The bytes of a value. They stay until the next call.
    template<class T> std::string_view Write(const T& value)
    {
        const Format::RootOf<T>& root = value;
        writer.Start();
        Serialize(GetKeyImpl<T>(), &root, writer);
        return writer.Finish();
    }

    // A new record on the current heap; null when the bytes hold another kind of it.
    template<class T> T* Read(std::string_view bytes) const
    {
        return As<T>(static_cast<Format::RootOf<T>*>(Deserialize(GetKeyImpl<T>(), nullptr, bytes)));
    }

    // A new record like this one, with all that hangs from it. It has what a stored one has: no more, and for what isn't stored
    // the values of a new one.
    template<class T> T* Copy(const T& record) { return Read<T>(Write(record)); }

    // Writes a value of the type with this key. Nothing for a key that no type has.
    static void Serialize(int key, const void* value, Format::RecordWriter& writer);

    // Reads into a value of the type with this key, and answers it. Records may be null: a new one is made then.
    // Null for a key that no type has.
    static void* Deserialize(int key, void* value, std::string_view bytes);

    // For who writes in a way of their own.
    Format::RecordWriter& Writer() { return writer; }

private:
    Format::RecordWriter writer;
};

}
