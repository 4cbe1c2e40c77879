/*
 * Writes numbers as text by a pattern and the signs of a language. Binary numbers become a Decimal
 * first, so that one function does all the formatting. It works on the digits as text: they are
 * rounded without the point, split into whole and fraction, trimmed and padded to the counts read
 * from the pattern, and joined with separators and sign.
 */
#include "engine/math/number_format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

struct DigitCounts {
    std::size_t leastBefore = 1;
    std::size_t leastAfter = 0;
    std::size_t mostAfter = 28;
    bool hasGroups = false;
};

DigitCounts ReadPattern(std::string_view pattern) {
    if (pattern.empty()) return {};
    if (pattern.front() == 'n' || pattern.front() == 'N') {
        std::size_t places = 2;
        // Without digits after the letter, from_chars leaves the 2 as it is.
        std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), places);
        return {.leastAfter = places, .mostAfter = places, .hasGroups = true};
    }
    const std::string_view before = pattern.substr(0, pattern.find('.'));
    // Without a point the start is capped at the end of the pattern, which gives an empty text
    // instead of an exception.
    const std::string_view after = pattern.substr(std::min(pattern.size(), before.size() + 1));
    const auto count = [](std::string_view text, char sign) {
        return static_cast<std::size_t>(std::count(text.begin(), text.end(), sign));
    };
    // "#,##0.00" gives at least 1 digit before the point, exactly 2 after it, and groups.
    return {.leastBefore = count(before, '0'),
            .leastAfter = count(after, '0'),
            .mostAfter = count(after, '0') + count(after, '#'),
            .hasGroups = before.find(',') != before.npos};
}

// Digits with the point left out, of which places stand after it.
void Round(std::string& digits, std::size_t& places, std::size_t most) {
    if (places <= most) return;
    // The first dropped digit decides alone, and the sign plays no part. 9.995 with two places
    // arrives as 9995 with 3 places: 999 carries over to 1000, which is 10.00.
    const bool isUp = digits[digits.size() - (places - most)] >= '5';
    digits.resize(digits.size() - (places - most));
    places = most;
    if (!isUp) return;
    auto digit = digits.rbegin();
    for (; digit != digits.rend() && *digit == '9'; ++digit) *digit = '0';
    digit == digits.rend() ? void(digits.insert(0, 1, '1')) : void(++*digit);
}

void AddGroups(std::string& whole, const std::string& separator) {
    // Goes from the right, so the positions still to come don't shift: 1234567 becomes 1234,567
    // and then 1,234,567.
    for (std::size_t at = whole.size(); at > 3;) whole.insert(at -= 3, separator);
}

template <class Binary>
std::string FormatBinary(Binary number, std::string_view pattern, const NumberFormat& format) {
    // Just below the largest 96-bit number, about 7.92e28, beyond which a Decimal would throw.
    constexpr Binary limit = 7.9e28f;
    if (std::isnan(number)) return "NaN";
    if (std::abs(number) >= limit) return number < 0 ? "-∞" : "∞";
    return FormatNumber(Decimal(number), pattern, format);
}

} // namespace

std::string FormatNumber(float number, std::string_view pattern, const NumberFormat& format) {
    return FormatBinary(number, pattern, format);
}

std::string FormatNumber(double number, std::string_view pattern, const NumberFormat& format) {
    return FormatBinary(number, pattern, format);
}

std::string FormatNumber(const Decimal& number, std::string_view pattern, const NumberFormat& format) {
    const DigitCounts counts = ReadPattern(pattern);
    std::string digits = number.Absolute().ToText();
    const std::size_t point = std::min(digits.find('.'), digits.size());
    // 12.50 has its point at 2 and 5 characters, so 2 places. Without a point this gives 0.
    std::size_t places = digits.size() - std::min(point + 1, digits.size());
    std::erase(digits, '.');
    Round(digits, places, counts.mostAfter);

    std::string whole = digits.substr(0, digits.size() - places);
    std::string fraction = digits.substr(digits.size() - places);
    // Even a single 0 goes, so that the pattern alone decides whether one is put back.
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    if (whole.size() < counts.leastBefore) whole.insert(0, counts.leastBefore - whole.size(), '0');
    if (!pattern.empty()) fraction.resize(fraction.find_last_not_of('0') + 1);
    if (fraction.size() < counts.leastAfter) fraction.resize(counts.leastAfter, '0');

    // Tested after rounding, so that -0.004 with "0.00" is written without a minus.
    const bool isZero = digits.find_first_not_of('0') == digits.npos;
    if (counts.hasGroups) AddGroups(whole, format.groupSeparator);
    return (number < Decimal() && !isZero ? "-" : "") + whole + (fraction.empty() ? "" : format.point + fraction);
}

void NumberFormat::Describe(TypeBuilder<NumberFormat>& type) {
    type.Fields<&NumberFormat::point, &NumberFormat::groupSeparator>();
}

} // namespace engine
