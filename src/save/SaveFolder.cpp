#include "save/SaveFolder.h"

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "save/SaveLoadUtil.h"

#include <fmt/format.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>

namespace ThornwakeIsland
{

using Engine::FileError;
using Engine::Files;

// The folder itself, however it is written.
static std::string Plain(const std::string& folder)
{
    std::error_code failure;
    std::filesystem::path plain = std::filesystem::weakly_canonical(std::filesystem::path(folder) / "", failure);
    return failure ? folder : plain.string();
}

FileError SaveFolder::Find(std::vector<std::string>& paths)
{
    paths.clear();
    if (Config.Prefix.empty()) return {};
    struct Save
    {
        std::string Path;
        int Index;
        Engine::DateTime Written;
    };
    std::vector<Save> saves;
    std::vector<std::string> roots = {Config.DefaultPath()};
    if (Plain(Config.DefaultPath()) != Plain(Config.PersistantPath())) roots.push_back(Config.PersistantPath());
    for (const std::string& root : roots)
    {
        std::string folder = SaveLoadUtil::GetPath({root, Config.Prefix, Config.Folder});
        std::vector<Engine::FileInfo> files;
        if (FileError error = Files::Steps().List(folder, files); error && !error.IsMissing())
        {
            Engine::Log::Error(fmt::format("Nobody can look for saves in {}: {}", folder, error.Words()));
            return error;
        }
        for (const Engine::FileInfo& file : files)
            if (file.Name.ends_with(".pb"))
                saves.push_back(
                    {SaveLoadUtil::GetPath({folder, file.Name}), SaveLoadUtil::GetIndexFromPath("/" + file.Name), file.Written});
    }

    std::ranges::stable_sort(saves,
                             [](const Save& a, const Save& b) { return a.Index != b.Index ? a.Index > b.Index : a.Written > b.Written; });
    if (!saves.empty()) Increment = std::max(Increment, saves.front().Index);

    for (Save& save : saves) paths.push_back(std::move(save.Path));
    if (std::string checkpoint = Config.LastGoodSavePath(); Files::Exists(checkpoint)) paths.push_back(checkpoint);
    return {};
}

std::string SaveFolder::Numbered() const
{
    return SaveLoadUtil::GetPath({Config.DefaultPath(), Config.Prefix, Config.Folder});
}

std::string SaveFolder::GetSaveGamePath(const std::string& name) const
{
    return SaveLoadUtil::IsPlainName(name) ? SaveLoadUtil::GetPath({Numbered(), name}) : "";
}

void SaveFolder::SaveLastGoodKnown()
{
    std::string checkpoint = Config.LastGoodSavePath();
    if (Config.LastGoodLoadPath.empty() || Config.LastGoodLoadPath == checkpoint || !Files::Exists(Config.LastGoodLoadPath)) return;
    std::string bytes;
    FileError error = Files::Read(Config.LastGoodLoadPath, bytes);
    if (!error) error = Files::WriteWhole(checkpoint, bytes);
    if (error)
        Engine::Log::Warn(fmt::format("The checkpoint stays as it was, until the next save: {}", error.Words()));
    else
        Config.LastGoodLoadPath.clear();
}

FileError SaveFolder::Write(const std::string& temporary, std::string_view bytes)
{
    Engine::Disk& disk = Files::Steps();
    if (FileError error = disk.MakeFolder(Numbered())) return error;
    if (FileError error = disk.Write(temporary, bytes)) return error;
    return disk.Sync(temporary);
}

FileError SaveFolder::Publish(const std::string& temporary, const std::string& name, std::string& path)
{
    if (!name.empty())
    {
        path = GetSaveGamePath(name);
        return path.empty() ? FileError(EINVAL) : Files::Replace(temporary, path);
    }
    std::vector<std::string> others;
    if (Increment < 0)
        if (FileError error = Find(others)) return error; // it might get a lower number than an older game
    int number = Increment;
    do {
        if (number >= SaveLoadUtil::MaxIndex) return FileError(EOVERFLOW);
        path = GetSaveGamePath(fmt::format("sg_{}.pb", ++number));
    } while (Files::Exists(path));
    FileError error = Files::Replace(temporary, path);
    if (!error) Increment = number;
    return error;
}

void SaveFolder::SetAsideDamaged()
{
    auto setAside = [](const std::string& path)
    {
        std::string aside = path + ".damaged";
        for (int other = 2; Files::Exists(aside); ++other) aside = fmt::format("{}.damaged{}", path, other);
        FileError error = Files::Replace(path, aside);
        if (error) Engine::Log::Warn(fmt::format("{} is damaged and can't be set aside: {}", path, error.Words()));
        return !error;
    };
    std::erase_if(damaged, setAside);
}

void SaveFolder::Rotate(const std::string& newest)
{
    if (!Config.UseAutoDelete) return;
    std::vector<std::string> saves;
    Find(saves);
    std::erase(saves, Config.LastGoodSavePath());
    std::erase_if(saves, [&](const std::string& path) { return std::ranges::count(damaged, path) > 0; });
    for (int count = int(saves.size()); count > Config.KeepMax && !saves.empty(); saves.pop_back())
    {
        if (saves.back() == newest) continue;
        if (FileError error = Files::Delete(saves.back())) Engine::Log::Warn(fmt::format("{} stays: {}", saves.back(), error.Words()));
        --count;
    }
}

void SaveFolder::DeleteAll()
{
    if (Config.Prefix.empty()) return;
    ForgetNotes();
    Config.LastGoodLoadPath.clear();
    std::vector<std::string> folders = {Numbered(), Files::FolderOf(Config.LastGoodSavePath()),
                                        SaveLoadUtil::GetPath({Config.PersistantPath(), Config.Prefix, Config.Folder})};
    for (const std::string& folder : folders)
    {
        bool isChanged = false;
        for (const Engine::FileInfo& file : Files::List(folder))
        {
            if (file.Name.find(".pb") == file.Name.npos && file.Name != "random.tmp") continue;
            isChanged = true;
            if (FileError error = Files::Delete(SaveLoadUtil::GetPath({folder, file.Name})))
                Engine::Log::Error(fmt::format("{} stays: {}", file.Name, error.Words()));
        }
        if (isChanged) Files::Steps().SyncFolder(folder); // or a power cut brings the old game back
    }
}

bool SaveFolder::Claim() const
{
    return Files::Claim(SaveLoadUtil::GetPath({Config.DefaultPath(), Config.Prefix, "running"}));
}

}
