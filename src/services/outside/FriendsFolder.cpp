#include "services/outside/FriendsFolder.h"

#include "content/reading/Json.h"
#include "engine/core/Utf8.h"
#include "engine/device/Files.h"
#include "rules/places/ExploreHelper.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Json;

static constexpr std::string_view Ending = ".friend";
static constexpr size_t LargestFile = 10'000, MostFiles = 50;

// Programs that bring folders from device to device leave copies beside a file: ID-laptop.friend. They are longer than an id of App::NewId.
bool FriendsFolder::IsId(std::string_view id)
{
    constexpr size_t Longest = 36;
    return id.size() <= Longest && !Logic::ExploreHelper::GenerateId(1, id).empty();
}

static std::string IdOf(const FileInfo& file)
{
    return file.Name.substr(0, file.Name.size() - Ending.size());
}

static bool IsPlayers(const FileInfo& file)
{
    return file.Name.ends_with(Ending) && FriendsFolder::IsId(IdOf(file)) && !file.IsLink && size_t(file.Size) <= LargestFile;
}

// Characters that are invisible, or change the direction of the text after them.
static bool IsControl(char32_t letter)
{
    for (auto [first, last] : {std::pair(0x0, 0x1f), {0x7f, 0x9f}, {0x200b, 0x200f}, {0x2028, 0x202e}, {0x2060, 0x206f}, {0xfeff, 0xfeff}})
        if (letter >= char32_t(first) && letter <= char32_t(last)) return true;
    return false;
}

static std::string Readable(std::string_view name)
{
    constexpr int Longest = 24;
    std::string letters;
    int count = 0;
    for (size_t at = 0, from = 0; at < name.size() && count < Longest; from = at)
    {
        std::optional<char32_t> letter = NextLetter(name, at);
        if (!letter || IsControl(*letter) || (letters.empty() && *letter == ' ')) continue;
        letters += name.substr(from, at - from);
        ++count;
    }
    return letters;
}

std::string FriendsFolder::FileOf(const std::string& id) const
{
    return folder + "/" + id + std::string(Ending);
}

FriendsFolder::Players FriendsFolder::Kept() const
{
    std::string bytes;
    Files::Read(kept, bytes);
    Players players;
    for (const Json& entry : Json::Read(bytes).Items())
    {
        players.push_back({.Id = entry.Name(), .Name = "", .Face = "", .Places = {}});
        entry.Into(players.back());
    }
    return players;
}

Result<FriendsFolder::Players> FriendsFolder::Read() const
{
    std::vector<FileInfo> files;
    FileError error = Files::Steps().List(folder, files);
    std::erase_if(files, [](const FileInfo& file) { return !IsPlayers(file); });
    const Players before = Kept();
    if (error && before.empty()) return Result<Players>::Failed(error.Words());
    if (files.empty() && before.empty()) return Result<Players>::Failed("nobody is there");
    if (files.empty()) return before; // that is how a folder looks whose drive is gone

    std::ranges::sort(files, std::greater(), &FileInfo::Written);
    if (files.size() > MostFiles) files.resize(MostFiles);
    Players players;
    Json now;
    for (const FileInfo& file : files)
    {
        Player player{.Id = IdOf(file), .Name = "", .Face = "", .Places = {}};
        std::string bytes;
        bool isWhole = !Files::Read(folder + "/" + file.Name, bytes) && bytes.size() <= LargestFile; // it may have grown since
        bool isRead = isWhole && Json::Read(bytes).Into(player);
        auto last = std::ranges::find(before, player.Id, &Player::Id);
        if (!isRead && last == before.end()) continue;
        if (!isRead) player = *last; // half of it has arrived
        player.Name = Readable(player.Name);
        now.Set(player.Id, Json::Of(player));
        players.push_back(std::move(player));
    }
    Files::WriteWhole(kept, now.Write());
    return players;
}

Result<Done> FriendsFolder::Write(const Player& player) const
{
    std::vector<FileInfo> files;
    FileError error = Files::Steps().List(folder, files);
    const Players before = Kept();
    const bool hadOthers = std::ranges::any_of(before, [&](const Player& other) { return other.Id != player.Id; });
    if (!error && hadOthers && std::ranges::none_of(files, IsPlayers)) return Result<Done>::Failed("everybody is gone, as if a drive was");
    if (!error) error = Files::WriteWhole(FileOf(player.Id), Json::Of(player).Write());
    return error ? Result<Done>::Failed(error.Words()) : Done();
}

Result<Done> FriendsFolder::Remove(const std::string& id) const
{
    if (FileError error = Files::Steps().Remove(FileOf(id))) return Result<Done>::Failed(error.Words());
    Forget();
    return Done();
}

void FriendsFolder::Forget() const
{
    Files::Delete(kept);
}

}
