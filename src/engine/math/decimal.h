#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A decimal number for money and days: 96 bits of digits with 0 to 28 of them after the point. It keeps its trailing
// zeros (100.10 prints so) and rounds half to even. Results that are too large throw std::overflow_error.
class Decimal {
public:
    constexpr Decimal() = default;
    constexpr Decimal(std::int32_t value) : Decimal(std::int64_t{value}) {}
    constexpr Decimal(std::int64_t value)
        : low(value < 0 ? 0 - static_cast<std::uint64_t>(value) : static_cast<std::uint64_t>(value)),
          negative(value < 0) {}
    // Keep 7 and 15 significant digits.
    explicit Decimal(float value);
    explicit Decimal(double value);

    static std::optional<Decimal> Parse(std::string_view text);
    std::string ToText() const;
    float ToFloat() const;
    double ToDouble() const;
    // Drops what stands after the point.
    std::int64_t ToInteger() const;

    Decimal operator-() const;
    Decimal operator+(const Decimal& other) const;
    Decimal operator-(const Decimal& other) const;
    Decimal operator*(const Decimal& other) const;
    Decimal operator/(const Decimal& other) const; // throws std::domain_error for 0
    Decimal operator%(const Decimal& other) const; // with the sign of the left side
    Decimal& operator+=(const Decimal& other) { return *this = *this + other; }
    Decimal& operator-=(const Decimal& other) { return *this = *this - other; }
    Decimal& operator*=(const Decimal& other) { return *this = *this * other; }
    Decimal& operator/=(const Decimal& other) { return *this = *this / other; }

    Decimal Rounded(int places) const;
    Decimal Floor() const;
    Decimal Ceiling() const;
    Decimal Absolute() const;

    // By value: 1.0 equals 1.
    std::strong_ordering operator<=>(const Decimal& other) const;
    bool operator==(const Decimal& other) const { return (*this <=> other) == 0; }

private:
    struct Arithmetic;

    std::uint64_t low = 0;
    std::uint32_t high = 0;
    std::uint8_t scale = 0;
    bool negative = false;
};

} // namespace engine
