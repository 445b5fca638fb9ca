#pragma once

#include "content/reading/Json.h"
#include "content/store/Collection.h"

#include <string>

// What a timed event keeps in the game: a record as JSON, in the game's store of small texts.
namespace ThornwakeIsland::Logic::EventState
{

// False when nothing is stored, or what is can't be read; the record then stays as it was.
template<class T> bool Read(const char* key, T& state)
{
    auto text = Data::Collection::TryGetString(key);
    return text && Data::Json::Read(text->View()).Into(state);
}

// Only what reads back is stored.
template<class T> void Write(const char* key, const T& state)
{
    std::string text = Data::Json::Of(state).Write();
    if (Data::Json::Read(text).IsObject()) Data::Collection::TrySetString(key, text);
}

}
