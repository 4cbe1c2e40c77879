/*
 * Applies a language's customs to text: capitals at the start of words, and dates and times
 * written after a pattern. Both methods build a new string from the locale's fields and leave the
 * locale unchanged. Text is UTF-8 and is handled byte by byte, so letters of two bytes need care.
 */
#include "engine/localisation/locale.h"

#include <locale.h>
#include <wctype.h>

#include <algorithm>

#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

// The same on all machines.
wchar_t UpperCase(wchar_t letter) {
    static const locale_t anyLanguage = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    // Where the system lacks this locale, newlocale gives null and letters stay as they are.
    return anyLanguage ? static_cast<wchar_t>(towupper_l(static_cast<wint_t>(letter), anyLanguage)) : letter;
}

// Alphabets with capital letters take one byte or two, but for some rare ones, which stay as they are.
void Capitalise(std::string& text, std::size_t at) {
    const auto first = static_cast<unsigned char>(text[at]);
    if (first < 0x80) {
        text[at] = static_cast<char>(UpperCase(first));
    } else if ((first & 0xE0) == 0xC0 && at + 1 < text.size()) {
        // Joins the bits of both bytes: C3 A9 (é) is E9, its capital is C9, and that is written
        // back as C3 89 (É).
        const wchar_t letter = UpperCase((first & 0x1F) << 6 | (text[at + 1] & 0x3F));
        if (letter < 0x80 || letter >= 0x800) return;
        text[at] = static_cast<char>(0xC0 | letter >> 6);
        text[at + 1] = static_cast<char>(0x80 | (letter & 0x3F));
    }
}

std::string TwoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

} // namespace

std::string Locale::ToTitleCase(std::string_view text) const {
    std::string result(text);
    for (std::size_t at = 0; at < result.size(); ++at) {
        if (at > 0 && std::string_view(" -(").find(result[at - 1]) == std::string_view::npos) continue;
        if (hasDottedCapitalI && result[at] == 'i') {
            // Adds a byte. The next round sees that second byte, which follows no word separator,
            // and skips it.
            result.replace(at, 1, "İ");
        } else {
            Capitalise(result, at);
        }
    }
    return result;
}

std::string Locale::FormatTime(const std::tm& time, std::string_view pattern) const {
    // Hours 0 and 12 both give 12, and 13 gives 1.
    const int hour = time.tm_hour % 12 == 0 ? 12 : time.tm_hour % 12;
    std::string result;
    while (!pattern.empty()) {
        const char sign = pattern.front();
        // The length of the run of equal signs, which chooses the form: at 14:05, "h:mm tt" gives
        // "2:05 PM" with the default signs.
        const std::size_t count = std::min(pattern.find_first_not_of(sign), pattern.size());
        const auto add = [&](int number) { result += count > 1 ? TwoDigits(number) : std::to_string(number); };
        switch (sign) {
            case 'd':
                add(time.tm_mday);
                break;
            case 'M':
                add(time.tm_mon + 1);
                break;
            case 'y':
                // tm_year counts from 1900: 124 gives 2024 for "yyyy" and 24 for "yy".
                add(count > 2 ? time.tm_year + 1900 : time.tm_year % 100);
                break;
            case 'H':
                add(time.tm_hour);
                break;
            case 'h':
                add(hour);
                break;
            case 'm':
                add(time.tm_min);
                break;
            case 's':
                add(time.tm_sec);
                break;
            case 't':
                // A run gives the sign once, so "t" and "tt" read the same.
                result += time.tm_hour < 12 ? morning : afternoon;
                break;
            case ':':
                result += timeSeparator;
                break;
            default:
                result += pattern.substr(0, count);
        }
        pattern.remove_prefix(count);
    }
    return result;
}

void Locale::Describe(TypeBuilder<Locale>& type) {
    type.Base<DataAsset>();
    type.Fields<&Locale::identifier, &Locale::cultureName, &Locale::nativeName, &Locale::isNeutral, &Locale::parent,
                &Locale::isFallback, &Locale::hasDottedCapitalI, &Locale::numberFormat, &Locale::dateTimePattern,
                &Locale::timeSeparator, &Locale::morning, &Locale::afternoon>();
}

} // namespace engine
