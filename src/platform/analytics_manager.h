#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Takes note of how the game is played.
class AnalyticsManager final : public Component {
public:
    void Init() {}
    void LoreRockActivated(const std::string& /*id*/, bool /*success*/) {}
    void PatTheDog() {}

    static void Describe(TypeBuilder<AnalyticsManager>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
