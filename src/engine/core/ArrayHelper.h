#pragma once

#include "engine/core/Log.h"

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

// Lists that grow and shrink by one.
namespace Engine::ArrayHelper
{

// Answers what was added, as it lies in the list from now on.
template<class T> T& AddArrayElement(std::vector<T>& array, std::type_identity_t<T> elToAdd = {})
{
    return array.emplace_back(std::move(elToAdd));
}

// An index that the list doesn't have is logged, and changes nothing.
template<class T> void DeleteArrayElement(std::vector<T>& array, int index)
{
    if (index < 0 || size_t(index) >= array.size()) return Log::Warn("invalid index in DeleteArrayElement: " + std::to_string(index));
    array.erase(array.begin() + index);
}

}
