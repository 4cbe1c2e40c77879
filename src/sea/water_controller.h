#pragma once

#include "sea/property_modifier.h"

namespace murkwell {

struct WaterProperty {
    float waterDepth = 0; // metres to which one sees down
    Colour foamColor;
    Colour shallowColor;
    Colour deepColor;

    static void Describe(TypeBuilder<WaterProperty>& type);
};

class WaterPropertyModifier final : public PropertyModifier {
public:
    WaterProperty waterProperty;

    static void Describe(TypeBuilder<WaterPropertyModifier>& type);
};

// Colours the sea as the place around the boat wants it.
class WaterController final : public Component {
public:
    WaterProperty defaultWaterProperties;
    std::vector<Ref<WaterPropertyModifier>> allWaterPropertyModifiers; // those of the scene when it starts

    Ref<WaterPropertyModifier> UpdateStrongestModifier() const;
    void FindWaterPropertyModifiers();

    static void Describe(TypeBuilder<WaterController>& type);

private:
    void OnFirstFrame() override { FindWaterPropertyModifiers(); }
    void OnFrame() override;
    void OnDisabled() override;
};

} // namespace murkwell
