#pragma once

#include <exception>
#include <string>

namespace ThornwakeIsland::Format
{

// Why records could not be written or read, with the place: "person_adam: Skill[2] is missing (field 8 of Person)".
class FormatError : public std::exception
{
public:
    explicit FormatError(std::string words) : words(std::move(words)) {}

    // Puts an object's id before the words. The innermost object that has one comes first; later calls change nothing.
    void NameAfter(const std::string& id)
    {
        if (isNamed || id.empty()) return;
        words = id + ": " + words;
        isNamed = true;
    }

    const char* what() const noexcept override { return words.c_str(); }

private:
    std::string words;
    bool isNamed = false;
};

}
