#include "tools/content/Content.h"

#include <algorithm>
#include <filesystem>
#include <sstream>

namespace ThornwakeIsland::Tools
{

namespace
{

std::set<std::string> DrawnPictures(const std::string& folder)
{
    std::set<std::string> names;
    if (!std::filesystem::is_directory(folder)) return names;
    for (const std::filesystem::path& file : std::filesystem::directory_iterator(folder))
    {
        std::istringstream lines(file.extension() == ".pic" ? ReadFile(file) : "");
        for (std::string line, word, name; std::getline(lines, line);)
            if (std::istringstream words(line); words >> word >> name && word == "picture") names.insert(name);
    }
    return names;
}

}

void ListMissingPictures(const Content& content, const std::string& folder, Findings& findings)
{
    std::set<std::string> named, missing;
    for (const pugi::xpath_node& picture : content.Data.Xml.select_nodes("//iconInfo/*/@id|//lookInfo/*/@id"))
        named.insert(picture.attribute().value());
    for (const pugi::xpath_node& picture : content.Stories.Xml.select_nodes("//iconInfo/*/@id|//image[not(@type='person')]/@id"))
        if (!content.Objects.contains(picture.attribute().value())) named.insert(picture.attribute().value());
    std::ranges::set_difference(named, DrawnPictures(folder), std::inserter(missing, missing.end()));
    if (missing.empty()) return;

    std::string list;
    for (const std::string& name : missing) list += " " + name;
    findings.Warn(folder, std::to_string(missing.size()) + " pictures are still to be drawn:" + list);
}

}
