#pragma once

#include <string_view>

// Names as they are written in the sources, known to the compiler.
namespace engine::detail {

template <class T>
consteval std::string_view ClassName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    if (const auto colons = text.rfind("::"); colons != text.npos) text.remove_prefix(colons + 2);
    return text;
}

// Of a pointer to a member, or of a member of an enumeration.
template <auto member>
consteval std::string_view MemberName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("member = ") + 9);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
}

} // namespace engine::detail
