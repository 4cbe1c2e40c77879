#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Takes note of how the game is played.
class AnalyticsManager final : public Component {
public:
    void Init() {}

    static void Describe(TypeBuilder<AnalyticsManager>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
