#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"

namespace murkwell {

// A finer picture of the water around its object; the lower value of both pictures counts.
class AdditionalWaveMask final : public Component {
public:
    float bounds = 100; // metres from side to side
    Asset<Texture> waveHeightMask;
    std::string shaderPositionVariableName = "_DLC1BiomeCenter";
    std::string shaderBoundsVariableName = "_DLC1BiomeScale";

    static void Describe(TypeBuilder<AdditionalWaveMask>& type);

private:
    void OnFirstFrame() override;
};

} // namespace murkwell
