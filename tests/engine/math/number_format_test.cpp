/*
 * Formats decimals and floating-point numbers by pattern, once with the default English signs and
 * once with German ones, and compares the text.
 */
#include "engine/math/number_format.h"

#include <gtest/gtest.h>

#include <limits>

using namespace engine;

TEST(FormatNumber, FollowsPatternAndLanguage) {
    const NumberFormat german{.point = ",", .groupSeparator = "."};
    // The 12.25 row shows that halves round away from zero, and -0.004 that a number rounded to
    // zero loses its minus. A # drops a digit that is not needed, so 0.04 leaves nothing at all
    // under ".#". An empty pattern keeps the digits as parsed, with the trailing zero of 100.10.
    const struct {
        const char* number;
        const char* pattern;
        const char* english;
        const char* german;
    } cases[] = {
        {"1234.5", "n2", "1,234.50", "1.234,50"},
        {"1234567", "n0", "1,234,567", "1.234.567"},
        {"-999.995", "n2", "-1,000.00", "-1.000,00"},
        {"-0.004", "n2", "0.00", "0,00"},
        {"0.5", ".#", ".5", ",5"},
        {"2", ".#", "2", "2"},
        {"0.04", ".#", "", ""},
        {"12.25", ".#", "12.3", "12,3"},
        {"0.1234567", "0.#####", "0.12346", "0,12346"},
        {"7", "0.#####", "7", "7"},
        {"1234.5", "#,##0.00", "1,234.50", "1.234,50"},
        {"100.10", "", "100.10", "100,10"},
        {"79228162514264337593543950335", "n1", "79,228,162,514,264,337,593,543,950,335.0",
         "79.228.162.514.264.337.593.543.950.335,0"},
    };
    for (const auto& [number, pattern, english, inGerman] : cases) {
        // Parsing from text keeps the exact digits, which a float would not. The result is
        // dereferenced unchecked, so each number in the table has to parse.
        const Decimal value = *Decimal::Parse(number);
        EXPECT_EQ(FormatNumber(value, pattern), english) << number << " " << pattern;
        EXPECT_EQ(FormatNumber(value, pattern, german), inGerman) << number << " " << pattern;
    }
    EXPECT_EQ(FormatNumber(0.1f, "0.#####"), "0.1");
    EXPECT_EQ(FormatNumber(1234.5678, "n1"), "1,234.6");
    EXPECT_EQ(FormatNumber(-std::numeric_limits<float>::infinity(), "n2"), "-∞");
}
