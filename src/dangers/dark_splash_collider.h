#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"

namespace murkwell {

class VibrationData;

// A patch of ink. The first boat that sails into it gets it all over the hold.
class DarkSplashCollider final : public Component {
public:
    static void Describe(TypeBuilder<DarkSplashCollider>& type);

private:
    void OnTriggerEntered(Collider& other) override;

    Asset<VibrationData> explodeVibration;
    float sanityLossOnHit = -0.2f;
    bool hasTriggered = false;
};

} // namespace murkwell
