#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Leans with the waves and away from the wind, and takes in its sails before a gale.
class SailingBoat final : public Component {
public:
    Ref<SceneObject> fullSails;
    Ref<SceneObject> reefedSails;
    float heel = 16; // degrees in a gale

    static void Describe(TypeBuilder<SailingBoat>& type);

private:
    void OnFrame() override;
};

} // namespace murkwell
