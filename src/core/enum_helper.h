#pragma once

#include "core/prelude.h"

namespace murkwell {

// Questions to flags. The rules of the game differ in which one they ask.
struct EnumHelper {
    // They share at least one.
    template <class Flags>
    static constexpr bool Overlaps(Flags a, Flags b) {
        return (static_cast<int>(a) & static_cast<int>(b)) != 0;
    }
    // All of the wanted ones are there.
    template <class Flags>
    static constexpr bool Contains(Flags flags, Flags wanted) {
        return (static_cast<int>(wanted) & ~static_cast<int>(flags)) == 0;
    }
};

} // namespace murkwell
