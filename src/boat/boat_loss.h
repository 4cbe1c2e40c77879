#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"

namespace engine {
class Material;
}

namespace murkwell {

// Shows how the boat is lost: she goes down as the timeline of her model has it, or something has swallowed her whole
// and hidden the model before.
class BoatLoss final : public Component {
public:
    Ref<SceneObject> sinking; // what the water does above her
    Ref<SceneObject> swallowed;
    Curve lampStrength; // of lamps that burn, until her lights go out
    float lightSeconds = 0;
    Asset<Material> darkPanes;

    static void Describe(TypeBuilder<BoatLoss>& type);

private:
    void OnEnabled() override;
    void OnPlayerDeath();
    void DarkenCabin();
};

} // namespace murkwell
