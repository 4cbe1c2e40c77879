#pragma once

#include "engine/render/material.h"

namespace engine {

// A global shader value that code uses like a field. Its name for shaders stands nowhere else in the code.
template <class Value, auto get, auto set>
struct GlobalValue {
    std::string_view name;

    operator Value() const { return (GlobalShaderValues().*get)(name); }
    void operator=(const Value& value) const { (GlobalShaderValues().*set)(name, value); }
};
using GlobalFloat = GlobalValue<float, &ShaderValues::GetFloat, &ShaderValues::SetFloat>;
using GlobalVector = GlobalValue<Vector4, &ShaderValues::GetVector, &ShaderValues::SetVector>;
using GlobalColour = GlobalValue<Colour, &ShaderValues::GetColour, &ShaderValues::SetColour>;

// The light, the air, the wind and the sea as they are now. The game sets them, and every picture is drawn by them.
class Environment {
public:
    static inline Colour ambientLight{0.5f, 0.61f, 0.74f, 1};       // comes from everywhere
    static constexpr GlobalFloat lightning{"_Lightning"};           // 0 between strikes
    static constexpr GlobalFloat sceneLightness{"_SceneLightness"}; // 1 while lamps are on
    static constexpr GlobalColour tint{"_LightingTint"};            // of all light, as far as its strength says
    static constexpr GlobalFloat tintStrength{"_LightingTintStrength"};

    // The haze that hides what is far. It clears around a place, by a share from 0 to 1.
    static inline Colour fogColour{0.8f, 0.89f, 0.92f, 1};
    static constexpr GlobalFloat fogDensity{"_FogDensity"};
    static constexpr GlobalFloat fogHeight{"_FogHeight"}; // metres
    static constexpr GlobalVector fogCentre{"_FogCenter"};
    static constexpr GlobalFloat fogRemoved{"_FogRemove"};

    // From 0 to 1.
    static constexpr GlobalFloat cloudiness{"_Cloudiness"};
    static constexpr GlobalFloat cloudDarkness{"_CloudDarkness"};
    static constexpr GlobalFloat auroraAmount{"_AuroraAmount"};
    static constexpr GlobalFloat windAloft{"_WindSpeed"}; // drives the clouds

    static inline float wind = 0; // over the sea, in metres a second: drives rain, smoke and spray
    static constexpr Vector3 downwind{0.91f, 0, 0.42f};

    // Of the sea that is drawn: see Sea::Waves.
    static constexpr GlobalFloat waveSteepness{"_WaveSteepness"};
    static constexpr GlobalFloat wavelength{"_WaveLength"};
    static constexpr GlobalFloat waveSpeed{"_WaveSpeed"};
    static constexpr GlobalVector waveDirections{"_WaveDirections"};
    static constexpr GlobalFloat gameTime{"_GameTime"}; // seconds
    static constexpr GlobalFloat foamAmount{"_FoamAmount"};
    static constexpr GlobalFloat worldSize{"_WorldSize"}; // metres, of the chart of its depths
};

} // namespace engine
