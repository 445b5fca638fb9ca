#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace ThornwakeIsland::Data
{

// A value of a JSON document: what servers and settings send, and how features keep their small states. Reading never fails: what a
// document lacks, or has in another kind, is none, and none answers the default that the caller gives.
//
//     Json gift = Json::Read(answer);
//     int pearls = gift["pearls"]["num"].AsInt();
//
// A record that names its fields once can be written and read whole:
//
//     struct Visit
//     {
//         double Delay = 604800;
//         std::vector<Challenge> Challenges;
//
//         template<class Io> void Fields(Io& field)
//         {
//             field("delay", Delay);
//             field("challenges", Challenges, 4); // an enumeration says how many members it has
//         }
//     };
//     std::string text = Json::Of(visit).Write();
//     Json::Read(text).Into(visit);
class Json
{
public:
    Json() = default; // none
    template<std::same_as<bool> B> Json(B value) : kind(Kind::Bool), text(value ? "true" : "false") {}
    Json(int value);
    Json(double value);
    Json(const char* value) : Json(std::string(value)) {}
    Json(std::string value) : kind(Kind::Text), text(std::move(value)) {}
    Json(std::vector<Json> items) : kind(Kind::List), items(std::move(items)) {}

    // None when the text is no JSON, or nests deeper than MaxDepth.
    static Json Read(std::string_view text);
    static constexpr size_t MaxDepth = 100;

    // In one line without blanks, members in the order in which they came.
    std::string Write() const;

    bool IsNone() const { return kind == Kind::None; }
    bool IsObject() const { return kind == Kind::Object; }
    bool IsList() const { return kind == Kind::List; }

    // The member of that name, or none.
    const Json& operator[](std::string_view member) const&;
    Json operator[](std::string_view member) && { return std::as_const(*this)[member]; } // outlives the document

    // Of a list or an object, in order. Members know their names.
    const std::vector<Json>& Items() const& { return items; }
    std::vector<Json> Items() && { return std::move(items); }
    const std::string& Name() const { return name; }

    // Numbers and switches may also stand in a text. A number that isn't whole, or doesn't fit, is no int.
    std::string AsText(std::string_view otherwise = "") const;
    int AsInt(int otherwise = 0) const;
    double AsNumber(double otherwise = 0) const;
    bool AsBool(bool otherwise = false) const;

    // Puts a member in, or in the place of the one of that name. None becomes an object.
    Json& Set(std::string_view member, Json value);

    template<class T> static Json Of(T value);

    // Reads the fields of a record. Those that the document lacks stay as they were; lists are replaced
    // whole. Answers whether this is an object.
    template<class T> bool Into(T& record) const;

private:
    friend struct JsonBuilder;
    enum class Kind
    {
        None,
        Bool,
        Number,
        Text,
        List,
        Object
    };

    static constexpr size_t Nowhere = size_t(-1);
    size_t Find(std::string_view member) const; // of two that are named alike, the last

    template<class T> void Fill(T& value, auto... members) const;
    template<class T> void Fill(std::vector<T>& list, auto... members) const;

    Kind kind = Kind::None;
    std::string name, text; // numbers stay as they are written
    std::vector<Json> items;
};

template<class T> Json Json::Of(T value)
{
    if constexpr (std::is_enum_v<T>)
        return int(value);
    else if constexpr (std::constructible_from<Json, T>)
        return value;
    else if constexpr (requires { typename T::value_type; })
    {
        std::vector<Json> all;
        for (typename T::value_type item : value) all.push_back(Of(std::move(item)));
        return all;
    }
    else
    {
        Json object;
        object.kind = Kind::Object;
        auto field = [&object](const char* name, auto& member, auto...) { object.Set(name, Of(member)); };
        value.Fields(field);
        return object;
    }
}

template<class T> bool Json::Into(T& record) const
{
    Fill(record);
    return IsObject();
}

template<class T> void Json::Fill(T& value, auto... members) const
{
    if constexpr (std::same_as<T, bool>)
        value = AsBool(value);
    else if constexpr (std::same_as<T, int>)
        value = AsInt(value);
    else if constexpr (std::floating_point<T>)
        value = T(AsNumber(value));
    else if constexpr (std::same_as<T, std::string>)
        value = AsText(value);
    else if constexpr (std::is_enum_v<T>)
    {
        static_assert(sizeof...(members) == 1, "say how many members the enumeration has");
        if (int number = AsInt(-1); number >= 0 && number < (members + ...)) value = T(number);
    }
    else
    {
        auto field = [this](const char* name, auto& member, auto... ofEnum) { (*this)[name].Fill(member, ofEnum...); };
        value.Fields(field);
    }
}

template<class T> void Json::Fill(std::vector<T>& list, auto... members) const
{
    if (kind != Kind::List) return;
    list.clear();
    for (const Json& item : items)
    {
        T value{};
        item.Fill(value, members...);
        list.push_back(std::move(value));
    }
}

}
