#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// What texts can say of the player's progress and settings. They name its properties, as in "{_Flames} of 5 flames".
class MurkwellStringLookupHelper final : public Component {
public:
    // [C0] to [C3] begin the colours of emphasis, good, bad and critical things, and [/C0] to [/C3] end them.
    static std::string ColorSwappedString(std::string text);

    static void Describe(TypeBuilder<MurkwellStringLookupHelper>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
