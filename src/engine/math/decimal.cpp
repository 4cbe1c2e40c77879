/*
 * Calculates with decimal numbers, each a whole number of up to 96 bits, a sign and a scale that
 * tells how many of its digits stand behind the point. Operations work on wider whole numbers,
 * exactly where they can, and then come back through Fit, which drops places with rounding half to
 * even. When even a result without places is too large, they throw std::overflow_error. Make is
 * the one way to build a result from raw digits and checks no range, so its callers have to.
 */
#include "engine/math/decimal.h"

#include <algorithm>
#include <array>
#include <bit>
#include <charconv>
#include <cmath>
#include <limits>
#include <stdexcept>

namespace engine {
namespace {

// __extension__ keeps pedantic compilers quiet about the 128-bit types, which aren't standard C++.
__extension__ using Digits = unsigned __int128;
__extension__ using SignedDigits = __int128;

constexpr int mostPlaces = 28;
// This number has 29 digits, so 28 places still leave room for one digit before the point, though
// not for every one.
constexpr Digits largest = (Digits{1} << 96) - 1;
constexpr auto powersOfTen = [] {
    std::array<Digits, mostPlaces + 1> powers{1};
    for (std::size_t exponent = 1; exponent < powers.size(); ++exponent) powers[exponent] = powers[exponent - 1] * 10;
    return powers;
}();

// Whole numbers of up to 192 bits, the lowest part first.
using Wide = std::array<std::uint64_t, 3>;

// Both have at most 96 bits.
Wide Product(Digits a, Digits b) {
    // Long multiplication with 64-bit parts. The high parts have at most 32 bits, so none of the
    // sums below can pass 128 bits.
    const Digits lowA = static_cast<std::uint64_t>(a), highA = a >> 64;
    const Digits lowB = static_cast<std::uint64_t>(b), highB = b >> 64;
    const Digits lowest = lowA * lowB;
    const Digits middle = (lowest >> 64) + lowA * highB + highA * lowB;
    const Digits top = (middle >> 64) + highA * highB;
    return {static_cast<std::uint64_t>(lowest), static_cast<std::uint64_t>(middle), static_cast<std::uint64_t>(top)};
}

// A carry out of the last part would be lost. The callers add numbers of at most 190 bits, so
// there is none.
Wide Sum(const Wide& a, const Wide& b) {
    Wide sum;
    Digits carried = 0;
    for (std::size_t part = 0; part < sum.size(); ++part) {
        carried += Digits{a[part]} + b[part];
        sum[part] = static_cast<std::uint64_t>(carried);
        carried >>= 64;
    }
    return sum;
}

// The first must not be less than the second, which WideSum checks with IsLess. A borrow is a
// carry of -1, which the signed shift keeps.
Wide Difference(const Wide& larger, const Wide& smaller) {
    Wide difference;
    SignedDigits carried = 0;
    for (std::size_t part = 0; part < difference.size(); ++part) {
        carried += SignedDigits{larger[part]} - smaller[part];
        difference[part] = static_cast<std::uint64_t>(carried);
        carried >>= 64;
    }
    return difference;
}

bool IsLess(const Wide& a, const Wide& b) {
    // From the highest part down, since the lowest is stored first.
    return std::lexicographical_compare(a.rbegin(), a.rend(), b.rbegin(), b.rend());
}

// Leaves the quotient in value and returns the remainder. The remainder stays below the divisor,
// so each step's quotient fits into 64 bits.
std::uint64_t DivideBy(std::uint64_t divisor, Wide& value) {
    Digits remainder = 0;
    for (auto part = value.rbegin(); part != value.rend(); ++part) {
        remainder = remainder << 64 | *part;
        *part = static_cast<std::uint64_t>(remainder / divisor);
        remainder %= divisor;
    }
    return static_cast<std::uint64_t>(remainder);
}

// Without its last digits, rounded half to even.
Wide WithoutLast(int digits, Wide value) {
    // A divisor of 10^18 still fits into the 64 bits that DivideBy takes.
    constexpr int mostAtOnce = 18;
    bool isMore = false; // than the digits that decide
    for (; digits > mostAtOnce; digits -= mostAtOnce) {
        // Of 20 digits the lowest 18 go first. If one of them isn't 0, a following 50 is more than
        // a half and rounds up instead of to even.
        isMore |= DivideBy(static_cast<std::uint64_t>(powersOfTen[mostAtOnce]), value) != 0;
    }
    const auto divisor = static_cast<std::uint64_t>(powersOfTen[static_cast<std::size_t>(digits)]);
    const std::uint64_t dropped = DivideBy(divisor, value);
    const std::uint64_t half = divisor / 2;
    const bool isOdd = value[0] & 1;
    // 25 without its last digit gives 2 and 35 gives 4. With no digits to drop the divisor is 1
    // and both dropped and half are 0, which would look like a tie and round odd numbers up; hence
    // the first condition.
    const bool isUp = divisor > 1 && (dropped > half || (dropped == half && (isMore || isOdd)));
    return isUp ? Sum(value, {1}) : value;
}

// 0 for the number 0.
int BitCount(const Wide& value) {
    for (int part = 2; part > 0; --part) {
        if (value[static_cast<std::size_t>(part)]) {
            return 64 * part + std::bit_width(value[static_cast<std::size_t>(part)]);
        }
    }
    return std::bit_width(value[0]);
}

Digits Power(int exponent) { return powersOfTen[static_cast<std::size_t>(exponent)]; }

} // namespace

struct Decimal::Arithmetic {
    static Digits DigitsOf(const Decimal& value) { return Digits{value.high} << 64 | value.low; }

    static Decimal Make(Digits digits, int scale, bool negative) {
        Decimal made;
        made.low = static_cast<std::uint64_t>(digits);
        made.high = static_cast<std::uint32_t>(digits >> 64);
        made.scale = static_cast<std::uint8_t>(scale);
        // Zero has no sign. The comparison looks at signs first and would otherwise put -0 below
        // 0.
        made.negative = negative && digits != 0;
        return made;
    }

    // Drops as few digits as make it fit.
    static Decimal Fit(const Wide& value, int scale, bool negative) {
        const int bitsTooMany = BitCount(value) - 96;
        // A digit is worth about 3.32 bits, so 0.30 digits per bit starts at or just below what is
        // needed, and the loop adds the rest.
        int dropped = std::max(scale - mostPlaces, bitsTooMany > 0 ? bitsTooMany * 30 / 100 : 0);
        for (;; ++dropped) {
            // Only places may go. Dropping a digit before the point would change the size of the
            // number.
            if (dropped > scale) throw std::overflow_error("a decimal is too large");
            // Each try starts from the full value, because rounding an already rounded number
            // could go wrong at a half.
            const Wide fitting = WithoutLast(dropped, value);
            // Rounding up may also carry into a 97th bit, which costs one more digit.
            if (BitCount(fitting) > 96) continue;
            return Make(Digits{fitting[1]} << 64 | fitting[0], scale - dropped, negative);
        }
    }
    static Decimal Fit(Digits value, int scale, bool negative) {
        if (value <= largest && scale <= mostPlaces) return Make(value, scale, negative);
        return Fit(Wide{static_cast<std::uint64_t>(value), static_cast<std::uint64_t>(value >> 64), 0}, scale,
                   negative);
    }

    static Decimal Sum(const Decimal& a, const Decimal& b) {
        // Both get the larger scale, and the result keeps it: 1.5 + 0.25 is 150 + 25 with two
        // places, or 1.75. One of the two shifts is 0.
        const int scale = std::max(a.scale, b.scale);
        const int shiftA = scale - a.scale, shiftB = scale - b.scale;
        constexpr int mostInOneGo = 9; // 96 bits and 9 digits more stay below 127 bits
        if (shiftA + shiftB > mostInOneGo) return WideSum(a, shiftA, b, shiftB, scale);
        const auto valueA = static_cast<SignedDigits>(DigitsOf(a) * Power(shiftA));
        const auto valueB = static_cast<SignedDigits>(DigitsOf(b) * Power(shiftB));
        const SignedDigits sum = (a.negative ? -valueA : valueA) + (b.negative ? -valueB : valueB);
        return Fit(static_cast<Digits>(sum < 0 ? -sum : sum), scale, sum < 0);
    }

    static Decimal WideSum(const Decimal& a, int shiftA, const Decimal& b, int shiftB, int scale) {
        const Wide valueA = Product(DigitsOf(a), Power(shiftA));
        const Wide valueB = Product(DigitsOf(b), Power(shiftB));
        // The member Sum hides the one for wide numbers, so the namespace is named.
        if (a.negative == b.negative) return Fit(engine::Sum(valueA, valueB), scale, a.negative);
        // With different signs the smaller amount is taken from the larger, whose sign the result
        // gets.
        if (IsLess(valueA, valueB)) return Fit(Difference(valueB, valueA), scale, b.negative);
        return Fit(Difference(valueA, valueB), scale, a.negative);
    }

    // Digit by digit, so that an exact result gets no more places than it needs.
    static Decimal Quotient(const Decimal& a, const Decimal& b) {
        const Digits divisor = DigitsOf(b);
        if (divisor == 0) throw std::domain_error("a decimal is divided by 0");
        const bool negative = a.negative != b.negative;
        // May start below 0, and then the loop has to bring it up to 0. For 6 / 0.25 the scale is
        // -2 and 6 / 25 gives 0, rest 6; the next digits are 2 and 4, which makes 24 with scale 0.
        int scale = a.scale - b.scale;
        Digits quotient = DigitsOf(a) / divisor;
        Digits rest = DigitsOf(a) % divisor;
        while (scale < 0 || (rest != 0 && scale < mostPlaces)) {
            const Digits longer = quotient * 10 + rest * 10 / divisor;
            // The digits are full. With a scale of 0 or more only places are lost, and the rest
            // decides the rounding.
            if (longer > largest) break;
            quotient = longer;
            rest = rest * 10 % divisor;
            ++scale;
        }
        if (scale < 0) throw std::overflow_error("a decimal is too large");
        if (rest == 0) return Make(quotient, scale, negative);
        const bool isOdd = quotient & 1;
        // The rest against half the divisor does what WithoutLast does with dropped digits. The
        // step up may pass 96 bits, which Fit then handles.
        if (rest * 2 > divisor || (rest * 2 == divisor && isOdd)) ++quotient;
        return WithoutZeros(Fit(quotient, scale, negative));
    }

    static Decimal Remainder(const Decimal& a, const Decimal& b) {
        const Digits divisor = DigitsOf(b);
        if (divisor == 0) throw std::domain_error("a decimal is divided by 0");
        Digits rest = DigitsOf(a);
        // The result has the sign of a. 7.5 % 2 becomes 75 % 20 = 15 with one place, or 1.5.
        if (a.scale >= b.scale) {
            const Wide shifted = Product(divisor, Power(a.scale - b.scale));
            // Such a divisor is larger than any a, so a itself is what remains.
            if (BitCount(shifted) > 96) return a;
            return Make(rest % (Digits{shifted[1]} << 64 | shifted[0]), a.scale, a.negative);
        }
        rest %= divisor;
        // Adds the missing places to a one by one and keeps only the remainder, so that the number
        // can't grow too long. 1 % 0.3 goes from 1 to 10 % 3 = 1 with one place, or 0.1.
        for (int digit = a.scale; digit < b.scale; ++digit) rest = rest * 10 % divisor;
        return Make(rest, b.scale, a.negative);
    }

    static Decimal WithoutZeros(const Decimal& value) {
        Digits digits = DigitsOf(value);
        int scale = value.scale;
        // Zeros before the point stay: 1.50 gives 1.5, but 100 stays 100.
        for (; scale > 0 && digits % 10 == 0; --scale) digits /= 10;
        return Make(digits, scale, value.negative);
    }

    // Cuts towards 0, so -1.5 gives -1.
    static Decimal WholePart(const Decimal& value) {
        return Make(DigitsOf(value) / Power(value.scale), 0, value.negative);
    }

    static Decimal FromBinary(double value, int significantDigits) {
        // NaN too.
        if (!(std::abs(value) < 1e29)) throw std::overflow_error("a number is too large for a decimal");
        // "d.ddde-xx", correctly rounded from the exact binary value.
        std::array<char, 40> text;
        // 0.1f with 7 digits is written as "1.000000e-01". That makes the digits 1000000 with
        // scale 7, and without zeros 0.1.
        const auto written = std::to_chars(text.data(), text.data() + text.size(), std::abs(value),
                                           std::chars_format::scientific, significantDigits - 1);
        const char* exponentSign = std::find(text.data(), written.ptr, 'e') + 1;
        std::uint64_t digits = 0;
        for (const char* at = text.data(); at != exponentSign - 1; ++at) {
            if (*at != '.') digits = digits * 10 + static_cast<std::uint64_t>(*at - '0');
        }
        int exponent = 0;
        // from_chars doesn't take a plus sign, so it starts behind the sign, which is read on its
        // own.
        std::from_chars(exponentSign + 1, written.ptr, exponent);
        if (*exponentSign == '-') exponent = -exponent;

        const int scale = significantDigits - 1 - exponent;
        // Such a number is below 1e-29 and would round to 0 anyway.
        if (digits == 0 || scale > mostPlaces + significantDigits) return {};
        // A negative scale stands for zeros before the point, which are multiplied in because a
        // Decimal can't store it.
        if (scale < 0) return Fit(Product(digits, Power(-scale)), 0, value < 0);
        return WithoutZeros(Fit(digits, scale, value < 0));
    }
};

// So few digits hide the binary error: 0.1f becomes 0.1 and not 0.10000000149. Values from 1e29 on
// and NaN throw.
Decimal::Decimal(float value) : Decimal(Arithmetic::FromBinary(value, 7)) {}
Decimal::Decimal(double value) : Decimal(Arithmetic::FromBinary(value, 15)) {}

std::optional<Decimal> Decimal::Parse(std::string_view text) {
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    // At least one digit is needed, so "-" and "." fail, while ".5" and "5." are read.
    if (text.find_first_of("0123456789") == text.npos) return std::nullopt;

    Digits digits = 0;
    int scale = 0;
    bool isBehindPoint = false;
    for (const char letter : text) {
        if (letter == '.' && !isBehindPoint) {
            isBehindPoint = true;
            continue;
        }
        if (letter < '0' || letter > '9') return std::nullopt;
        const auto digit = static_cast<Digits>(letter - '0');
        // Up to this limit another digit surely fits into 128 bits. More digits than a Decimal
        // holds are collected, so that Fit rounds only once.
        if (digits < Power(mostPlaces) * 100'000'000) {
            digits = digits * 10 + digit;
            if (isBehindPoint) ++scale;
        } else if (!isBehindPoint) {
            return std::nullopt;
        } else if (digit != 0) {
            digits |= 1; // far behind what is kept, it only tells that the text is above a half
        }
    }
    try {
        // Places beyond the 28th are rounded off, and only a number that is too large fails.
        return Arithmetic::Fit(digits, scale, negative);
    } catch (const std::overflow_error&) {
        return std::nullopt;
    }
}

std::string Decimal::ToText() const {
    // Sign, a zero before the point, 29 digits and the point.
    std::array<char, 32> text;
    char* at = text.data() + text.size();
    Digits digits = Arithmetic::DigitsOf(*this);
    // Writes from the end of the buffer backwards. The loop goes on until the place before the
    // point is written: 5 with scale 2 gives "0.05", and 0 gives "0". Zeros at the end stay, as in
    // "1.50".
    for (int place = 0; digits != 0 || place <= scale; ++place) {
        if (place == scale && place > 0) *--at = '.';
        // Division in 64 bits is much cheaper, so it takes over as soon as the rest fits.
        if (digits <= std::numeric_limits<std::uint64_t>::max()) {
            *--at = static_cast<char>('0' + static_cast<std::uint64_t>(digits) % 10);
            digits = static_cast<std::uint64_t>(digits) / 10;
        } else {
            *--at = static_cast<char>('0' + static_cast<int>(digits % 10));
            digits /= 10;
        }
    }
    if (negative) *--at = '-';
    return {at, text.data() + text.size()};
}

double Decimal::ToDouble() const {
    // Whole numbers up to 2^53 and powers of ten up to 10^22 are exact in a double, so the one
    // division rounds just once. Everything else goes through the text, which from_chars rounds
    // correctly.
    constexpr std::uint64_t exactlyKnown = std::uint64_t{1} << 53;
    constexpr int exactPower = 22;
    if (high == 0 && low <= exactlyKnown && scale <= exactPower) {
        const double value = static_cast<double>(low) / static_cast<double>(Power(scale));
        return negative ? -value : value;
    }
    const std::string text = ToText();
    double value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

float Decimal::ToFloat() const { return static_cast<float>(ToDouble()); }

// Cuts off the places, towards 0.
std::int64_t Decimal::ToInteger() const {
    const Digits whole = Arithmetic::DigitsOf(*this) / Power(scale);
    constexpr Digits limit = Digits{1} << 63;
    // The negative side reaches one further, to -2^63.
    if (whole >= limit + (negative ? 1 : 0)) throw std::overflow_error("a decimal is too large for an integer");
    const auto bits = static_cast<std::uint64_t>(whole);
    // Negated without a sign, where wrapping is defined; -2^63 has no positive counterpart in 64
    // bits.
    return static_cast<std::int64_t>(negative ? 0 - bits : bits);
}

Decimal Decimal::operator-() const { return Arithmetic::Make(Arithmetic::DigitsOf(*this), scale, !negative); }
Decimal Decimal::operator+(const Decimal& other) const { return Arithmetic::Sum(*this, other); }
Decimal Decimal::operator-(const Decimal& other) const { return Arithmetic::Sum(*this, -other); }
Decimal Decimal::operator/(const Decimal& other) const { return Arithmetic::Quotient(*this, other); }
Decimal Decimal::operator%(const Decimal& other) const { return Arithmetic::Remainder(*this, other); }

Decimal Decimal::operator*(const Decimal& other) const {
    const bool isNegative = negative != other.negative;
    // Digits of 64 bits each have a product that fits into 128, which saves the wide way. The
    // scales add up: 1.5 * 0.25 is 15 * 25 = 375 with three places.
    if (high == 0 && other.high == 0) return Arithmetic::Fit(Digits{low} * other.low, scale + other.scale, isNegative);
    const Wide product = Product(Arithmetic::DigitsOf(*this), Arithmetic::DigitsOf(other));
    return Arithmetic::Fit(product, scale + other.scale, isNegative);
}

Decimal Decimal::Rounded(int places) const {
    // Nothing to drop, and no zeros are added. Below, negative places count as 0.
    if (places >= scale) return *this;
    const Digits digits = Arithmetic::DigitsOf(*this);
    const Wide value{static_cast<std::uint64_t>(digits), static_cast<std::uint64_t>(digits >> 64), 0};
    return Arithmetic::Fit(WithoutLast(scale - std::max(places, 0), value), std::max(places, 0), negative);
}

Decimal Decimal::Floor() const {
    const Decimal whole = Arithmetic::WholePart(*this);
    // The whole part of a negative number lies above it: -1.5 gives -1, so one less is right.
    return whole > *this ? whole - 1 : whole;
}

// The floor seen from the other side: 1.2 turns into -1.2, then -2, then 2.
Decimal Decimal::Ceiling() const { return -(-*this).Floor(); }
Decimal Decimal::Absolute() const { return negative ? -*this : *this; }

std::strong_ordering Decimal::operator<=>(const Decimal& other) const {
    if (negative != other.negative) return other.negative <=> negative;
    // Of two negative numbers the one with the larger amount is the smaller, so they change
    // places.
    const auto& larger = negative ? other : *this;
    const auto& smaller = negative ? *this : other;
    const Digits a = Arithmetic::DigitsOf(larger), b = Arithmetic::DigitsOf(smaller);
    if (larger.scale == smaller.scale) return a <=> b;
    const Digits powerA = Power(larger.scale), powerB = Power(smaller.scale);
    if (const auto whole = a / powerA <=> b / powerB; whole != 0) return whole;
    // With equal whole parts the places are compared, both brought to 28: 1.5 against 1.25 is 5 *
    // 10^27 against 25 * 10^26. Scaling up the whole numbers instead could pass 128 bits.
    return a % powerA * Power(mostPlaces - larger.scale) <=> b % powerB * Power(mostPlaces - smaller.scale);
}

} // namespace engine
