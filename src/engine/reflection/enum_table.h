#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/reflection/names.h"

namespace engine {

// The names of an enumeration's members. It stands beside the enumeration as
//     inline EnumTable Describe(ItemType) { return EnumTable::Of<ItemType::NONE, ...>(EnumTable::FLAGS); }
class EnumTable {
public:
    enum Use { PLAIN, FLAGS };
    struct Member {
        template <class Enum>
        requires std::is_enum_v<Enum> Member(std::string_view name, Enum value)
            : name(name), value(static_cast<std::int32_t>(value)) {}
        std::string_view name;
        std::int32_t value;
    };

    // Under the names that they have in the sources.
    template <auto first, auto... others>
    static EnumTable Of(Use use = PLAIN) {
        return {detail::ClassName<decltype(first)>(),
                {{detail::MemberName<first>(), first}, {detail::MemberName<others>(), others}...},
                use};
    }
    EnumTable(std::string_view name, std::initializer_list<Member> members, Use use = PLAIN)
        : name(name), members(members), use(use) {}

    // Reads a member's name or number; for flags also a list of names separated by commas.
    std::optional<std::int32_t> Parse(std::string_view text) const;
    // The member's name, the names of the set flags, or the number when it has no name.
    std::string NameOf(std::int32_t value) const;

    std::string_view name;
    std::vector<Member> members;
    Use use;
};

template <class Enum>
const EnumTable& EnumTableOf() {
    static const EnumTable table = Describe(Enum{});
    return table;
}

template <class Enum>
std::string NameOf(Enum value) {
    return EnumTableOf<Enum>().NameOf(static_cast<std::int32_t>(value));
}

template <class Enum>
std::optional<Enum> ParseEnum(std::string_view text) {
    const auto value = EnumTableOf<Enum>().Parse(text);
    return value ? std::optional(static_cast<Enum>(*value)) : std::nullopt;
}

} // namespace engine
