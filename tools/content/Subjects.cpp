#include "tools/content/Subjects.h"

#include "engine/device/Files.h"
#include "tools/content/WholeFile.h"

#include <filesystem>
#include <sstream>
#include <stdexcept>

namespace ThornwakeIsland::Tools
{

std::vector<Document> ReadSubjects(const std::string& content, const std::vector<std::string>& names)
{
    std::vector<Document> documents;
    std::istringstream subjects(ReadFile(content + "/subjects.txt"));
    for (std::string line, subject; std::getline(subjects, line);)
    {
        if (!(std::istringstream(line) >> subject) || subject[0] == '#') continue;
        for (const std::string& name : names)
            if (std::string file = content + "/" + subject + "/" + name; Engine::Files::Exists(file))
                documents.push_back({file, ReadFile(file)});
        if (!std::filesystem::is_directory(content + "/" + subject))
            throw std::runtime_error(content + "/subjects.txt: there is no folder " + subject);
    }
    return documents;
}

}
