#pragma once

#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"

// What a feature remembers in the game: a record as JSON, among the small values of the collection.
namespace ThornwakeIsland::Data::KeptRecord
{

// False when nothing is stored, or what is can't be read; the record then stays as it was, and the log says what was lost.
template<class T> bool Read(std::string_view key, T& record)
{
    std::optional<Text> text = Collection::TryGetString(key);
    if (!text || text->IsEmpty()) return false;
    const bool isRead = Json::Read(text->View()).Into(record);
    if (!isRead) Engine::Log::ErrorOnce("what the game keeps as " + std::string(key) + " can't be read, and begins anew");
    return isRead;
}

template<class T> void Write(std::string_view key, const T& record)
{
    Collection::TrySetString(key, Json::Of(record).Write());
}

}
