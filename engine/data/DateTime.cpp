/*
 * Holds a date as one count of ticks from the start of year 1, plus a clock that says how to read
 * it. The constructor and the arithmetic pass through FromTicks, which keeps the count within the
 * years 1 to 9999. Calendar fields are worked out anew from the ticks. Conversions between clocks
 * rest on LocalOffset, which follows the system's zone or the one that FixZone sets for the whole
 * program. ISO text carries the clock as its ending: `Z`, an offset or nothing.
 */
#include "engine/data/DateTime.h"

#include "engine/data/Text.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <optional>

namespace {

constexpr int64_t TicksPerSecond = DateTime::TicksPerSecond;
constexpr int64_t TicksPerDay = 86400 * TicksPerSecond;
// Days from 0001-01-01 to 1970-01-01, the shift between ticks and Unix time.
constexpr int64_t Year1970 = 719162 * TicksPerDay;
constexpr int64_t Year10000 = 3652059 * TicksPerDay;

std::optional<int> fixedZone;   // minutes ahead of UTC

// How far the local clock is ahead at a moment of UTC.
int64_t LocalOffset(int64_t utcTicks) {
    if (fixedZone) return *fixedZone * 60 * TicksPerSecond;
    time_t seconds = static_cast<time_t>((utcTicks - Year1970) / TicksPerSecond);
    tm local{};
    return localtime_r(&seconds, &local) ? local.tm_gmtoff * TicksPerSecond : 0;
}

int64_t LocalToUtc(int64_t ticks) {
    // Offsets are looked up by UTC, so the local time first stands in for it and a second look
    // corrects that. Where +1 becomes +2 at 01:00 UTC, local 01:30 first gets +2, guesses 23:30
    // and there finds +1, which gives 00:30.
    int64_t guess = ticks - LocalOffset(ticks);
    return ticks - LocalOffset(guess);
}

std::chrono::year_month_day DateOf(int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / TicksPerDay - Year1970 / TicksPerDay));
}

}   // namespace

void DateTime::FixZone(int minutes) { fixedZone = minutes; }
void DateTime::FollowSystemZone() { fixedZone.reset(); }

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Clock clock)
    : clock(clock) {
    using namespace std::chrono;
    // Days are counted on from the first, so January 32 becomes February 1. The month itself has
    // to be 1 to 12, as chrono promises no result otherwise.
    sys_days firstOfMonth = std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) / 1;
    int64_t days = firstOfMonth.time_since_epoch().count() + day - 1;
    *this = FromTicks(Year1970 + days * TicksPerDay + (hour * 3600 + minute * 60 + second) * TicksPerSecond,
                      clock);
}

DateTime DateTime::FromTicks(int64_t ticks, Clock clock) {
    DateTime made;
    made.ticks = std::clamp<int64_t>(ticks, 0, Year10000 - 1);
    made.clock = clock;
    return made;
}

DateTime DateTime::FromUnixMs(int64_t milliseconds) {
    constexpr int64_t limit = Year10000 / 10000;
    int64_t ticks = Year1970 + std::clamp(milliseconds, -limit, limit) * (TicksPerSecond / 1000);
    return FromTicks(ticks, Clock::Utc).ToLocal();
}

int DateTime::Year() const { return static_cast<int>(DateOf(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DateOf(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DateOf(ticks).day())); }

DateTime DateTime::AddSeconds(double seconds) const {
    constexpr double longest = 4e11;   // beyond the whole calendar
    // The calendar has about 3.2e11 seconds, so the limit changes no result but keeps the product
    // within 64 bits.
    double clamped = std::clamp(seconds, -longest, longest);
    return FromTicks(ticks + static_cast<int64_t>(clamped * static_cast<double>(TicksPerSecond)), clock);
}
// Adds to the clock's own reading, so the time of day stays the same across a change to summer
// time.
DateTime DateTime::AddDays(int days) const { return FromTicks(ticks + days * TicksPerDay, clock); }
DateTime DateTime::AtHour(int hour) const {
    return FromTicks(ticks / TicksPerDay * TicksPerDay + hour * 3600 * TicksPerSecond, clock);
}

// Counted on the date's own clock: 1970-01-01 is day 0 whatever the zone.
int DateTime::DayNumber() const { return static_cast<int>(ticks / TicksPerDay - Year1970 / TicksPerDay); }
int64_t DateTime::UnixMs() const { return (ToUtc().ticks - Year1970) / (TicksPerSecond / 1000); }

// An unknown clock counts as the local one when UTC is asked for, and the other way round.
DateTime DateTime::ToUtc() const {
    return clock == Clock::Utc ? *this : FromTicks(LocalToUtc(ticks), Clock::Utc);
}
DateTime DateTime::ToLocal() const {
    return clock == Clock::Local ? *this : FromTicks(ticks + LocalOffset(ticks), Clock::Local);
}

std::string DateTime::Format(std::string_view pattern) const {
    std::string text;
    for (size_t at = 0; at < pattern.size();) {
        char letter = pattern[at];
        size_t end = std::min(pattern.find_first_not_of(letter, at), pattern.size());
        int digits = static_cast<int>(end - at);
        int part = letter == 'y'   ? Year()
                   : letter == 'M' ? Month()
                   : letter == 'd' ? Day()
                   : letter == 'H' ? Hour()
                   : letter == 'm' ? Minute()
                   : letter == 's' ? Second()
                                   : -1;
        if (part < 0) {
            text += pattern.substr(at, end - at);
        } else {
            char number[16];
            // The width only pads: May is 5 for `M` and 05 for `MM`, but `yy` still writes 2024 in
            // full.
            std::snprintf(number, sizeof number, "%0*d", std::min(digits, 4), part);
            text += number;
        }
        at = end;
    }
    return text;
}

std::string DateTime::ToIso() const {
    std::string text = Format("yyyy-MM-ddTHH:mm:ss");
    if (int64_t fraction = ticks % TicksPerSecond) {
        char digits[16];
        std::snprintf(digits, sizeof digits, ".%07d", static_cast<int>(fraction));
        text += digits;
        // 5000000 becomes .5; the fraction isn't 0 here, so the zeros of the seconds are never
        // reached.
        text.erase(text.find_last_not_of('0') + 1);
    }
    if (clock == Clock::Utc) text += 'Z';
    if (clock == Clock::Local) {
        int minutes = static_cast<int>((ticks - LocalToUtc(ticks)) / TicksPerSecond / 60);
        char offset[16];
        std::snprintf(offset, sizeof offset, "%c%02d:%02d", minutes < 0 ? '-' : '+',
                      std::abs(minutes) / 60 % 100, std::abs(minutes) % 60);
        text += offset;
    }
    return text;
}

bool DateTime::ReadIso(std::string_view given, DateTime& out) {
    std::string text(Text::Trim(given));
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, length = 0;
    const char* at = text.c_str();
    // The length check asks for leading zeros: 2024-5-1 takes 8 characters and is refused.
    if (std::sscanf(at, "%4d-%2d-%2d%n", &year, &month, &day, &length) != 3 || length != 10) return false;
    std::chrono::year_month_day date = std::chrono::year(year) / month / day;
    if (!date.ok() || year < 1) return false;
    at += length;
    if (*at == 'T' || *at == ' ') {
        int found = std::sscanf(++at, "%2d:%2d:%2d%n", &hour, &minute, &second, &length);
        if (found != 3 || length != 8) return false;
        if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return false;
        at += length;
    }
    int64_t fraction = 0;
    if (*at == '.') {
        int64_t worth = TicksPerSecond;
        // .25 gives 2 · 1000000 + 5 · 100000 ticks; once `worth` has run down to 0, further digits
        // add nothing.
        for (++at; *at >= '0' && *at <= '9'; ++at) fraction += (*at - '0') * (worth /= 10);
    }
    DateTime read(year, month, day, hour, minute, second, Clock::Unknown);
    read.ticks += fraction;
    if (*at == 'Z') {
        read.clock = Clock::Utc;
        ++at;
    } else if (*at == '+' || *at == '-') {
        int hours = 0, minutes = 0;
        if (std::sscanf(at + 1, "%2d:%2d%n", &hours, &minutes, &length) != 2 || length != 5) return false;
        // 08:30+02:00 is 06:30 in UTC, so what is ahead gets taken off.
        int64_t ahead = (hours * 60 + minutes) * 60 * TicksPerSecond * (*at == '-' ? -1 : 1);
        // The smallest date stays so in all zones.
        read = FromTicks(read.ticks - ahead, Clock::Utc).ToLocal();
        at += 1 + length;
    }
    // Text left over is an error, and `out` is written only after this check.
    if (*at) return false;
    out = read;
    return true;
}

bool Converter<DateTime>::Read(const Value& value, DateTime& out, Reader& reader) {
    return DateTime::ReadIso(value.AsText(), out) ||
           reader.Expected("a date such as 2024-05-01T08:30:00", value);
}

// A local date is written with its offset and so keeps its moment in another zone; one of unknown
// clock comes back unknown.
Value Converter<DateTime>::Write(const DateTime& from) { return from.ToIso(); }
