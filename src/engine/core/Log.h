#pragma once
#include <string>
#include <typeinfo>
#include <vector>
namespace Engine::Log
{
inline std::vector<std::string> Lines; // the trial looks at them
inline void Error(std::string line)
{
    Lines.push_back(std::move(line));
}
std::string NameOf(const std::type_info& type);
void CaughtIn(const std::string& where); // inside a catch block
}
