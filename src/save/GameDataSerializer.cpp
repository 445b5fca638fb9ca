#include "save/GameDataSerializer.h"

#include "content/language/Localization.h"
#include "save/LanguagePack.h"
#include "save/TypeKeys.h"
#include "save/format/RecordReader.h"
#include "save/format/RecordWriter.h"
#include "save/records/LocationFields.h"
#include "save/records/ObjectFields.h"
#include "save/records/RootFields.h"
#include "save/records/ValueFields.h"

#include <algorithm>
#include <array>

namespace ThornwakeIsland
{

// Tells Localization, which lies below this room, how to read a table of texts: it is stored like a game.
static const bool canReadTexts = [] { return Localization::ReadPack = &LanguagePack::Read, true; }();

using namespace Format;

namespace
{

template<class T> constexpr bool IsRecord = std::derived_from<T, Engine::Record>;

template<class T> void WriteValue(RecordWriter& out, const void* value)
{
    if constexpr (IsRecord<T>)
    {
        const T& root = *static_cast<const T*>(static_cast<const Engine::Record*>(value));
        out.NumberRoot(root);
        WriteRecord(out, root);
    }
    else
    {
        const T& root = *static_cast<const T*>(value);
        FieldWriter field(out, "value", Given::Nothing);
        if constexpr (std::is_enum_v<T>)
            field.Always(1, root);
        else if constexpr (requires { root.Key; })
            field.Entry(root);
        else
            Stored<T>::Fields(field, const_cast<T&>(root));
    }
}

template<class T> void* ReadValue(RecordReader& in, void* value)
{
    auto scope = in.Whole();
    if constexpr (IsRecord<T>)
    {
        T* root = static_cast<T*>(static_cast<Engine::Record*>(value));
        ReadClass<T>(in, scope, root, 0);
        return static_cast<Engine::Record*>(root);
    }
    else
    {
        T& root = *static_cast<T*>(value);
        FieldReader::ReadAll(in, scope,
                             [&](FieldReader& field)
                             {
                                 if constexpr (std::is_enum_v<T>)
                                     field(1, root);
                                 else if constexpr (requires { root.Key; })
                                     field.Entry(root);
                                 else
                                     Stored<T>::Fields(field, root);
                             });
        return value;
    }
}

struct Type
{
    void (*Write)(RecordWriter& out, const void* value);
    void* (*Read)(RecordReader& in, void* value);
};

template<class... T> constexpr std::array<Type, sizeof...(T)> TypesByKey(Types<T...>)
{
    return {Type{&WriteValue<T>, &ReadValue<T>}...};
}
constexpr std::array AllTypes = TypesByKey(KnownTypes());

template<class... T> constexpr auto KeysByClass(Types<T...>)
{
    std::array<int, Data::ClassLines.size()> keys;
    keys.fill(-1);
    auto add = [&]<class R>(std::type_identity<R>)
    {
        if constexpr (IsRecord<R>) keys[R::Class.First] = KeyOf<R>;
    };
    (add(std::type_identity<T>()), ...);
    return keys;
}
constexpr std::array AllKeys = KeysByClass(KnownTypes());
static_assert(std::ranges::count(AllKeys, -1) == 1, "a class of records is missing in TypeKeys.h"); // number 0 is no class

bool IsKey(int key)
{
    return key >= 0 && key < int(AllTypes.size());
}

}

GameDataSerializer::GameDataSerializer() : writer(std::make_unique<RecordWriter>()) {}
GameDataSerializer::~GameDataSerializer() = default;

int GameDataSerializer::GetKeyImpl(Engine::RecordClass type)
{
    return type.First < AllKeys.size() ? AllKeys[type.First] : -1;
}

std::string_view GameDataSerializer::WriteRoot(Engine::RecordClass type, const Engine::Record& root)
{
    writer->Start();
    Serialize(GetKeyImpl(type), &root, *writer);
    return writer->Finish();
}

std::string_view GameDataSerializer::WriteSave(const Data::GameData& game)
{
    writer->Start();
    for (const auto& [id, object] : game.Objects)
        if (object && object->Generated.IsEmpty()) writer->LeaveOut(*object, Given::Object);
    for (const auto& [id, story] : game.Stories)
        if (story && story->Generated.IsEmpty()) writer->LeaveOut(*story, Given::Story);
    Serialize(KeyOf<Data::GameData>, &game, *writer);
    return writer->Finish();
}

void GameDataSerializer::Serialize(int key, const void* value, RecordWriter& writer)
{
    if (IsKey(key)) AllTypes[size_t(key)].Write(writer, value);
}

void* GameDataSerializer::Deserialize(int key, void* value, std::string_view bytes)
{
    if (!IsKey(key)) return nullptr;
    RecordReader reader(bytes);
    return AllTypes[size_t(key)].Read(reader, value);
}

const Data::CookBookVersion* GameDataSerializer::ReadVersion(std::string_view save)
{
    constexpr uint32_t Version = 3; // of Stored<GameData>; it stands before all that may be unknown
    RecordReader in(save);
    auto scope = in.Whole();
    uint32_t tag = in.Next(scope);
    for (; tag && tag >> 3 != Version; tag = in.Next(scope)) in.Skip(tag);
    Data::CookBookVersion* version = nullptr;
    if (tag) FieldReader(in, tag)(Version, version);
    return version;
}

Engine::Record* GameDataSerializer::ReadRoot(Engine::RecordClass type, std::string_view bytes)
{
    auto* root = static_cast<Engine::Record*>(Deserialize(GetKeyImpl(type), nullptr, bytes));
    return root && root->ClassNumber() >= type.First && root->ClassNumber() <= type.Last ? root : nullptr;
}

}
