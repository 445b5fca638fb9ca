#include "engine/letters/Marks.h"

#include "engine/letters/Font.h"

#include <algorithm>
#include <charconv>

namespace Engine
{

static bool ReadNumber(std::string_view word, float& number)
{
    if (word.starts_with('+')) word.remove_prefix(1);
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    return error == std::errc() && std::isfinite(number) && (end == word.data() + word.size() || word.ends_with("px"));
}

bool ReadColor(std::string_view word, Rgba& color)
{
    uint32_t value = 0;
    if (!word.starts_with('#') || (word.size() != 7 && word.size() != 9)) return false;
    auto [end, error] = std::from_chars(word.data() + 1, word.data() + word.size(), value, 16);
    if (error != std::errc() || end != word.data() + word.size()) return false;
    if (word.size() == 7) value = value << 8 | 0xff;
    auto part = [&](int shift) { return float(value >> shift & 0xff) / 255; };
    color = {part(24), part(16), part(8), part(0)};
    return true;
}

static std::string_view Unquoted(std::string_view word)
{
    if (word.size() > 1 && (word.front() == '"' || word.front() == '\'') && word.back() == word.front())
        word = word.substr(1, word.size() - 2);
    return word;
}

namespace
{

// Marks of one kind that are open, the innermost last. Each kind closes for itself.
template<class T> struct Open
{
    std::vector<T> Values;
    T Or(T otherwise) const { return Values.empty() ? otherwise : Values.back(); }
    void Close()
    {
        if (!Values.empty()) Values.pop_back();
    }
};

class Reader
{
public:
    std::vector<Marks::Piece> Pieces;

    void Read(std::string_view text)
    {
        size_t shown = 0; // where the letters begin that no piece has yet
        for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at))
        {
            size_t end = text.find('>', at);
            if (end == text.npos) break;
            if (at > shown) Pieces.push_back({text.substr(shown, at - shown), {}, 0, Style()});
            shown = at;
            if (Take(text.substr(at + 1, end - at - 1)))
                at = shown = end + 1;
            else
                ++at;
        }
        if (shown < text.size()) Pieces.push_back({text.substr(shown), {}, 0, Style()});
    }

private:
    Open<const Font*> fonts;
    Open<float> sizes, lifts, margins;
    Open<Rgba> colors;
    int bold = 0, italic = 0, noBreak = 0;

    MarkStyle Style() const
    {
        MarkStyle style{fonts.Or(nullptr), sizes.Or(0), {}, lifts.Or(0), margins.Or(0), bold > 0, italic > 0, noBreak > 0};
        if (!colors.Values.empty()) style.Color = colors.Values.back();
        return style;
    }

    // False when it is no mark.
    bool Take(std::string_view mark)
    {
        if (mark.starts_with('/')) return Close(mark.substr(1));
        for (auto [name, count] : {std::pair("b", &bold), {"i", &italic}, {"nobr", &noBreak}})
            if (mark == name)
            {
                ++*count;
                return true;
            }

        Rgba color;
        if (ReadColor(mark, color))
        {
            colors.Values.push_back(color);
            return true;
        }
        size_t equals = mark.find('=');
        if (equals == mark.npos) return false;
        std::string_view name = mark.substr(0, equals), value = Unquoted(mark.substr(equals + 1));
        float number = 0;
        if (name == "sprite name" || name == "sprite")
        {
            Pieces.push_back({{}, value, 0, Style()});
            return true;
        }
        if (name == "font")
        {
            fonts.Values.push_back(Font::Get(value));
            return true;
        }
        if (name == "color" && ReadColor(value, color))
        {
            colors.Values.push_back(color);
            return true;
        }
        if (!ReadNumber(value, number)) return false;
        if (name == "space")
        {
            Pieces.push_back({{}, {}, number, Style()});
            return true;
        }
        for (auto [known, open] : {std::pair("size", &sizes), {"voffset", &lifts}, {"margin", &margins}})
            if (name == known)
            {
                open->Values.push_back(name == "size" ? std::clamp(number, 1.0f, 200.0f) : number);
                return true;
            }
        return false;
    }

    bool Close(std::string_view name)
    {
        for (auto [known, count] : {std::pair("b", &bold), {"i", &italic}, {"nobr", &noBreak}})
            if (name == known)
            {
                *count = std::max(0, *count - 1);
                return true;
            }
        for (auto [known, open] : {std::pair("size", &sizes), {"voffset", &lifts}, {"margin", &margins}})
            if (name == known)
            {
                open->Close();
                return true;
            }
        if (name == "color") colors.Close();
        if (name == "font") fonts.Close();
        return name == "color" || name == "font";
    }
};

}

std::vector<Marks::Piece> Marks::Read(std::string_view text)
{
    Reader reader;
    reader.Read(text);
    return std::move(reader.Pieces);
}

std::string Marks::Plain(std::string_view text)
{
    std::string plain;
    for (const Piece& piece : Read(text)) plain += piece.Letters;
    return plain;
}

std::string Marks::Escape(std::string_view text)
{
    std::string escaped;
    for (char c : text) escaped += c == '<' ? "<<i></i>" : std::string(1, c); // a "<" that a mark follows is a letter
    return escaped;
}

}
