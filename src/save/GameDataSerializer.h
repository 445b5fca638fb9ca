#pragma once

#include "engine/core/values/Record.h"

#include <memory>
#include <string_view>

namespace ThornwakeIsland
{

namespace Data
{
class CookBookVersion;
class GameData;
}
namespace Format
{
class RecordWriter;
}

// Writes and reads everything the game stores: a game, the compiled content, versions and language tables, each as one
// message with nothing around it. It keeps its memory between calls, so every thread uses one of its own.
// What can't be written or read throws a FormatError that says where.
class GameDataSerializer
{
public:
    GameDataSerializer();
    ~GameDataSerializer();

    // The bytes of a record with all that hangs from it. They stay until the next call.
    template<class T> std::string_view Write(const T& root) { return WriteRoot(T::Class, root); }

    // The bytes of a game that is being played. They leave out what the content says of its objects: loading puts that back.
    std::string_view WriteSave(const Data::GameData& game);

    // A new record on the current heap; null when the bytes hold another kind of it.
    template<class T> static T* Read(std::string_view bytes) { return static_cast<T*>(ReadRoot(T::Class, bytes)); }

    // Which content a saved game was played with, also when only newer programs can read the rest. Null when it can't be told.
    static const Data::CookBookVersion* ReadVersion(std::string_view save);

    // A new record like this one, with all that hangs from it. What isn't stored has the values of a new record.
    template<class T> T* Copy(const T& record) { return Read<T>(Write(record)); }

    // Each type that can be stored has a key, see TypeKeys.h. A derived record has its root's; -1 when there is none.
    static int GetKeyImpl(Engine::RecordClass type);

    // Writes a value of the type with this key, or nothing when there is no such type. Records are given as Engine::Record.
    static void Serialize(int key, const void* value, Format::RecordWriter& writer);

    // Reads into a value of the type with this key and answers it. A record may be null: then a new one is made.
    // Null when there is no such type.
    static void* Deserialize(int key, void* value, std::string_view bytes);

private:
    std::string_view WriteRoot(Engine::RecordClass type, const Engine::Record& root);
    static Engine::Record* ReadRoot(Engine::RecordClass type, std::string_view bytes);

    std::unique_ptr<Format::RecordWriter> writer;
};

}
