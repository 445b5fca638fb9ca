#include "tools/content/WholeFile.h"

#include "engine/device/Files.h"

#include <filesystem>
#include <stdexcept>

namespace ThornwakeIsland::Tools
{

static void Check(const std::string& path, const Engine::FileError& error)
{
    if (error) throw std::runtime_error(path + ": " + error.Words());
}

std::string ReadFile(const std::string& path)
{
    std::string bytes;
    Check(path, Engine::Files::Read(path, bytes));
    if (bytes.starts_with("\xef\xbb\xbf")) bytes.erase(0, 3);
    return bytes;
}

void WriteFile(const std::string& path, std::string_view bytes)
{
    Check(path, Engine::Files::WriteWhole(std::filesystem::absolute(path), bytes));
}

}
