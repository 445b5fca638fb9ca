#include "engine/draw/pictures/Sprites.h"

#include "engine/core/Log.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Texture.h"

#include <algorithm>
#include <charconv>
#include <memory>
#include <unordered_map>

namespace Engine
{

namespace
{

struct Album
{
    std::vector<std::unique_ptr<Sprite>> All;
    std::unordered_map<std::string_view, Sprite*> ByName;
    std::vector<std::pair<std::string, Sprite*>> Folders; // sorted

    Album();
    void Read(std::string_view line);

private:
    Texture* page = nullptr;
    float width = 1, height = 1;
};

// The next word of a line.
std::string_view Word(std::string_view& line)
{
    size_t start = std::min(line.find_first_not_of(' '), line.size()), end = std::min(line.find(' ', start), line.size());
    std::string_view word = line.substr(start, end - start);
    line.remove_prefix(end);
    return word;
}

float Number(std::string_view& line)
{
    float number = 0;
    std::string_view word = Word(line);
    std::from_chars(word.data(), word.data() + word.size(), number);
    return number;
}

Album::Album()
{
    std::string table = Assets::Text("pictures/sprites.txt");
    for (std::string_view rest = table; !rest.empty();)
    {
        size_t end = std::min(rest.find('\n'), rest.size());
        Read(rest.substr(0, end));
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    std::ranges::sort(Folders, {},
                      [](const auto& entry) { return std::pair<std::string_view, std::string_view>(entry.first, entry.second->Name); });
}

void Album::Read(std::string_view line)
{
    std::string_view name = Word(line);
    if (name.empty()) return;
    if (name == "page")
    {
        std::string file = "pictures/" + std::string(Word(line));
        page = Assets::Texture(file);
        Assets::Prepare(file); // so that no frame waits for it
        width = std::max(Number(line), 1.0f);
        height = std::max(Number(line), 1.0f);
        return;
    }
    size_t slash = name.rfind('/');
    auto sprite = std::make_unique<Sprite>();
    sprite->Name = name.substr(slash + 1);
    sprite->Page = page;
    float x = Number(line), y = Number(line);
    sprite->Size.X = Number(line);
    sprite->Size.Y = Number(line);
    sprite->Uv = {x / width, 1 - (y + sprite->Size.Y) / height, sprite->Size.X / width, sprite->Size.Y / height};
    sprite->Pivot.X = Number(line);
    sprite->Pivot.Y = Number(line);
    sprite->Left = Number(line);
    sprite->Bottom = Number(line);
    sprite->Right = Number(line);
    sprite->Top = Number(line);
    sprite->IsPlainAcross = Number(line) == 1;
    sprite->IsPlainDown = Number(line) == 1;
    sprite->IsPlainInside = Number(line) == 1;
    if (slash != name.npos) Folders.emplace_back(name.substr(0, slash), sprite.get());
    ByName.emplace(sprite->Name, sprite.get());
    All.push_back(std::move(sprite));
}

Album& Known()
{
    static Album& album = *new Album; // lives as long as the program
    return album;
}

}

Sprite* Sprites::Get(std::string_view name)
{
    Album& album = Known();
    if (auto found = album.ByName.find(name); found != album.ByName.end()) return found->second;
    Log::ErrorOnce("no picture " + std::string(name));
    return nullptr;
}

Sprite* Sprites::Placeholder()
{
    static Sprite& placeholder = *new Sprite{"placeholder", new PixelTexture(Bitmap::Placeholder(16, 16)), {0, 0, 1, 1}, {16, 16}, {8, 8}};
    return &placeholder;
}

std::vector<Sprite*> Sprites::Folder(std::string_view path)
{
    std::vector<Sprite*> inside;
    for (const auto& [folder, sprite] : Known().Folders)
        if (path.empty() || folder == path) inside.push_back(sprite);
    return inside;
}

}
