#pragma once

#include <unordered_set>

#include "core/prelude.h"

namespace engine {
class TypeInfo;
struct ValueType;
} // namespace engine

namespace murkwell {

// A save can hold any number, and the game adds, multiplies and rounds them without a look. What no game reaches is
// brought back to a million, or a thousand million of money and days; what is no number becomes 0.
class NumberLimits {
public:
    void Apply(const TypeInfo& type, void* record);

private:
    void ApplyTo(const ValueType& type, void* value);
    void ApplyToShared(const ValueType& type, void* value);

    std::unordered_set<const void*> seen; // shared records
};

} // namespace murkwell
