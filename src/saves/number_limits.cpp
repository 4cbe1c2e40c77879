/*
 * Walks a record by its reflected type and limits, in place, the numbers in its saved fields.
 * Apply takes a record and then its base types, ApplyTo acts by the kind of each value, and lists,
 * dictionaries and nested records lead back into these two. Shared records pass through a set of
 * addresses that lasts as long as the object, so each is walked once.
 */
#include "saves/number_limits.h"

#include <algorithm>
#include <cmath>

#include "engine/math/decimal.h"
#include "engine/reflection/type_info.h"

namespace murkwell {
namespace {

constexpr int most = 1'000'000;
constexpr int mostOfDecimals = 1'000'000'000;
constexpr std::int64_t lastSecond = 253'402'300'799; // of the year 9999

// Limits both ways: with most, 2'500'000 becomes 1'000'000 and -2'500'000 becomes -1'000'000.
// Number must be the type that value really points to, as the cast checks nothing.
template <class Number>
void Clamp(void* value, Number limit) {
    auto& number = *static_cast<Number*>(value);
    number = std::clamp(number, -limit, limit);
}

} // namespace

void NumberLimits::Apply(const TypeInfo& type, void* record) {
    for (const auto& field : type.fields) {
        if (field.isSaved) ApplyTo(field.type(), field.In(record));
    }
    if (type.base) Apply(*type.Base(), type.toBase(record));
}

void NumberLimits::ApplyTo(const ValueType& type, void* value) {
    switch (type.kind) {
        case ValueKind::INT32:
            return Clamp<std::int32_t>(value, most);
        case ValueKind::INT64:
            return Clamp<std::int64_t>(value, lastSecond);
        case ValueKind::FLOAT:
            // Comparisons with NaN are false, so std::clamp would hand it back unchanged. Infinity
            // needs no such step, it ends at the limit.
            if (std::isnan(*static_cast<float*>(value))) *static_cast<float*>(value) = 0;
            return Clamp<float>(value, most);
        case ValueKind::DECIMAL:
            return Clamp<Decimal>(value, mostOfDecimals);
        case ValueKind::LIST:
            for (std::size_t index = 0; index < type.list->count(value); ++index) {
                ApplyTo(type.element(), const_cast<void*>(type.list->at(value, index)));
            }
            return;
        case ValueKind::DICTIONARY: {
            struct Work {
                NumberLimits& limits;
                const ValueType& element;
            } work{*this, type.element()};
            return type.dictionary->visit(value, &work, [](void* context, const void*, const void* entry) {
                const Work& limited = *static_cast<Work*>(context);
                limited.limits.ApplyTo(limited.element, const_cast<void*>(entry));
            });
        }
        case ValueKind::RECORD:
            return Apply(type.record(), value);
        case ValueKind::SHARED:
            return ApplyToShared(type, value);
        default:
            return;
    }
}

void NumberLimits::ApplyToShared(const ValueType& type, void* value) {
    const void* record = type.ObjectOf(value);
    // The record is marked before its fields are walked, so records that point at one another in a
    // circle don't recurse forever.
    if (record && seen.insert(record).second) Apply(*type.ClassOf(value), const_cast<void*>(record));
}

} // namespace murkwell
