#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

// Lets a light thing ride each wave: it stays as high above the water as it was made to, and leans with it.
class WaveRider final : public Component {
public:
    float height = 0;  // metres above the surface
    bool leans = true; // else others turn it

    static void Describe(TypeBuilder<WaveRider>& type);

private:
    void OnCreated() override;
    void OnFrame() override;

    Quaternion onCalmWater{1, 0, 0, 0};
};

} // namespace murkwell
