#pragma once

#include "engine/Convert.h"

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A date and time of day as a calendar and a clock show them. The first moment of the year 1 unless set.
class DateTime {
public:
    // Whose clock it is. Comparisons look at what the clocks show.
    enum class Clock { Unknown, Utc, Local };

    static constexpr int64_t TicksPerSecond = 10'000'000;

    DateTime() = default;
    // The 31st of April is the 1st of May.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             Clock clock = Clock::Local);
    static DateTime FromUnixMs(int64_t milliseconds);   // local
    static DateTime FromTicks(int64_t ticks, Clock clock);

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return static_cast<int>(ticks / TicksPerSecond / 3600 % 24); }
    int Minute() const { return static_cast<int>(ticks / TicksPerSecond / 60 % 60); }
    int Second() const { return static_cast<int>(ticks / TicksPerSecond % 60); }
    int64_t Ticks() const { return ticks; }   // since the first moment of the year 1
    Clock WhoseClock() const { return clock; }

    DateTime AddSeconds(double seconds) const;
    DateTime AddDays(int days) const;
    DateTime AtHour(int hour) const;   // of the same day
    // Whole days from 1970-01-01 by the same clock.
    int DayNumber() const;
    int64_t UnixMs() const;
    DateTime ToUtc() const;
    DateTime ToLocal() const;

    // "yyyy.MM.dd HH:mm:ss", "M", "d": two letters give a leading zero; other signs stand for themselves.
    std::string Format(std::string_view pattern) const;
    // "2024-05-01T08:30:00.25+08:00", with Z for UTC and nothing for an unknown clock.
    std::string ToIso() const;
    // Of a time with an offset it takes the local one. False for anything else than such a text.
    static bool ReadIso(std::string_view text, DateTime& out);

    std::strong_ordering operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }
    bool operator==(const DateTime& other) const { return ticks == other.ticks; }

    // The local clock follows this many minutes ahead of UTC instead of the system's rules.
    static void FixZone(int minutes);
    static void FollowSystemZone();

private:
    int64_t ticks = 0;
    Clock clock = Clock::Unknown;
};

DECLARE_CONVERTER(DateTime);   // in files in ISO 8601 form
