#pragma once

#include <string>
#include <string_view>

#include "engine/math/decimal.h"

namespace engine {

template <class T>
class TypeBuilder;

// How a language writes numbers.
struct NumberFormat {
    std::string point = ".";
    std::string groupSeparator = ",";

    bool operator==(const NumberFormat&) const = default;
    static void Describe(TypeBuilder<NumberFormat>& type);
};

// The pattern is "n2" for groups of three digits and two digits after the point, or spells the digits out: 0 is always
// there, # only where the number has one ("0.#" and "#,##0.00"; ".#" writes 0 as nothing). None writes all that the
// number has. Halves are rounded away from zero.
std::string FormatNumber(const Decimal& number, std::string_view pattern = {}, const NumberFormat& format = {});
// With 7 and 15 significant digits; "∞" for what no decimal can hold.
std::string FormatNumber(float number, std::string_view pattern = {}, const NumberFormat& format = {});
std::string FormatNumber(double number, std::string_view pattern = {}, const NumberFormat& format = {});
inline std::string FormatNumber(int number, std::string_view pattern = {}, const NumberFormat& format = {}) {
    return FormatNumber(Decimal(number), pattern, format);
}

} // namespace engine
