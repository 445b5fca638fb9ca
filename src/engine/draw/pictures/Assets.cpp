#include "engine/draw/pictures/Assets.h"

#include "engine/core/Log.h"
#include "engine/draw/driver/GlDrawer.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/draw/pictures/Texture.h"

#include <SDL.h>
#include <map>
#include <sstream>

namespace Engine
{

struct Assets::Picture : Engine::Texture
{
    Picture(std::string path, int width, int height) : Engine::Texture(width, height), Path(std::move(path)) {}
    const std::string Path;
    Loading Coming;
};

struct Assets::Shelf
{
    std::map<std::string, std::unique_ptr<Picture>, std::less<>> Pictures;
    std::map<std::string, std::string, std::less<>> Lent;
};

static void Miss(std::string_view name)
{
    Log::ErrorOnce("asset " + std::string(name) + " is missing or damaged");
}

Assets::Shelf& Assets::Known()
{
    static Shelf& shelf = *new Shelf; // lives as long as the program: anybody may name its pictures
    return shelf;
}

// ---- Files ----

static std::string Load(const std::string& path)
{
    size_t size = 0;
    char* bytes = path.empty() ? nullptr : static_cast<char*>(SDL_LoadFile(path.c_str(), &size));
    std::string text(bytes ? bytes : "", bytes ? size : 0);
    SDL_free(bytes);
    return text;
}

static const std::string& Folder()
{
    static const std::string folder = []
    {
        char* path = SDL_GetBasePath();
        std::string beside = std::string(path ? path : "./") + "assets/";
        SDL_free(path);
        return beside;
    }();
    return folder;
}

std::string Assets::Path(std::string_view name)
{
    std::string path = Folder() + std::string(name);
    SDL_RWops* file = SDL_RWFromFile(path.c_str(), "rb");
    if (!file) return {};
    SDL_RWclose(file);
    return path;
}

std::string Assets::FindMissing()
{
    std::string all = "files.txt"; // the build lists what it made
    std::istringstream names(all + "\n" + Load(Folder() + all));
    for (std::string name; std::getline(names, name);)
        if (Path(name).empty()) return Folder() + name;
    return {};
}

void Assets::Lend(std::string name, std::string text)
{
    Known().Lent[std::move(name)] = std::move(text);
}

std::string Assets::Text(std::string_view name)
{
    if (auto lent = Known().Lent.find(name); lent != Known().Lent.end() && !lent->second.empty()) return lent->second;
    std::string path = Path(name);
    if (path.empty()) Miss(name);
    return Load(path);
}

// ---- Pictures ----

// A PNG tells its size in its first bytes.
static std::pair<int, int> SizeOf(const std::string& path)
{
    uint8_t head[24] = {};
    SDL_RWops* file = path.empty() ? nullptr : SDL_RWFromFile(path.c_str(), "rb");
    if (!file) return {};
    size_t read = SDL_RWread(file, head, 1, sizeof head);
    SDL_RWclose(file);
    auto number = [&](int at) { return int(head[at] << 24 | head[at + 1] << 16 | head[at + 2] << 8 | head[at + 3]); };
    int width = number(16), height = number(20);
    bool isGood =
        read == sizeof head && head[1] == 'P' && width > 0 && height > 0 && width <= Bitmap::MostPixels && height <= Bitmap::MostPixels;
    return isGood ? std::pair(width, height) : std::pair(0, 0);
}

Texture* Assets::Texture(std::string_view name)
{
    auto& pictures = Known().Pictures;
    if (auto found = pictures.find(name); found != pictures.end()) return found->second.get();
    std::string path = Path(name);
    auto [width, height] = SizeOf(path);
    if (width == 0)
    {
        Miss(name);
        return Sprites::Placeholder()->Page;
    }
    return pictures.emplace(name, std::make_unique<Picture>(path, width, height)).first->second.get();
}

static std::shared_ptr<Bitmap> Decode(const std::string& path, int width, int height)
{
    std::string bytes = Load(path);
    auto read = Bitmap::Read({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
    if (read && read->Width == width && read->Height == height) return std::make_shared<Bitmap>(std::move(*read));
    return {};
}

Assets::Loading Assets::Prepare(std::string_view name)
{
    auto* picture = dynamic_cast<Picture*>(Texture(name));
    if (!picture || !GlDrawer::Context()) return {}; // without a driver nobody will look at it
    if (!picture->Coming.bitmap.valid())
        picture->Coming.bitmap = std::async(std::launch::async, &Decode, picture->Path, picture->Width(), picture->Height()).share();
    return picture->Coming;
}

bool Assets::Loading::IsDone() const
{
    return !bitmap.valid() || bitmap.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

std::shared_ptr<Bitmap> Assets::Read(const Engine::Texture& texture)
{
    auto* picture = dynamic_cast<const Picture*>(&texture);
    if (!picture) return {};
    Loading coming = std::exchange(const_cast<Picture*>(picture)->Coming, {});
    auto bitmap = coming.bitmap.valid() ? coming.bitmap.get() : Decode(picture->Path, picture->Width(), picture->Height());
    if (bitmap) return bitmap;
    Miss(picture->Path);
    return std::make_shared<Bitmap>(Bitmap::Placeholder(picture->Width(), picture->Height()));
}

void Assets::ReleaseUnused()
{
    for (auto& [name, picture] : Known().Pictures)
        if (!GlDrawer::WasDrawn(*picture)) GlDrawer::Forget(*picture);
}

}
