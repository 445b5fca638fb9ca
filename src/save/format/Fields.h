#pragma once

#include "content/records/Amount.h"
#include "content/records/Base.h"
#include "content/records/Modifier.h"

#include <concepts>
#include <cstdint>

namespace ThornwakeIsland::Format
{

// How a record is stored: its table of fields, a line a field, which a writer and a reader visit.
//
//     template<> struct Stored<Data::Tutorial>
//     {
//         template<class Io> static void Fields(Io& field, Data::Tutorial& tutorial)
//         {
//             field(1, tutorial.Index);
//             field(2, tutorial.Enabled);
//         }
//     };
//
// The member's type says how it is written. Zero, an absent text and an empty list aren't written at all; an empty text is, so a
// text that most records lack begins absent (`Text Note;`). A field keeps its number for ever, and numbers rise. The exceptions have
// words of their own:
//
//     field.Always(…)        written at zero too
//     field.When(test, …)    written only when the test holds
//     field.Named(…)         a record whose class is named in the stream
//     field.Messages(…)      a table whose entries are messages, not groups
//     field.Plain(…)         a list of values that nobody else can hold
//     field.Numbered(…)      texts that are numbered as records are
//     field.FromContent(…)   left out of a save when the object comes from the content, which gives it back
//     field.FromRecipe(…)    the same for the text of a story
template<class T> struct Stored;

// For a kind that adds nothing to its base but its name.
struct NoFields
{
    template<class Io, class T> static void Fields(Io&, T&) {}
};

// The kinds of a record and their field numbers, which follow one another: using Kinds = KindsFrom<650, Want, Story>;
template<int First, class... Kinds> struct KindsFrom
{
};

// A record is stored as a message of its family's root, with one message inside another for each step down to its class.
template<class T> struct Family
{
    using Root = T;
};
template<std::derived_from<Data::Base> T> struct Family<T>
{
    using Root = Data::Base;
};
template<std::derived_from<Data::Amount> T> struct Family<T>
{
    using Root = Data::Amount;
};
template<std::derived_from<Data::Modifier> T> struct Family<T>
{
    using Root = Data::Modifier;
};
template<class T> using RootOf = Family<T>::Root;

// How many members an enumeration has. They are counted from 0 without gaps, and nothing else may be stored.
template<class E> inline constexpr int MembersOf = 0;
inline constexpr int AnyValue = -1; // for flags that can be put together

template<class E> constexpr bool IsMember(int value)
{
    static_assert(MembersOf<E> != 0, "say in EnumMembers.h how many members it has");
    return MembersOf<E> == AnyValue || (value >= 0 && value < MembersOf<E>);
}

// What a message consists of. The low bits of a field's tag say it; the number stands above them.
enum class Wire : uint32_t
{
    Varint,
    Fixed64,
    Block, // a length and so many bytes: a text or a message
    Group, // a message without length that ends with a tag
    GroupEnd,
    Fixed32
};

constexpr uint32_t TagOf(int field, Wire form)
{
    return uint32_t(field) << 3 | uint32_t(form);
}

// References follow one another this deep at most. Long chains of running stories reach a few hundred.
inline constexpr int MaxDepth = 2000;

}
