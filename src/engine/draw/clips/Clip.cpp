#include "engine/draw/clips/Clip.h"

#include "engine/core/Log.h"
#include "engine/draw/pictures/Sprites.h"

#include <algorithm>
#include <map>
#include <memory>

namespace Engine
{

static auto& Known()
{
    static auto& clips = *new std::map<std::string, std::unique_ptr<Clip>, std::less<>>; // as long as the program
    return clips;
}

Clip& Clip::Make(std::string name, float seconds, bool loops)
{
    std::unique_ptr<Clip>& clip = Known()[name];
    if (!clip) clip = std::make_unique<Clip>(); // those that play it keep its address
    *clip = Clip();
    clip->name = std::move(name);
    clip->seconds = seconds;
    clip->loops = loops;
    return *clip;
}

const Clip* Clip::Get(std::string_view name)
{
    auto found = Known().find(name);
    if (found != Known().end()) return found->second.get();
    Log::ErrorOnce("no clip " + std::string(name));
    return nullptr;
}

Clip& Clip::Add(std::string_view child, Kind what, std::vector<Key> keys)
{
    tracks.push_back({std::string(child), what, std::move(keys), {}});
    return *this;
}

Clip& Clip::Place(std::string_view child, std::initializer_list<Key> keys)
{
    return Add(child, Kind::Place, keys);
}

Clip& Clip::Scale(std::string_view child, std::initializer_list<Key> keys)
{
    return Add(child, Kind::Scale, keys);
}

Clip& Clip::Angle(std::string_view child, std::initializer_list<Key> keys)
{
    return Add(child, Kind::Angle, keys);
}

Clip& Clip::Color(std::string_view child, std::initializer_list<Key> keys)
{
    return Add(child, Kind::Color, keys);
}

Clip& Clip::Alpha(std::string_view child, std::initializer_list<Key> keys)
{
    return Add(child, Kind::Alpha, keys);
}

Clip& Clip::Picture(std::string_view child, std::initializer_list<Frame> frames)
{
    Add(child, Kind::Picture, {});
    for (const Frame& frame : frames)
    {
        tracks.back().Keys.push_back({frame.At, {}});
        tracks.back().Sprites.push_back(Sprites::Get(frame.Sprite));
    }
    return *this;
}

Clip& Clip::Active(std::string_view child, std::initializer_list<Switch> switches)
{
    Add(child, Kind::Active, {});
    for (const Switch& s : switches) tracks.back().Keys.push_back({s.At, s.On ? 1.0f : 0.0f});
    return *this;
}

Clip& Clip::Call(float at, std::function<void(Node&)> fn)
{
    calls.push_back({at, std::move(fn)});
    std::ranges::stable_sort(calls, {}, &Moment::At);
    return *this;
}

}
