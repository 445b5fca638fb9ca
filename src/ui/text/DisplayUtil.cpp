/*
 * Turns the game's values into strings for labels, with icons written as sprite tags inside the
 * text. Most numbers pass through Whole, which makes a float fit an int, and then through Format,
 * which shortens them; prices and prizes in full go through ToStringWhole instead. Words and units
 * come from Localization, and a few forms depend on the current language: the gap between
 * thousands, times in Chinese and capitals in Turkish. Nearly all functions only return a string;
 * WriteName also changes a label, and reads it back to see whether the text fits.
 */
#include "ui/text/DisplayUtil.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/core/Utf8.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/letters/Label.h"
#include "rules/shop/Delivery.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland::DisplayUtil
{

using Data::Collection;

// Values that no int can hold become the nearest one allowed; NaN becomes 0.
static int Whole(float value)
{
    // Lies below the largest int, 2147483647, so the cast is defined. NaN has to be caught first,
    // since clamp would let it through.
    constexpr float Limit = 2e9f;
    return std::isnan(value) ? 0 : int(std::clamp(value, -Limit, Limit));
}

// Halves are rounded up, as readers expect: 1250 is 1.3K.
static std::string Shorten(int value, int unit, char letter, int numDecimals)
{
    // Counts in units of the last decimal: 1250 with one decimal is (12500 + 500) / 1000 = 13,
    // thus 1.3K. The product needs 64 bits, as two billion times ten is too much for an int.
    int64_t parts = int64_t(std::pow(10, numDecimals)), rounded = (int64_t(value) * parts + unit / 2) / unit;
    if (numDecimals == 0) return fmt::format("{}{}", rounded, letter);
    // The remainder is padded with zeros: 1050 with two decimals gives 105, which reads 1.05K and
    // not 1.5K.
    return fmt::format("{}.{:0{}}{}", rounded / parts, rounded % parts, numDecimals, letter);
}

std::string Format(int value, int numDecimals)
{
    // Negative values end here too and are written in full, so callers who want them short pass
    // them without their sign.
    if (value < 1000) return fmt::format("{}", value);
    if (value >= 1'000'000) return Shorten(value, 1'000'000, 'M', numDecimals);
    // Only exact thousands lose their decimals: 2000 is 2K, but 1999 is 2.0K and two million is
    // 2.0M.
    return Shorten(value, 1000, 'K', value % 1000 ? numDecimals : 0);
}

static bool IsOneOf(std::initializer_list<std::string_view> languages)
{
    return std::ranges::find(languages, Localization::CurrentCode()) != languages.end();
}

// Languages that write decimals with a comma put a gap between the thousands.
std::string ToStringWhole(float value)
{
    bool hasCommas = IsOneOf({"", Localization::LANGUAGE_ENGLISH, Localization::LANGUAGE_KOREAN, Localization::LANGUAGE_CHINESE});
    std::string digits = std::to_string(Whole(std::ceil(std::abs(value))));
    // Goes from the right, so the places still to come don't shift: 1234567 becomes 1234,567 and
    // then 1,234,567. Stopping above 0 keeps a separator from the front of 123456. The other gap
    // is a no-break space, which holds the number together on one line.
    for (int place = int(digits.size()) - 3; place > 0; place -= 3) digits.insert(size_t(place), hasCommas ? "," : "\u00a0");
    return digits;
}

std::string ToString(float current, float max, bool showCurrent, bool showMax, bool showSign)
{
    std::string text;
    if (showCurrent && showSign && !showMax) text = current < 0 ? "-" : current > 0 ? "+" : "";
    // The current value is rounded up and the maximum down: 2.2 of 5.8 reads 3/5. A small rest
    // thus doesn't read as 0.
    if (showCurrent) text += Format(Whole(std::ceil(std::abs(current))));
    if (showCurrent && showMax) text += "/";
    if (showMax) text += Format(Whole(std::floor(std::abs(max))));
    return text;
}

std::string ToString(const Data::Amount& amount, bool showCurrent, bool showMax)
{
    return amount.Unlimited ? "∞" : ToString(amount.Current(), amount.Max, showCurrent, showMax, true);
}

std::string ToString(const Data::Modifier& modifier, bool showCurrent, bool showMax)
{
    return ToString(modifier.Current, modifier.Max, showCurrent, showMax, true);
}

std::string ToString(const Data::Change& change, bool showCurrent, bool showMax)
{
    return ToString(change.Current, change.Max, showCurrent, showMax, true);
}

std::string ToString(int64_t count, TimeUnit unit)
{
    // The unit's value is itself the id of the text, so the order of the enumerators after Day
    // decides which text each one gets.
    return Localization::Format(int(unit), {std::to_string(count)});
}

std::string ToString(TimeSpan duration, bool useDays, bool useHours, bool useLong)
{
    bool isChinese = Localization::CurrentCode() == Localization::LANGUAGE_CHINESE;
    // A time that is already over counts as 0, and parts of a second are dropped.
    int64_t seconds = std::max<int64_t>(duration.Ticks, 0) / TimeSpan::PerSecond;
    // Minutes and hours stay totals here and are cut down only where a larger unit is written
    // before them. So 75 minutes read 75:00 when useHours is off.
    int64_t minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
    seconds %= 60;
    if (isChinese && useLong) return fmt::format("{}:{:02}:{:02}", hours, minutes % 60, seconds);
    auto write = [&](int64_t large, TimeUnit largeUnit, int64_t small, TimeUnit smallUnit)
    { return isChinese ? fmt::format("{:02}:{:02}", large, small) : ToString(large, largeUnit) + " " + ToString(small, smallUnit); };
    // Two neighbouring units are written and the rest is dropped: 95400 s are 1 day and 2 hours
    // with useDays, or 26 hours and 30 minutes without.
    if (useDays && days > 0) return write(days, TimeUnit::Day, hours % 24, TimeUnit::Hour);
    if (useHours && hours > 0) return write(hours, TimeUnit::Hour, minutes % 60, TimeUnit::Minute);
    return fmt::format("{:02}:{:02}", minutes, seconds);
}

std::string ToString(const Data::ItemModifier& production)
{
    constexpr int InAnHour = 46087;
    // Rounding down comes before shortening: 1549.9 reads 1.5K, where 1550 would read 1.6K.
    return Localization::Format(InAnHour, {Format(Whole(std::floor(production.Current)))});
}

std::string ToString(PeopleStatType type, int count)
{
    return fmt::format("{}x{}", type == PeopleStatType::Person ? '@' : '$', count);
}

std::string ToString(const List<Data::Person*>& people)
{
    return ToString(PeopleStatType::Person, people.Count());
}

std::string ToString(const Engine::Sprite* sprite, bool ignoreSize, bool ignoreCenter)
{
    std::string icon = ToStringFit(sprite);
    // The tags don't slant or thicken anything here: i stands for the icon's own size, b for the
    // middle of the line.
    if (ignoreSize) icon = "<i>" + icon + "</i>";
    return ignoreCenter ? icon : "<b>" + icon + "</b>";
}

std::string ToStringFit(const Engine::Sprite* sprite)
{
    // Null is allowed and gives a tag with an empty name.
    return fmt::format("<sprite name=\"{}\">", sprite ? sprite->Name : "");
}

std::string ToString(const ShopManager::PriceTag& price, bool useSpace, bool useAbsolute, bool useFormat)
{
    float value = useAbsolute ? std::abs(price.Value) : price.Value;
    // A price of -1500 reads 1.5K before its icon. With useAbsolute off it keeps its sign, and
    // Format then leaves it at -1500.
    return fmt::format("{}{}{}", useFormat ? Format(Whole(std::floor(value))) : fmt::format("{}", value), useSpace ? " " : "",
                       ToString(price.Icon));
}

std::string ToStringFit(const ShopManager::PriceTag& price)
{
    return fmt::format("{} {}", std::ceil(std::abs(price.Value)), ToStringFit(price.Icon));
}

std::string ToString(const Delivery& gift)
{
    constexpr int CameAsGems = 30794; // with what had no room, and the gems
    // Without gems nothing else of the gift is read; with gems, its Resource must be set.
    if (gift.Gems <= 0) return "";
    auto count = [](int amount, std::string_view id)
    { return ToStringWhole(float(amount)) + " " + ToString(Collection::GetIcon(id, Collection::IconType::Group)); };
    return Localization::Format(CameAsGems, {count(gift.Rest, gift.Resource->Id.View()), count(gift.Gems, ResourceId::GEM)});
}

std::string ReplaceWithIcons(std::string_view text)
{
    auto isLetter = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
    std::string replaced;
    while (!text.empty())
    {
        size_t end = text[0] == '{' ? text.find('}') : text.npos;
        // A word is one or more letters, digits or underscores up to the next closing brace;
        // anything else, such as {} or a brace left open, is copied as it stands. {0} counts as a
        // word too, so numbered places have to be filled before this runs.
        bool isWord = end != text.npos && end > 1 && std::ranges::all_of(text.substr(1, end - 1), isLetter);
        if (const Engine::Sprite* icon = isWord ? Collection::GetIcon(text.substr(1, end - 1)) : nullptr) replaced += ToString(icon);
        if (!isWord) replaced += text[0];
        text.remove_prefix(isWord ? end + 1 : 1);
    }
    return replaced;
}

// The capital of a Latin or Cyrillic letter; no other letters of the game have any.
static char32_t Capital(char32_t letter, bool isTurkish)
{
    auto isIn = [letter](char32_t first, char32_t last) { return letter >= first && letter <= last; };
    if (letter == U'i' && isTurkish) return U'İ';
    // Has to come before the ranges: the pair rule below would make İ of it.
    if (letter == U'ı') return U'I';
    if (letter == U'ÿ') return U'Ÿ';
    // These small letters stand 32 after their capitals. The division sign lies among them but is
    // no letter.
    if (isIn(U'a', U'z') || (isIn(U'à', U'þ') && letter != U'÷') || isIn(U'а', U'я')) return letter - 32;
    if (isIn(U'ѐ', U'џ')) return letter - 80;
    // In these pairs the capital has the even number and the small letter the odd one after it: ğ
    // is 0x11f, Ğ is 0x11e. Clearing the last bit leaves a capital as it is.
    if (isIn(U'Ā', U'ķ') || isIn(U'Ŋ', U'ŷ')) return letter & ~1u; // ğ, œ, ş
    return letter;
}

static std::string ToUpper(std::string_view text, bool isTurkish)
{
    std::string capitals;
    char32_t closing = 0; // the sign that ends the mark which is passed over
    for (size_t at = 0, from = 0; at < text.size(); from = at)
    {
        char32_t letter = Engine::NextLetter(text, at).value_or(0);
        // Inside a mark no other one opens, so only the matching sign ends it. If that never
        // comes, the rest of the text stays unchanged.
        if (!closing && (letter == '<' || letter == '{')) closing = letter == '<' ? '>' : '}';
        if (closing == letter) closing = 0;
        char32_t capital = closing ? letter : Capital(letter, isTurkish);
        if (capital == letter)
            capitals += text.substr(from, at - from);
        else if (capital < 0x80)
            capitals += char(capital);
        else
            capitals += {char(0xc0 | capital >> 6), char(0x80 | (capital & 0x3f))}; // none of them takes more than two bytes
    }
    return capitals;
}

static bool IsTurkish()
{
    return Localization::CurrentCode() == Localization::LANGUAGE_TURKISH;
}

std::string ToUpper(std::string_view text)
{
    return ToUpper(text, IsTurkish());
}

std::string ToUpper(const Data::DescriptionInfo* object)
{
    if (!object) return "";
    // Turkish rules apply only to a title that has a text id and isn't in English; they would turn
    // Mill into MİLL.
    return ToUpper(object->Title.View(), IsTurkish() && object->TitleId > 0 && !Localization::IsEnglish(object->TitleId));
}

void WriteName(Engine::Label& label, std::string_view name)
{
    if (!name.empty() && label.Content() == name) return; // the name had no room for ornaments
    static std::string words;                             // keeps its memory: cards are drawn often
    constexpr std::string_view Ornament = "<i><b><sprite name=\"general_scrollbar_detail2\"></b></i>";
    words.clear();
    fmt::format_to(std::back_inserter(words), "<nobr>{0} </nobr>{1}<nobr> {0}</nobr>", Ornament, name);
    if (label.Content() == words) return;
    label.SetText(words);
    // Whether it fits can only be asked once the text is set. The plain name written here is what
    // the first check finds on the next call.
    if (!label.Fits()) label.SetText(name);
}

}
