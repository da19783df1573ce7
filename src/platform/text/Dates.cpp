/*
 * Turns texts into moments and back. Read takes the text apart with Reader, lets FromParts check
 * the ranges, and only then adds the fraction and the offset from UTC; a text without an offset
 * counts as UTC. ReadExact accepts just what Text would write.
 */
#include "platform/text/Dates.h"

#include <fmt/format.h>

#include <charconv>

namespace Dates {

using namespace std::chrono;

namespace {

constexpr hours kGameClockOffset{8};

/// Reads a text from its beginning, piece by piece.
class Reader {
public:
    explicit Reader(std::string_view text) : rest(text) {}

    bool AtEnd() const { return rest.empty(); }

    // Takes one character if it is among those given; otherwise nothing moves, so optional parts
    // can be tried in turn.
    bool Take(std::string_view anyOf) {
        if (rest.empty() || anyOf.find(rest.front()) == std::string_view::npos) return false;
        rest.remove_prefix(1);
        return true;
    }

    bool TakeNumber(int& value, std::size_t maximumDigits) {
        // When digits run to the end the search gives npos, which min turns into the length. The
        // whole run is measured: 12345 with a maximum of 4 is refused, not cut.
        const auto digits = std::min(rest.find_first_not_of("0123456789"), rest.size());
        if (digits == 0 || digits > maximumDigits) return false;
        std::from_chars(rest.data(), rest.data() + digits, value);
        rest.remove_prefix(digits);
        return true;
    }

    /// The digits after a decimal point; three of them count.
    milliseconds TakeFraction() {
        // For 2579 the sum is 200 + 50 + 7 = 257; by the fourth digit the scale is 0, so it is
        // consumed without counting.
        int count = 0, scale = 100;
        while (!rest.empty() && rest.front() >= '0' && rest.front() <= '9') {
            count += (rest.front() - '0') * scale;
            scale /= 10;
            rest.remove_prefix(1);
        }
        return milliseconds(count);
    }

    void SkipBlanks() {
        while (Take(" ")) {
        }
    }

private:
    std::string_view rest;
};

}  // namespace

int DaysInMonth(int year, int month) {
    const auto last = std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

std::optional<DateTime> FromParts(const Parts& parts) {
    const auto within = [](int value, int low, int high) { return value >= low && value <= high; };
    // The order matters: DaysInMonth is asked only once year and month are known to be valid.
    if (!within(parts.year, 1, 9999) || !within(parts.month, 1, 12) ||
        !within(parts.day, 1, DaysInMonth(parts.year, parts.month)) || !within(parts.hour, 0, 23) ||
        !within(parts.minute, 0, 59) || !within(parts.second, 0, 59)) {
        return {};
    }
    const auto date =
        year(parts.year) / month(static_cast<unsigned>(parts.month)) / day(static_cast<unsigned>(parts.day));
    return sys_days(date) + hours(parts.hour) + minutes(parts.minute) + seconds(parts.second);
}

Parts ToParts(DateTime moment) {
    // Rounds down, also before 1970: one second before the epoch is 23:59:59 on 1969-12-31, where
    // truncation would give the wrong day and a negative time.
    const auto midnight = floor<days>(moment);
    const year_month_day date(midnight);
    const hh_mm_ss time(floor<seconds>(moment - midnight));
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            static_cast<int>(time.hours().count()),
            static_cast<int>(time.minutes().count()),
            static_cast<int>(time.seconds().count())};
}

std::string Text(DateTime moment) {
    const auto [year, month, day, hour, minute, second] = ToParts(moment);
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", year, month, day, hour, minute, second);
}

std::optional<DateTime> ReadExact(std::string_view text) {
    const auto moment = Read(text);
    // Writing the moment out again refuses missing zeros, a T, fractions and offsets, such as
    // 2024-5-1 or 2024-05-01T08:00:00.
    return moment && Text(*moment) == text ? moment : std::nullopt;
}

std::optional<DateTime> Read(std::string_view text) {
    Reader reader(text);
    Parts parts;
    // Kept out of the parts, as an offset may carry the moment into another day after the ranges
    // are checked.
    milliseconds beyond{0};
    reader.SkipBlanks();
    if (!reader.TakeNumber(parts.year, 4) || !reader.Take("-/") || !reader.TakeNumber(parts.month, 2) ||
        !reader.Take("-/") || !reader.TakeNumber(parts.day, 2)) {
        return {};
    }
    // A single blank or T at the very end still leaves a date alone.
    if (reader.Take("T ") && !reader.AtEnd()) {
        reader.SkipBlanks();
        if (!reader.TakeNumber(parts.hour, 2) || !reader.Take(":") || !reader.TakeNumber(parts.minute, 2)) return {};
        if (reader.Take(":") && !reader.TakeNumber(parts.second, 2)) return {};
        if (reader.Take(".")) beyond = reader.TakeFraction();
        const bool east = reader.Take("+");
        if (east || reader.Take("-")) {
            int offsetHours = 0, offsetMinutes = 0;
            if (!reader.TakeNumber(offsetHours, 2)) return {};
            // Minutes need the colon: +08 and +08:00 are read, while +0800 is a run of four digits
            // and refused.
            if (reader.Take(":") && !reader.TakeNumber(offsetMinutes, 2)) return {};
            const auto offset = hours(offsetHours) + minutes(offsetMinutes);
            // East of UTC clocks are ahead, so 00:30+02:00 on 1 May becomes 22:30 on 30 April.
            beyond += east ? -offset : offset;
        } else {
            reader.Take("Z");
        }
    }
    reader.SkipBlanks();
    const auto moment = FromParts(parts);
    // Anything left over makes the whole text invalid.
    if (!moment || !reader.AtEnd()) return {};
    return *moment + beyond;
}

sys_days GameDay(DateTime moment) {
    // The day changes at 16:00 UTC: 17:00 on 1 May plus 8 hours is 01:00 on 2 May.
    return floor<days>(moment + kGameClockOffset);
}

}  // namespace Dates
