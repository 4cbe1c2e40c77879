/*
 * Turns the values of scripts into the types that C++ code asks for, compares them and writes them
 * out. As calls the Read for its type, and there an empty value comes out as false, 0 or no text.
 * What doesn't fit ends in Refuse, which throws a DialogueError that quotes the value as Written
 * shows it, as in "3 is neither true nor false".
 */
#include "engine/dialogue/dialogue_value.h"

#include <limits>

namespace engine {
namespace {

// 3.0 is 3, and 2.50 is 2.5.
std::string WithoutZeros(const Decimal& number) {
    std::string text = number.ToText();
    // Without a point the zeros count: 100 would shrink to 1.
    if (text.find('.') == text.npos) return text;
    text.resize(text.find_last_not_of('0') + 1);
    if (text.back() == '.') text.pop_back();
    return text;
}

} // namespace

void DialogueValue::Read(bool& truth) const {
    if (value.index() == 0) return;
    if (!std::holds_alternative<bool>(value)) Refuse("neither true nor false");
    truth = std::get<bool>(value);
}

void DialogueValue::Read(std::int32_t& number) const {
    using Limits = std::numeric_limits<std::int32_t>;
    const Decimal& exact = Number();
    // The range has to be checked before the cast, which would otherwise cut the number. 2.5 and
    // 3000000000 are both refused.
    if (exact != exact.Floor() || exact < Limits::min() || exact > Limits::max()) Refuse("no whole number");
    number = static_cast<std::int32_t>(exact.ToInteger());
}

void DialogueValue::Read(float& number) const { number = Number().ToFloat(); }

void DialogueValue::Read(Decimal& number) const {
    const auto* text = std::get_if<std::string>(&value);
    const auto parsed = text ? Decimal::Parse(*text) : Number();
    if (!parsed) Refuse("no number");
    number = *parsed;
}

void DialogueValue::Read(std::string& text) const {
    if (const auto* number = std::get_if<Decimal>(&value)) {
        text = WithoutZeros(*number);
    } else if (const auto* own = std::get_if<std::string>(&value)) {
        text = *own;
    } else if (value.index() != 0) {
        Refuse("no text");
    }
}

std::int32_t DialogueValue::MemberOf(const EnumTable& enumeration) const {
    const auto* text = std::get_if<std::string>(&value);
    // A text of digits, signs, commas and spaces alone, such as "3", is refused before Parse sees
    // it, so scripts reach members by their names.
    const bool hasName = text && text->find_first_not_of("0123456789+-, ") != text->npos;
    const auto member = hasName ? enumeration.Parse(*text) : std::nullopt;
    if (!member) Refuse("no " + std::string(enumeration.name));
    return *member;
}

const Decimal& DialogueValue::Number() const {
    // Static, because a reference to it is returned.
    static const Decimal zero;
    if (value.index() == 0) return zero;
    if (!std::holds_alternative<Decimal>(value)) Refuse("no number");
    return std::get<Decimal>(value);
}

void DialogueValue::Refuse(std::string_view wanted) const {
    throw DialogueError(Written() + " is " + std::string(wanted));
}

bool DialogueValue::Equals(const DialogueValue& other) const {
    // Swapped once, so that below only other can be the empty one. An unset variable equals false,
    // 0 and a text without characters. Two set values of different kinds throw, so "1" == 1 is a
    // fault although "1" + 1 works.
    if (value.index() == 0 && other.value.index() != 0) return other.Equals(*this);
    if (other.value.index() == 0) {
        return value == Alternatives() || value == Alternatives(false) || value == Alternatives(Decimal()) ||
               value == Alternatives(std::string());
    }
    if (value.index() != other.value.index()) {
        throw DialogueError(Written() + " can't be compared with " + other.Written());
    }
    return value == other.value;
}

TextArgument DialogueValue::ToTextArgument() const {
    // Goes through the shortened text, so that 3.0 is passed on as 3.
    if (std::holds_alternative<Decimal>(value)) return *Decimal::Parse(As<std::string>());
    return std::holds_alternative<bool>(value) ? Written() : As<std::string>();
}

std::string DialogueValue::Written() const {
    if (value.index() == 0) return "nothing";
    if (const auto* truth = std::get_if<bool>(&value)) return *truth ? "true" : "false";
    if (const auto* text = std::get_if<std::string>(&value)) return '"' + *text + '"';
    return WithoutZeros(std::get<Decimal>(value));
}

} // namespace engine
