/*
 * Checks the decimal number type: parsing, arithmetic, rounding, comparison and conversion.
 * Results are compared as text where the places matter, because trailing zeros show in the text
 * but don't change the value. Up to 28 places are kept, digits beyond that are rounded half to
 * even, and results past the largest value throw.
 */
#include "engine/math/decimal.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

namespace {

// Throws when the text can't be parsed, so a mistyped number fails the test instead of passing as
// another value.
Decimal D(std::string_view text) { return Decimal::Parse(text).value(); }

// This is 2 to the power of 96, less 1.
constexpr auto largest = "79228162514264337593543950335";

} // namespace

TEST(Decimal, KeepsItsTextWithTrailingZeros) {
    for (const char* text : {"0", "0.00", "100.10", "-0.5", largest, "-7.9228162514264337593543950335",
                             "0.0000000000000000000000000001", "18446744073709551616.25"}) {
        EXPECT_EQ(D(text).ToText(), text);
    }
    // Zero loses its sign but keeps its places.
    EXPECT_EQ(D("-0.0").ToText(), "0.0");
    EXPECT_EQ(D(".5").ToText(), "0.5");
    // The 29th place is a lone 5, so the 8 before it stays as the even digit. In the next line a 1
    // far behind lifts the rest above one half, so digits past the limit still count.
    EXPECT_EQ(D("0.12345678901234567890123456785").ToText(), "0.1234567890123456789012345678");
    EXPECT_EQ(D("0.123456789012345678901234567850000000000000000001").ToText(), "0.1234567890123456789012345679");
    for (const char* text : {"", "-", ".", "1.2.3", "1,5", " 1", "1e3", "79228162514264337593543950336",
                             "100000000000000000000000000000000000000000000"}) {
        EXPECT_FALSE(Decimal::Parse(text)) << text;
    }
}

TEST(Decimal, CalculatesExactlyAndRoundsHalfToEven) {
    // A sum keeps the longer number of places (1.10 + 2 = 3.10) and a product adds them up (1.20 *
    // 3.0 = 3.600), as far as the digits fit. Exact halves go to the even digit: a product of half
    // a unit in the 28th place gives 0, one of one and a half units gives 2. A remainder takes the
    // sign of the left number.
    const struct {
        const char* left;
        char sign;
        const char* right;
        const char* result;
    } cases[] = {
        {"0.1", '+', "0.2", "0.3"},
        {"1.10", '+', "2", "3.10"},
        {"5", '-', "7.25", "-2.25"},
        {"1.5", '-', "1.50", "0.00"},
        {largest, '+', "0.4", largest},
        {"79228162514264337593543950334", '+', "0.5", "79228162514264337593543950334"},
        {"79228162514264337593543950333", '+', "0.5000000000000000000000000001", "79228162514264337593543950334"},
        {"1", '-', "0.0000000000000000000000000001", "0.9999999999999999999999999999"},
        {"10000000000000000000000000000", '-', "0.0000000000000000000000000001", "10000000000000000000000000000"},
        {"1.20", '*', "3.0", "3.600"},
        {"-2", '*', "0.00", "0.00"},
        {"0.00000000000001", '*', "0.000000000000005", "0.0000000000000000000000000000"},
        {"0.00000000000001", '*', "0.000000000000015", "0.0000000000000000000000000002"},
        {"1234567890123456789.5", '*', "98765432.1234567891", "121932631153787530788904141.82"},
        {"1", '/', "4", "0.25"},
        {"1.20", '/', "2", "0.60"},
        {"100", '/', "0.50", "200"},
        {"2", '/', "3", "0.6666666666666666666666666667"},
        {"-20000", '/', "3", "-6666.6666666666666666666666667"},
        {"1", '/', "48", "0.0208333333333333333333333333"},
        {"7.5", '%', "2", "1.5"},
        {"-7", '%', "2.50", "-2.00"},
        {"1", '%', largest, "1"},
        {"0.0000000000000000000000000001", '%', largest, "0.0000000000000000000000000001"},
        {largest, '%', "0.7", "0.0"},
    };
    for (const auto& [left, sign, right, result] : cases) {
        const Decimal a = D(left), b = D(right);
        const Decimal is = sign == '+'   ? a + b
                           : sign == '-' ? a - b
                           : sign == '*' ? a * b
                           : sign == '/' ? a / b
                                         : a % b;
        EXPECT_EQ(is.ToText(), result) << left << sign << right;
    }
    // The 0.4 added in the table was rounded away, but a whole 1 leads past the range.
    EXPECT_THROW(D(largest) + 1, std::overflow_error);
    EXPECT_THROW(D(largest) * D("1.1"), std::overflow_error);
    EXPECT_THROW(D(largest) / D("0.1"), std::overflow_error);
    EXPECT_THROW(D("1") / Decimal(), std::domain_error);
    EXPECT_THROW(D("1") % Decimal(), std::domain_error);
}

TEST(Decimal, RoundsToPlaces) {
    // Rounding adds no places, so 1.5 stays 1.5 at two places, while 99.999 carries over to 100.00
    // and keeps both.
    for (const auto& [text, places, result] : {std::tuple{"2.5", 0, "2"},
                                               {"3.5", 0, "4"},
                                               {"-2.345", 2, "-2.34"},
                                               {"2.3450001", 2, "2.35"},
                                               {"99.999", 2, "100.00"},
                                               {"1.5", 2, "1.5"}}) {
        EXPECT_EQ(D(text).Rounded(places).ToText(), result) << text;
    }
    // Negative numbers tell the directions apart: Floor goes down, Ceiling goes up and ToInteger
    // goes towards zero.
    EXPECT_EQ(D("-1.2").Floor(), -2);
    EXPECT_EQ(D("1.9").Floor().ToText(), "1");
    EXPECT_EQ(D("-1.9").Ceiling(), -1);
    EXPECT_EQ(D("-1.9").ToInteger(), -1);
}

TEST(Decimal, ComparesByValue) {
    EXPECT_EQ(D("1.0"), D("1"));
    EXPECT_LT(D("-1.01"), D("-1.001"));
    EXPECT_LT(D("-1"), D("0.0000000000000000000000000001"));
    // Both have the same digits and differ only in where the point stands, so comparing the digits
    // alone would find them equal.
    EXPECT_GT(D(largest), D("7922816251426433759354395033.5"));
    EXPECT_LT(D("0.3333333333333333333333333333"), D("0.3334"));
}

TEST(Decimal, TakesSignificantDigitsOfBinaryNumbers) {
    // A float gives seven significant digits, so -16777216 becomes -16777220. Below the 28th place
    // nothing is left, so 1e-30 becomes 0.
    for (const auto& [value, text] : {std::pair{123456.785f, "123456.8"},
                                      {100.10f, "100.1"},
                                      {0.1f, "0.1"},
                                      {-16777216.0f, "-16777220"},
                                      {1.0f / 3, "0.3333333"},
                                      {1e-28f, "0.0000000000000000000000000001"},
                                      {1e-30f, "0"},
                                      {0.0f, "0"}}) {
        EXPECT_EQ(Decimal(value).ToText(), text);
    }
    // The sum of the doubles is really 0.30000000000000004; fewer digits than that are taken,
    // which drops the tail.
    EXPECT_EQ(Decimal(0.1 + 0.2).ToText(), "0.3");
    EXPECT_EQ(Decimal(1e20).ToText(), "100000000000000000000");
    EXPECT_THROW(Decimal{INFINITY}, std::overflow_error);
    EXPECT_THROW(Decimal{NAN}, std::overflow_error);

    EXPECT_EQ(D("123456.80").ToFloat(), 123456.8f);
    EXPECT_EQ(D("-0.1234567890123456789012345678").ToDouble(), -0.1234567890123456789012345678);
}

TEST(Decimal, TellsWholeNumbersThatFit) {
    // The fraction is cut off, so this still fits into 64 bits. The positive number below is one
    // more than INT64_MAX and doesn't.
    EXPECT_EQ(D("-9223372036854775808.9").ToInteger(), INT64_MIN);
    EXPECT_EQ(Decimal(std::int64_t{INT64_MIN}).ToText(), "-9223372036854775808");
    EXPECT_THROW(D("9223372036854775808").ToInteger(), std::overflow_error);
}
