/*
 * Turns a written number into a value in steps: blanks, sign and currency sign come off the ends,
 * commas left of the point are dropped, and what remains must parse to its very end. The float and
 * int readers both go through the double one and then check their own range. A text that fails on
 * the way gives an empty result, not an exception.
 */
#include "content/reading/Numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace ThornwakeIsland::Data::Numbers
{

namespace
{

bool IsDigit(char c)
{
    return c >= '0' && c <= '9';
}

// Takes blanks, one sign and one currency sign off both ends. Answers whether the sign was a minus, or brackets, which say the same.
bool TakeSign(std::string_view& text)
{
    constexpr std::string_view Currency = "\u00a4";
    char sign = 0;
    bool hasCurrency = false;
    while (!text.empty())
    {
        auto isBlank = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
        // Only one sign is taken. In "(-5)" the brackets are the minus, the inner "-" stays, and
        // the text is no number.
        auto isSign = [&](char c) { return !sign && (c == '+' || c == '-'); };
        if (isBlank(text.front()))
            text.remove_prefix(1);
        else if (isBlank(text.back()))
            text.remove_suffix(1);
        else if (isSign(text.front()))
            sign = text.front(), text.remove_prefix(1);
        else if (isSign(text.back()))
            sign = text.back(), text.remove_suffix(1);
        else if (!sign && text.starts_with('(') && text.ends_with(')'))
            sign = '-', text = text.substr(1, text.size() - 2);
        else if (!hasCurrency && text.starts_with(Currency))
            hasCurrency = true, text.remove_prefix(Currency.size());
        else if (!hasCurrency && text.ends_with(Currency))
            hasCurrency = true, text.remove_suffix(Currency.size());
        else
            break;
    }
    return sign == '-';
}

// Long enough for every number that a person writes; a longer text is none.
constexpr size_t LongestNumber = 128;

}

std::optional<double> ReadDouble(std::string_view text)
{
    bool negative = TakeSign(text);
    // Must come before the loop, which writes into the fixed buffer without a bound of its own.
    if (text.size() > LongestNumber) return std::nullopt;

    char digits[LongestNumber];
    size_t count = 0;
    bool hasDigit = false, leftOfPoint = true;
    for (char c : text)
    {
        // "1,000.5" becomes "1000.5". A comma before the first digit or after the point is copied,
        // and the text is refused below.
        if (c == ',' && leftOfPoint && hasDigit) continue;
        if (!IsDigit(c)) leftOfPoint = false;
        hasDigit |= IsDigit(c);
        digits[count++] = c;
    }
    if (!hasDigit || (!IsDigit(digits[0]) && digits[0] != '.')) return std::nullopt; // also "inf" and a second sign

    double value = 0;
    auto [end, error] = std::from_chars(digits, digits + count, value);
    // "1e999" is out of range, and "1.2.3" leaves ".3" behind; both are refused.
    if (error != std::errc() || end != digits + count) return std::nullopt;
    return negative ? -value : value;
}

std::optional<float> ReadFloat(std::string_view text)
{
    std::optional<double> value = ReadDouble(text);
    // Checked before the cast, since a double beyond the float range, such as 1e39, has no defined
    // result.
    if (!value || std::abs(*value) > std::numeric_limits<float>::max()) return std::nullopt;
    return float(*value);
}

std::optional<int> ReadInt(std::string_view text)
{
    std::optional<double> value = ReadDouble(text);
    if (!value || *value != std::trunc(*value)) return std::nullopt;
    // A double holds each 32-bit integer exactly, so 2147483647 passes and 2147483648 does not.
    if (*value < std::numeric_limits<int>::min() || *value > std::numeric_limits<int>::max()) return std::nullopt;
    return int(*value);
}

}
