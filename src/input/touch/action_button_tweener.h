#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace murkwell {

// Shakes its button now and then, so that it is noticed.
class ActionButtonTweener final : public Component {
public:
    static void Describe(TypeBuilder<ActionButtonTweener>& type);

private:
    void OnEnabled() override { Shake(); }
    void OnDisabled() override;
    void Shake();

    Tween shake;
};

} // namespace murkwell
