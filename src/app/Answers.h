#pragma once

#include <map>
#include <sstream>
#include <string>
#include <string_view>

namespace ThornwakeIsland
{

// What is answered at which page of a story, counted from 1, as scripts and tests write it:
// "story_larder_badger=1 story_larder_badger_fight=2".
struct Answers : std::map<std::string, int>
{
    void Add(std::string_view text)
    {
        std::istringstream words{std::string(text)};
        for (std::string word; words >> word;)
        {
            size_t equals = word.find('=');
            (*this)[word.substr(0, equals)] = std::stoi(word.substr(equals + 1));
        }
    }
};

}
