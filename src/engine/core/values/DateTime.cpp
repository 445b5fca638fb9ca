#include "engine/core/values/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>

namespace Engine
{

namespace
{
using namespace std::chrono;
constexpr sys_days FirstDay = year(1) / January / 1;

year_month_day CalendarOf(DateTime moment)
{
    return FirstDay + days(moment.Ticks / TimeSpan::PerDay);
}

// Cuts the next element off a pattern: equal letters that stand for a number, or one character that stands for itself.
std::string_view TakeElement(std::string_view& pattern)
{
    size_t length = 1;
    if (std::string_view("yMdHhmsf").find(pattern[0]) != std::string_view::npos)
        length = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
    std::string_view element = pattern.substr(0, length);
    pattern.remove_prefix(length);
    return element;
}

bool IsNumber(std::string_view element)
{
    return element == "yyyy" || element[0] == 'f' ||
           (element.size() == 2 && std::string_view("MdHhms").find(element[0]) != std::string_view::npos);
}
}

TimeSpan TimeSpan::FromTicks(double ticks)
{
    constexpr double Limit = 9223372036854775807.0; // 2^63
    if (std::isnan(ticks)) return {};
    if (ticks >= Limit) return Max();
    if (ticks <= -Limit) return Min();
    return {int64_t(std::nearbyint(ticks))};
}

std::optional<DateTime> DateTime::Of(int y, int m, int d, int hour, int minute, int second)
{
    year_month_day date{year(y), month(unsigned(m)), day(unsigned(d))};
    bool inRange = y >= 1 && y <= 9999 && m >= 1 && m <= 12 && d >= 1 && d <= 31 && date.ok();
    if (!inRange || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return {};
    int64_t seconds = (hour * 60ll + minute) * 60 + second;
    return DateTime{(sys_days(date) - FirstDay).count() * TimeSpan::PerDay + seconds * TimeSpan::PerSecond};
}

std::optional<DateTime> DateTime::Read(std::string_view text, std::string_view pattern)
{
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    int64_t fraction = 0;
    while (!pattern.empty())
    {
        std::string_view element = TakeElement(pattern);
        if (text.size() < element.size()) return {};
        std::string_view part = text.substr(0, element.size());
        text.remove_prefix(element.size());
        if (!IsNumber(element))
        {
            if (part != element) return {};
            continue;
        }
        int number = 0;
        for (char c : part)
        {
            if (c < '0' || c > '9') return {};
            number = number * 10 + (c - '0');
        }
        switch (element[0])
        {
        case 'y': year = number; break;
        case 'M': month = number; break;
        case 'd': day = number; break;
        case 'H': hour = number; break;
        case 'h':
            if (number < 1 || number > 12) return {};
            hour = number % 12;
            break;
        case 'm': minute = number; break;
        case 's': second = number; break;
        case 'f': fraction = int64_t(number * std::pow(10, 7 - int(element.size()))); break;
        }
    }
    std::optional<DateTime> moment = text.empty() ? Of(year, month, day, hour, minute, second) : std::nullopt;
    if (moment) moment->Ticks += fraction;
    return moment;
}

std::string DateTime::Write(std::string_view pattern) const
{
    std::string text;
    while (!pattern.empty())
    {
        std::string_view element = TakeElement(pattern);
        if (!IsNumber(element))
        {
            text += element;
            continue;
        }
        int number = 0;
        switch (element[0])
        {
        case 'y': number = Year(); break;
        case 'M': number = Month(); break;
        case 'd': number = Day(); break;
        case 'H': number = Hour(); break;
        case 'h': number = (Hour() + 11) % 12 + 1; break;
        case 'm': number = Minute(); break;
        case 's': number = Second(); break;
        case 'f': number = int(double(Ticks % TimeSpan::PerSecond) / std::pow(10, 7 - int(element.size()))); break;
        }
        std::string digits = std::to_string(number);
        text.append(element.size() - std::min(element.size(), digits.size()), '0');
        text += digits;
    }
    return text;
}

int DateTime::Year() const
{
    return int(CalendarOf(*this).year());
}

int DateTime::Month() const
{
    return int(unsigned(CalendarOf(*this).month()));
}

int DateTime::Day() const
{
    return int(unsigned(CalendarOf(*this).day()));
}

}
