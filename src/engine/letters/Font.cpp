/*
 * Reads the table of fonts once and finds for a letter the first face that has it. Faces are
 * opened only when a search gets that far, and fonts that name the same face share one Letters
 * object. Neither these nor the fonts are ever deleted, so pointers to them stay valid.
 */
#include "engine/letters/Font.h"

#include "engine/core/Log.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/letters/Letters.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <sstream>

namespace Engine
{

// A face serves all fonts that name it, and stays open.
static Letters* Open(const std::string& face)
{
    static auto& faces = *new std::map<std::string, Letters*>;
    auto [place, isNew] = faces.try_emplace(face);
    if (isNew) place->second = new Letters(face);
    return place->second;
}

const Font* Font::Get(std::string_view name)
{
    static const auto& fonts = *[]
    {
        auto* all = new std::map<std::string, Font, std::less<>>;
        std::istringstream table(Assets::Text("fonts/fonts.txt"));
        for (std::string line; std::getline(table, line);)
        {
            std::istringstream words(line);
            std::string kind, word;
            Font font;
            if (!(words >> kind >> font.Name) || kind != "font") continue;
            // In a line such as "font title a b x=heart", a and b are faces in the order in which
            // they are tried, and x=heart puts the sprite heart in place of the letter x.
            while (words >> word)
                if (word.size() > 2 && word[1] == '=')
                    font.sprites.emplace_back(word[0], word.substr(2));
                else
                    font.faces.push_back(word);
            std::string key = font.Name;
            all->emplace(key, std::move(font));
        }
        // The fallback at the end of Get relies on this entry. Without any faces, its Find gives a
        // null From.
        if (Font none; !all->contains("default")) all->emplace("default", none);
        return all;
    }();

    if (auto found = fonts.find(name); found != fonts.end()) return &found->second;
    Log::ErrorOnce("no font " + std::string(name));
    return &fonts.find("default")->second;
}

Font::Found Font::Find(char32_t letter) const
{
    for (size_t i = 0; i < faces.size(); ++i)
    {
        // The loop goes through the faces in order, so open is always the front part of faces,
        // with the same indices.
        if (i == open.size()) open.push_back(Open(faces[i]));
        if (uint32_t glyph = open[i]->Shapes.Find(letter)) return {open[i], glyph};
    }
    Log::WarnOnce(fmt::format("font {} has no letter U+{:04X}", Name, uint32_t(letter)));
    return {open.empty() ? nullptr : open.back(), 0};
}

Sprite* Font::SpriteFor(char32_t letter) const
{
    for (const auto& [replaced, sprite] : sprites)
        if (replaced == letter) return Sprites::Get(sprite);
    return nullptr;
}

}
