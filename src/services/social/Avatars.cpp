#include "services/social/Avatars.h"

#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "engine/device/Web.h"
#include "engine/device/Worker.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Texture.h"

#include <algorithm>
#include <cctype>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr double HoursKept = 300;
static constexpr size_t MostBytes = 1'000'000;

static std::string Folder()
{
    return Files::Cache() + "/friends";
}

// The id comes from a server, so not each can be the name of a file.
static bool IsName(const std::string& id)
{
    bool isPlain = std::ranges::all_of(id, [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; });
    return isPlain && !id.empty() && id.size() <= 64;
}

static std::string ReadKept(const std::string& id)
{
    std::string bytes;
    if (!IsName(id)) return bytes;
    for (const FileInfo& file : Files::List(Folder()))
        if (file.Name == id && (Clocks::UtcNow() - file.Written).TotalHours() <= HoursKept) Files::Read(Folder() + "/" + id, bytes);
    return bytes;
}

// A picture that is being loaded.
struct Loading
{
    std::string Id, Url;
    Avatars::Then Then;
    std::optional<Bitmap> Picture = {};

    void Read(const std::string& bytes) { Picture = Bitmap::Read({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}); }
    void Tell() { Then(std::make_shared<PixelTexture>(std::move(*Picture))); }
};

static void Download(const std::shared_ptr<Loading>& avatar)
{
    auto take = [avatar](const WebAnswer& answer)
    {
        if (!answer.IsGood()) return;
        auto read = [avatar, bytes = answer.Bytes]
        {
            avatar->Read(bytes);
            if (avatar->Picture && IsName(avatar->Id)) Files::WriteWhole(Folder() + "/" + avatar->Id, bytes);
        };
        auto tell = [avatar]
        {
            if (avatar->Picture) avatar->Tell();
        };
        Worker::Run(read, tell);
    };
    Web::Send({.Url = avatar->Url, .MostBytes = MostBytes}, take);
}

void Avatars::Load(const std::string& id, const std::string& url, Then then)
{
    auto avatar = std::make_shared<Loading>(Loading{id, url, std::move(then)});
    auto goOn = [avatar]
    {
        if (avatar->Picture)
            avatar->Tell();
        else if (avatar->Url.empty())
            avatar->Then(nullptr);
        else
            Download(avatar);
    };
    Worker::Run([avatar] { avatar->Read(ReadKept(avatar->Id)); }, goOn);
}

}
