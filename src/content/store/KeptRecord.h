#pragma once

#include "content/reading/Json.h"
#include "content/store/Collection.h"

// What a feature remembers in the game: a record as JSON, among the small values of the collection.
namespace ThornwakeIsland::Data::KeptRecord
{

// False when nothing is stored, or what is can't be read; the record then stays as it was.
template<class T> bool Read(std::string_view key, T& record)
{
    std::optional<Text> text = Collection::TryGetString(key);
    return text && Json::Read(text->View()).Into(record);
}

template<class T> void Write(std::string_view key, const T& record)
{
    Collection::TrySetString(key, Json::Of(record).Write());
}

}
