#pragma once

#include <string>
#include <vector>

namespace ThornwakeIsland::Tools
{

// A file that people write, as it stands.
struct Document
{
    std::string File;
    std::string Text;
};

// Those of assets/content/ that have one of these names, subject by subject in the order of subjects.txt. Not every subject has
// all of them.
std::vector<Document> ReadSubjects(const std::string& content, const std::vector<std::string>& names);

}
