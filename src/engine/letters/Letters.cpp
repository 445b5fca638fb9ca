#include "engine/letters/Letters.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/draw/pictures/Texture.h"

#include <sstream>

namespace Engine
{

static constexpr int OwnSide = 512;    // of a page for letters that the build didn't know
static constexpr int MostInAFrame = 4; // a Chinese one takes more than a millisecond

static Letters::Letter Placed(const Texture& page, int x, int y, const Face::Picture& picture)
{
    float width = float(page.Width()), height = float(page.Height()), em = Face::Em;
    return {&page,
            {float(x) / width, 1 - float(y + picture.Height) / height, float(picture.Width) / width, float(picture.Height) / height},
            {float(picture.Left) / em, float(picture.Top - picture.Height) / em, float(picture.Width) / em, float(picture.Height) / em}};
}

Letters::Letters(const std::string& face) : Shapes(Assets::Path("fonts/" + face + ".ttf"))
{
    if (!Shapes.IsOpen()) Log::Error("no font " + face);

    std::istringstream table(Assets::Text("fonts/" + face + ".txt"));
    std::vector<Texture*> pages;
    Face::Picture picture;
    for (uint32_t glyph, page, x, y; table >> glyph >> page >> x >> y >> picture.Width >> picture.Height >> picture.Left >> picture.Top;)
    {
        while (pages.size() <= page)
        {
            pages.push_back(Assets::Texture("fonts/" + face + "_" + std::to_string(pages.size()) + ".png"));
            if (pages.back() == Sprites::Placeholder()->Page) // missing: all are drawn when they are needed
            {
                letters.clear();
                return;
            }
            pages.back()->Sampling = Filter::Letters;
        }
        letters[glyph] = picture.Width > 0 ? Placed(*pages[page], int(x), int(y), picture) : Letter();
    }
}

const Letters::Letter* Letters::Find(uint32_t glyph)
{
    auto found = letters.find(glyph);
    if (found != letters.end()) return &found->second;
    Letter letter;
    return Draw(glyph, letter) ? &letters.emplace(glyph, letter).first->second : nullptr;
}

bool Letters::Draw(uint32_t glyph, Letter& letter)
{
    static uint64_t frame = 0;
    static int drawn = 0;
    if (frame != Time::Frame()) drawn = 0;
    frame = Time::Frame();
    if (++drawn > MostInAFrame) return false;

    Face::Picture picture = Shapes.Draw(glyph);
    if (picture.Width == 0 || picture.Width > OwnSide || picture.Height > OwnSide) return true;
    if (x + picture.Width > OwnSide)
    {
        x = 0;
        y += shelf;
        shelf = 0;
    }
    if (own.empty() || y + picture.Height > OwnSide)
    {
        own.push_back(std::make_unique<PixelTexture>(OwnSide, OwnSide, PixelTexture::Format::Single));
        own.back()->Sampling = Filter::Letters;
        x = y = shelf = 0;
    }
    for (int row = 0; row < picture.Height; ++row)
        own.back()->Write(x, OwnSide - 1 - y - row, picture.Width, 1, &picture.Distances[size_t(row) * size_t(picture.Width)]);
    letter = Placed(*own.back(), x, y, picture);
    x += picture.Width;
    shelf = std::max(shelf, picture.Height);
    return true;
}

}
