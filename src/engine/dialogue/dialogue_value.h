#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/localisation/localised_string.h"
#include "engine/math/decimal.h"
#include "engine/reflection/enum_table.h"

namespace engine {

// What is wrong with a value or a call in a script.
class DialogueError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// What scripts calculate with: numbers, texts and truth values. A variable that nobody has set is empty and counts as
// 0, no text or false, whichever is wanted.
class DialogueValue {
public:
    DialogueValue() = default;
    DialogueValue(bool truth) : value(truth) {}
    DialogueValue(std::int32_t number) : value(Decimal(number)) {}
    DialogueValue(float number) : value(Decimal(number)) {}
    DialogueValue(Decimal number) : value(number) {}
    DialogueValue(std::string text) : value(std::move(text)) {}
    DialogueValue(const char* text) : value(std::string(text)) {}

    // As bool, std::int32_t, float, Decimal, std::string or an enumeration. Throws DialogueError when it is none: whole
    // numbers are ints, numbers are also texts, texts with a number are also decimals, and enumerations are texts with
    // the names of members.
    template <class T>
    T As() const {
        if constexpr (std::is_enum_v<T>) {
            return static_cast<T>(MemberOf(EnumTableOf<T>()));
        } else {
            T read{};
            Read(read);
            return read;
        }
    }

    // Both have to be of one kind.
    bool Equals(const DialogueValue& other) const;

    TextArgument ToTextArgument() const;
    std::string Written() const; // as scripts write it

private:
    using Alternatives = std::variant<std::monostate, bool, Decimal, std::string>;

    void Read(bool& truth) const;
    void Read(std::int32_t& number) const;
    void Read(float& number) const;
    void Read(Decimal& number) const;
    void Read(std::string& text) const;
    std::int32_t MemberOf(const EnumTable& enumeration) const;
    const Decimal& Number() const;
    [[noreturn]] void Refuse(std::string_view wanted) const;

    Alternatives value;
};

} // namespace engine
