#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Lets aberrations into the sea when the day has come.
class AberrationEnabler final : public Component {
public:
    static void Describe(TypeBuilder<AberrationEnabler>& type);

private:
    void OnEnabled() override;
    void OnDayChanged(int day);
};

} // namespace murkwell
