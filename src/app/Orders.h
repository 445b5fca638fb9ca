#pragma once

#include <map>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{

// Who is to work where, by the ids of people and places, as scripts and tests write it:
// "adam>explore_ridge robert>forage_cockles|labor_food_1". Whoever is free goes to the first of their places that takes them,
// and leaves a labour place as soon as an earlier one does. Orders hold until the person gets others.
struct Orders : std::map<std::string, std::vector<std::string>>
{
    void Add(std::string_view text)
    {
        std::istringstream words{std::string(text)};
        for (std::string word; words >> word;)
        {
            size_t arrow = word.find('>');
            std::vector<std::string>& places = (*this)["person_" + word.substr(0, arrow)];
            places.clear();
            std::istringstream list(word.substr(arrow + 1));
            for (std::string place; std::getline(list, place, '|');) places.push_back(place);
        }
    }
};

}
