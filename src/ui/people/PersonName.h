#pragma once

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

// Writes a person's name, and in small letters below it what they do.
void WriteName(Engine::Label& label, const Data::Person& person);

}
