/*
 * Stores colours and keywords of shader values and sets up the values that all shaders share.
 * Colours are kept among the vectors, so a colour and a vector of the same name are one value.
 * Changes raise version, by which a reader can tell that something is new.
 */
#include "engine/render/material.h"

#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"

namespace engine {

Colour ShaderValues::GetColour(std::string_view name) const {
    const Vector4 value = GetVector(name);
    return {value.x, value.y, value.z, value.w};
}

void ShaderValues::SetColour(std::string_view name, const Colour& value) {
    SetVector(name, {value.r, value.g, value.b, value.a});
}

void ShaderValues::SetKeyword(std::string_view name, bool isOn) {
    // Setting a keyword to the state it already has leaves version alone.
    const bool isChanged = isOn ? keywords.Add(std::string(name)) : keywords.Remove(name);
    if (isChanged) ++version;
}

void Material::Describe(TypeBuilder<Material>& type) {
    type.Base<DataAsset>();
    type.Fields<&Material::shader, &Material::floats, &Material::vectors, &Material::textures, &Material::keywords,
                &Material::queue>();
}

ShaderValues& GlobalShaderValues() {
    // Made on the first call and then kept, so callers share one object and what they set stays.
    static ShaderValues values = [] {
        ShaderValues usual;
        // A name that is not set reads as 0, so the opacities need a 1 here to start out opaque.
        usual.SetColour("_Color", {1, 1, 1, 1});
        usual.SetFloat("_Alpha", 1);
        usual.SetFloat("_Opacity", 1);
        usual.SetFloat("_IceOpacity", 1);
        usual.SetFloat(Environment::fogDensity.name, 0.0032f);
        usual.SetFloat(Environment::fogHeight.name, 80);
        usual.SetFloat(Environment::cloudiness.name, 0.35f);
        usual.SetFloat(Environment::waveSteepness.name, 0.07f);
        usual.SetFloat(Environment::wavelength.name, 12);
        usual.SetFloat(Environment::waveSpeed.name, 0.1f);
        usual.SetVector(Environment::waveDirections.name, {0.1f, 0.45f, 0.6f, 0.3f});
        usual.SetFloat("_Depth", 8);
        usual.SetFloat(Environment::foamAmount.name, 0.3f);
        usual.SetColour("_FoamColor", {0.93f, 0.97f, 0.97f, 1});
        usual.SetColour("_ShallowColor", {0.38f, 0.8f, 0.74f, 1});
        usual.SetColour("_DeepColor", {0.06f, 0.4f, 0.5f, 1});
        return usual;
    }();
    return values;
}

} // namespace engine
