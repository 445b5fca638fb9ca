#include "save/GameDataSerializer.h"

#include "save/format/RecordReader.h"
#include "save/records/LocationFields.h"
#include "save/records/ObjectFields.h"
#include "save/records/RootFields.h"
#include "save/records/ValueFields.h"

#include <array>

namespace ThornwakeIsland
{

using namespace Format;

namespace
{

struct Type
{
    void (*Write)(RecordWriter& out, const void* value);
    void* (*Read)(RecordReader& in, void* value);
};

template<class T> void WriteValue(RecordWriter& out, const void* value)
{
    const T& root = *static_cast<const T*>(value);
    FieldWriter field(out, "value", Given::Nothing);
    if constexpr (std::derived_from<T, Engine::Record>)
    {
        out.NumberRoot(root);
        WriteRecord(out, root);
    }
    else if constexpr (std::is_enum_v<T>)
        field.Always(1, root);
    else if constexpr (requires { root.Key; })
        field.Entry(root);
    else
        Stored<T>::Fields(field, const_cast<T&>(root));
}

template<class T> void* ReadValue(RecordReader& in, void* value)
{
    auto* root = static_cast<T*>(value);
    auto scope = in.Whole();
    if constexpr (std::derived_from<T, Engine::Record>)
        ReadRecord(in, scope, root, 0);
    else
        while (uint32_t tag = in.Next(scope))
        {
            FieldReader field(in, tag);
            if constexpr (std::is_enum_v<T>)
                field(1, *root);
            else if constexpr (requires { root->Key; })
                field.Entry(*root);
            else
                Stored<T>::Fields(field, *root);
            if (!field.HasRead()) in.Skip(tag);
        }
    return root;
}

template<class... T> constexpr std::array<Type, sizeof...(T)> TypesFrom(Types<T...>)
{
    return {Type{&WriteValue<T>, &ReadValue<T>}...};
}

constexpr std::array KnownTypesByKey = TypesFrom(KnownTypes());

bool IsKnown(int key)
{
    return key >= 0 && key < int(KnownTypesByKey.size());
}

}

void GameDataSerializer::Serialize(int key, const void* value, RecordWriter& writer)
{
    if (IsKnown(key)) KnownTypesByKey[size_t(key)].Write(writer, value);
}

void* GameDataSerializer::Deserialize(int key, void* value, std::string_view bytes)
{
    if (!IsKnown(key)) return nullptr;
    RecordReader reader(bytes);
    return KnownTypesByKey[size_t(key)].Read(reader, value);
}

}
