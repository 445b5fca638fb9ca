// Draws the letters that the game's texts need: letters FONTS.txt FOLDER TEXT ...
//
// FOLDER/fonts gets a copy of FONTS.txt and of each face in it with its licence; for each face also its pages
// (comfortaa_0.png …) and their table comfortaa.txt, a line a glyph: its number, the page, x and y of the upper left corner
// from the page's upper left, width, height, and where that corner lies from the place of the letter, to the right and
// upwards. A face is drawn again when its texts need other letters than before. Letters that no text uses are drawn by the
// game itself when they are needed.
#include "engine/core/Utf8.h"
#include "engine/letters/Face.h"
#include <algorithm>
#include <atomic>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <png.h>
#include <set>
#include <sstream>
#include <thread>
#include <vector>

using Engine::Face;
namespace fs = std::filesystem;

static const fs::path SystemFonts = "/usr/share/fonts/truetype";
static constexpr int Side = 2048; // of a page

struct Font
{
    std::string File;
    std::set<uint32_t> Glyphs{0}; // 0 is the box for a letter that nobody has
};

static void ReadLetters(const std::string& file, std::set<char32_t>& letters)
{
    std::ifstream in(file, std::ios::binary);
    std::string text((std::istreambuf_iterator<char>(in)), {});
    for (size_t at = 0; at < text.size();)
        if (std::optional<char32_t> letter = Engine::NextLetter(text, at)) letters.insert(*letter);
}

// Whether the pages that lie there have just these letters, and this program drew them.
static bool IsDrawn(const fs::path& table, const Font& font)
{
    std::error_code none;
    if (fs::last_write_time(table, none) < std::max(fs::last_write_time("/proc/self/exe"), fs::last_write_time(font.File)) || none)
        return false;
    std::set<uint32_t> drawn;
    std::ifstream in(table);
    for (std::string line; std::getline(in, line);) drawn.insert(uint32_t(std::stoul(line)));
    return drawn == font.Glyphs;
}

static void DrawPages(const std::string& name, const Font& font, const fs::path& folder)
{
    fs::path list = folder / (name + ".txt");
    fs::remove(list); // until the new pages are there
    std::vector<uint32_t> glyphs(font.Glyphs.begin(), font.Glyphs.end());
    std::vector<Face::Picture> pictures(glyphs.size());
    std::atomic<size_t> next = 0;
    {
        std::vector<std::jthread> threads;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            threads.emplace_back(
                [&]
                {
                    Face face(font.File);
                    for (size_t n; (n = next++) < glyphs.size();) pictures[n] = face.Draw(glyphs[n]);
                });
    }

    std::vector<size_t> order(glyphs.size());
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    std::ranges::stable_sort(order, std::greater{}, [&](size_t i) { return pictures[i].Height; });

    std::map<uint32_t, std::string> lines;
    std::vector<uint8_t> page(size_t(Side) * Side);
    int number = 0, x = 0, y = 0, shelf = 0;
    auto save = [&]
    {
        png_image image{};
        image.version = PNG_IMAGE_VERSION;
        image.width = Side;
        image.height = png_uint_32(y + shelf + 3) / 4 * 4;
        image.format = PNG_FORMAT_GRAY;
        std::string file = folder / (name + "_" + std::to_string(number++) + ".png");
        if (!png_image_write_to_file(&image, file.c_str(), 0, page.data(), Side, nullptr)) throw std::runtime_error("can't write " + file);
        std::ranges::fill(page, 0);
        x = y = shelf = 0;
    };
    for (size_t i : order)
    {
        const Face::Picture& p = pictures[i];
        if (x + p.Width > Side)
        {
            x = 0;
            y += shelf;
            shelf = 0;
        }
        if (y + p.Height > Side) save();
        for (int row = 0; row < p.Height; ++row)
            std::memcpy(&page[size_t(y + row) * Side + size_t(x)], &p.Distances[size_t(row) * size_t(p.Width)], size_t(p.Width));
        std::ostringstream line;
        line << glyphs[i] << ' ' << number << ' ' << x << ' ' << y << ' ' << p.Width << ' ' << p.Height << ' ' << p.Left << ' ' << p.Top
             << '\n';
        lines[glyphs[i]] = line.str();
        x += p.Width;
        shelf = std::max(shelf, p.Height);
    }
    save();
    std::ofstream table(list);
    for (auto& [glyph, line] : lines) table << line;
}

static void Build(const std::string& list, const fs::path& folder, const std::vector<std::string>& texts)
{
    std::set<char32_t> letters;
    for (const std::string& text : texts) ReadLetters(text, letters);
    // What players type in languages with an alphabet, whether a text has it or not.
    for (auto [from, to] : {std::pair(0x20, 0x17f), {0x218, 0x21b}, {0x400, 0x45f}, {0x2010, 0x2026}})
        for (int letter = from; letter <= to; ++letter) letters.insert(char32_t(letter));

    constexpr auto Anew = fs::copy_options::overwrite_existing;
    fs::create_directories(folder);
    std::map<std::string, Font> faces;
    std::ifstream in(list);
    for (std::string line; std::getline(in, line);)
    {
        std::istringstream words(line);
        std::string kind, name, word;
        words >> kind >> name;
        if (kind == "face" && words >> word)
        {
            faces[name].File = SystemFonts / word;
            if (!Face(faces[name].File).IsOpen()) throw std::runtime_error("no font " + faces[name].File);
            fs::copy_file(faces[name].File, folder / (name + ".ttf"), Anew);
            std::string package;
            words >> package;
            std::error_code none; // a system may have been stripped of all that isn't needed to run
            fs::copy_file("/usr/share/doc/" + package + "/copyright", folder / (name + "_licence.txt"), Anew, none);
        }
        if (kind != "font") continue;
        std::vector<std::pair<Font*, std::unique_ptr<Face>>> order;
        while (words >> word && word.find('=') == word.npos)
        {
            auto face = faces.find(word);
            if (face == faces.end()) throw std::runtime_error(list + ": font " + name + " has an unknown face " + word);
            order.emplace_back(&face->second, std::make_unique<Face>(face->second.File));
        }
        for (char32_t letter : letters)
            for (auto& [font, face] : order)
                if (uint32_t glyph = face->Find(letter))
                {
                    font->Glyphs.insert(glyph);
                    break;
                }
    }
    for (auto& [name, font] : faces)
        if (!IsDrawn(folder / (name + ".txt"), font)) DrawPages(name, font, folder);
    fs::copy_file(list, folder / "fonts.txt", Anew); // last: it tells the build that all went well
}

int main(int count, char** words)
{
    if (count < 3)
    {
        std::cerr << "letters FONTS.txt FOLDER TEXT ...\n";
        return 2;
    }
    try
    {
        Build(words[1], fs::path(words[2]) / "fonts", {words + 3, words + count});
    }
    catch (const std::exception& failure)
    {
        std::cerr << "letters: " << failure.what() << '\n';
        return 1;
    }
}
