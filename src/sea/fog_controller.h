#pragma once

#include "engine/math/curve.h"
#include "engine/math/gradient.h"
#include "sea/property_modifier.h"

namespace murkwell {

class TimeController;

struct FogProperty {
    Curve fogDensityOverDay;
    float fogHeight = 0; // metres
    Gradient fogColorOverDay;

    static void Describe(TypeBuilder<FogProperty>& type);
};

class FogPropertyModifier final : public PropertyModifier {
public:
    FogProperty fogProperty;

    static void Describe(TypeBuilder<FogPropertyModifier>& type);
};

// Makes the fog as the time of day wants it, and as the place around the boat does.
class FogController final : public Component {
public:
    Curve defaultFogDensityOverDay;
    Gradient defaultFogColorOverDay;
    float defaultFogHeight = 0;
    Ref<TimeController> timeController;
    std::vector<Ref<FogPropertyModifier>> allFogPropertyModifiers; // those of the scene when it starts

    Ref<FogPropertyModifier> UpdateStrongestModifier() const;
    void ToggleFog();

    static void Describe(TypeBuilder<FogController>& type);

private:
    struct Fog {
        float density;
        float height;
        Colour colour;
    };

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    Fog DefaultFog() const;
    static void Show(const Fog& fog);
};

// Clears the fog around itself in place of the boat.
class FogClearRequester final : public Component {
public:
    float fogClearAmount = 0; // from 0 to 1

    static void Describe(TypeBuilder<FogClearRequester>& type);

private:
    void OnLateFrame() override;
    void OnDisabled() override;
};

} // namespace murkwell
