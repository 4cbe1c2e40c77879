#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Shows a divider only to players who are signed in.
class SettingsDividerVisibility final : public Component {
public:
    static void Describe(TypeBuilder<SettingsDividerVisibility>& type);

private:
    void OnEnabled() override;

    Ref<SceneObject> _divider;
};

} // namespace murkwell
