#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// The clock of the game's days.
class TimeController final : public Component {
public:
    static constexpr int order = -900;

    bool isDaytime = true;

    static void Describe(TypeBuilder<TimeController>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
