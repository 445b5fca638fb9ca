#include "tools/content/TextCheck.h"

#include "engine/core/Utf8.h"

#include <algorithm>
#include <ft2build.h>
#include <iterator>
#include <set>
#include <sstream>
#include <stdexcept>
#include FT_FREETYPE_H

namespace ThornwakeIsland::Tools
{

struct Letters::Faces
{
    FT_Library Library = nullptr;
    std::vector<FT_Face> All;
};

Letters::Letters(const std::string& fonts, const std::string& language) : faces(std::make_unique<Faces>())
{
    FT_Init_FreeType(&faces->Library);
    std::map<std::string, std::string> files;
    std::map<std::string, std::vector<std::string>> names;
    std::istringstream lines(fonts);
    for (std::string line, word, name; std::getline(lines, line);)
    {
        std::istringstream words(line);
        words >> word >> name;
        if (word == "face") words >> files[name];
        if (word == "font") names[name].assign(std::istream_iterator<std::string>(words), {});
    }
    for (const std::string& name : names[names.contains(language) ? language : "default"])
    {
        if (!files.contains(name)) continue; // a sprite
        std::string file = "/usr/share/fonts/truetype/" + files[name];
        FT_Face face = nullptr;
        if (FT_New_Face(faces->Library, file.c_str(), 0, &face)) throw std::runtime_error(file + ": this font can't be read");
        faces->All.push_back(face);
    }
}

Letters::~Letters()
{
    FT_Done_FreeType(faces->Library);
}

bool Letters::Has(char32_t letter) const
{
    return letter == '\n' || std::ranges::any_of(faces->All, [&](FT_Face face) { return FT_Get_Char_Index(face, letter) != 0; });
}

namespace
{

std::string Written(char32_t letter, const std::string& text, size_t from, size_t to)
{
    char code[16];
    std::snprintf(code, sizeof code, "U+%04X", unsigned(letter));
    return "\"" + text.substr(from, to - from) + "\" (" + code + ")";
}

// The parts of a text that code looks at: {0}, {wood}, <b>, <sprite name=geS>. An open end counts as a part too.
std::vector<std::string> Codes(const std::string& text)
{
    std::vector<std::string> codes;
    for (size_t at = text.find_first_of("{<"); at != text.npos; at = text.find_first_of("{<", at + 1))
    {
        size_t end = text.find(text[at] == '{' ? '}' : '>', at);
        codes.push_back(text.substr(at, end == text.npos ? end : end - at + 1));
    }
    return codes;
}

std::vector<std::string> Without(std::vector<std::string> codes, std::vector<std::string> others)
{
    std::ranges::sort(codes);
    std::ranges::sort(others);
    std::vector<std::string> rest;
    std::ranges::set_difference(codes, others, std::back_inserter(rest));
    return rest;
}

// What is wrong with the marks of a text; empty when nothing is.
std::string WrongMark(const std::string& text)
{
    static const std::set<std::string> Paired = {"b", "i", "nobr", "size", "color", "font", "voffset", "margin"},
                                       Single = {"sprite", "space"};
    std::multiset<std::string> open;
    for (const std::string& code : Codes(text))
    {
        if (!code.ends_with(code[0] == '{' ? '}' : '>')) return "\"" + code.substr(0, 10) + "\" has no end";
        if (code[0] == '{') continue;
        bool closes = code[1] == '/';
        std::string name = code.substr(1 + closes, code.find_first_of("= >", 1) - 1 - closes);
        if (code[1] == '#') name = "color";
        if (!Paired.contains(name) && !Single.contains(name)) return code + " is no mark";
        if (closes && !open.contains(name)) return code + " closes nothing";
        if (closes)
            open.erase(open.find(name));
        else if (Paired.contains(name))
            open.insert(name);
    }
    return open.empty() ? "" : "<" + *open.begin() + "> is not closed";
}

}

void CheckTexts(const TextTable& table, const Letters& letters, Findings& findings)
{
    for (const auto& [id, entry] : table.Texts)
    {
        std::string start = "text " + std::to_string(id) + ": ";
        for (size_t at = 0, from = 0; at < entry.Text.size(); from = at)
        {
            std::optional<char32_t> letter = Engine::NextLetter(entry.Text, at);
            if (letter && letters.Has(*letter)) continue;
            std::string what = letter ? "the font lacks " + Written(*letter, entry.Text, from, at) : "this is no UTF-8";
            findings.Error(entry.Place, start + what);
            break;
        }
        if (std::string wrong = WrongMark(entry.Text); !wrong.empty()) findings.Error(entry.Place, start + wrong);
    }
}

void CheckTranslation(const TextTable& english, const TextTable& translation, Findings& findings)
{
    for (const auto& [id, original] : english.Texts)
    {
        std::string start = "text " + std::to_string(id);
        auto found = translation.Texts.find(id);
        if (found == translation.Texts.end())
        {
            std::string file = original.Place.substr(0, original.Place.rfind(':'));
            if (size_t at = file.rfind(".en."); at != file.npos) file.replace(at + 1, 2, translation.Language);
            findings.Error(file, start + " is missing: " + original.Text);
            continue;
        }
        const TextTable::Entry& entry = found->second;
        if (entry.Text == original.Text && !entry.MaySame && !original.MaySame)
            findings.Error(entry.Place, start + " is still the English one; if it must be, write \"same\" behind it");

        for (const std::string& code : Without(Codes(original.Text), Codes(entry.Text)))
            findings.Error(entry.Place, start + " lost " + code);
        for (const std::string& code : Without(Codes(entry.Text), Codes(original.Text)))
            findings.Error(entry.Place, start + " has " + code + ", which the English one lacks");
    }
    for (const auto& [id, entry] : translation.Texts)
        if (!english.Texts.contains(id)) findings.Error(entry.Place, "text " + std::to_string(id) + " doesn't exist in English");
}

}
