/*
 * Reads JSON text into a tree of values and writes such a tree as text again. The library's parser
 * calls JsonBuilder for each piece that it meets, and the builder hangs it into the innermost open
 * list or object. Numbers and switches are kept as text and converted only when one of the As
 * methods asks for them.
 */
#include "content/reading/Json.h"

#include "content/reading/Numbers.h"

#include <cmath>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace ThornwakeIsland::Data
{

// Takes the pieces of a text in their order. Answering false ends the reading.
struct JsonBuilder
{
    Json Whole;
    // The pointers lead into the item vectors of their parents. They stay valid because only the
    // innermost one gets new items: a parent grows again only after Close has removed its child
    // from here.
    std::vector<Json*> Open; // lists and objects, the innermost last
    std::string NextName;

    bool Put(Json::Kind kind, std::string text)
    {
        Json& value = Open.empty() ? Whole : Open.back()->items.emplace_back();
        value.kind = kind;
        value.name = std::move(NextName);
        value.text = std::move(text);
        // A moved string may still hold something, and the items of a list must not inherit a
        // name.
        NextName.clear();
        if (kind == Json::Kind::List || kind == Json::Kind::Object) Open.push_back(&value);
        // The hundredth open level still passes; the next one ends the reading, and Read then
        // answers none.
        return Open.size() <= Json::MaxDepth;
    }
    bool Close()
    {
        Open.pop_back();
        return true;
    }

    // Called by the parser, which chose the names.
    bool null() { return Put(Json::Kind::None, ""); }
    bool boolean(bool value) { return Put(Json::Kind::Bool, value ? "true" : "false"); }
    bool number_integer(int64_t value) { return Put(Json::Kind::Number, std::to_string(value)); }
    bool number_unsigned(uint64_t value) { return Put(Json::Kind::Number, std::to_string(value)); }
    // Keeps the digits as they came, so 1.10 is written back as 1.10.
    bool number_float(double, const std::string& written) { return Put(Json::Kind::Number, written); }
    bool string(std::string& value) { return Put(Json::Kind::Text, std::move(value)); }
    bool binary(std::vector<uint8_t>&) { return false; }
    bool key(std::string& value)
    {
        NextName = std::move(value);
        return true;
    }
    bool start_object(size_t) { return Put(Json::Kind::Object, ""); }
    bool start_array(size_t) { return Put(Json::Kind::List, ""); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool parse_error(size_t, const std::string&, const std::exception&) { return false; }
};

Json::Json(int value) : kind(Kind::Number), text(std::to_string(value)) {}

Json::Json(double value)
{
    // JSON has no form for infinity or NaN, so such a value stays none and is written as null.
    if (!std::isfinite(value)) return;
    kind = Kind::Number;
    text = fmt::format("{}", value);
}

Json Json::Read(std::string_view text)
{
    JsonBuilder builder;
    // After a failure the half-built tree is dropped.
    return nlohmann::json::sax_parse(text, &builder) ? std::move(builder.Whole) : Json();
}

// Bytes that are no UTF-8 become the sign for a broken letter.
static std::string Quoted(const std::string& text)
{
    // The library's default would throw on such bytes. The -1 keeps the text on one line, and
    // false leaves letters beyond ASCII unescaped.
    return nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

std::string Json::Write() const
{
    if (kind == Kind::None) return "null";
    if (kind == Kind::Text) return Quoted(text);
    if (kind != Kind::List && kind != Kind::Object) return text;

    std::string all;
    for (const Json& item : items)
    {
        if (!all.empty()) all += ',';
        if (kind == Kind::Object) all += Quoted(item.name) + ':';
        all += item.Write();
    }
    return kind == Kind::List ? '[' + all + ']' : '{' + all + '}';
}

size_t Json::Find(std::string_view member) const
{
    // Counts down from the end, one above the index: a match at index 1 stops at 2 and gives 1.
    // Without a match 0 - 1 wraps round to the largest size_t, which is Nowhere.
    size_t place = items.size();
    while (place > 0 && items[place - 1].name != member) --place;
    return place - 1;
}

const Json& Json::operator[](std::string_view member) const&
{
    // One lasting value for all misses, so that the reference stays valid and a chain of lookups
    // can go on through missing members.
    static const Json none;
    size_t place = kind == Kind::Object ? Find(member) : Nowhere;
    return place == Nowhere ? none : items[place];
}

Json& Json::Set(std::string_view member, Json value)
{
    if (kind == Kind::None) kind = Kind::Object;
    value.name = member;
    // A member that exists keeps its position, so replacing it doesn't change the order in Write.
    if (size_t place = Find(member); place != Nowhere)
        items[place] = std::move(value);
    else
        items.push_back(std::move(value));
    return *this;
}

std::string Json::AsText(std::string_view otherwise) const
{
    // A number gives the default here, even though its digits are stored as text.
    return kind == Kind::Text ? text : std::string(otherwise);
}

int Json::AsInt(int otherwise) const
{
    return Numbers::ReadInt(text).value_or(otherwise);
}

double Json::AsNumber(double otherwise) const
{
    return Numbers::ReadDouble(text).value_or(otherwise);
}

bool Json::AsBool(bool otherwise) const
{
    if (text == "true" || text == "True") return true;
    if (text == "false" || text == "False") return false;
    return otherwise;
}

}
