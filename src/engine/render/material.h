#pragma once

#include <string>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "engine/render/texture.h"

namespace engine {

// Named values that shaders read. Reading one that nobody has set gives 0, black or none.
class ShaderValues {
public:
    float GetFloat(std::string_view name) const { return floats.GetOr(name, 0); }
    void SetFloat(std::string_view name, float value) { Put(floats, name, value); }
    Vector4 GetVector(std::string_view name) const { return vectors.GetOr(name, Vector4(0)); }
    void SetVector(std::string_view name, const Vector4& value) { Put(vectors, name, value); }
    Colour GetColour(std::string_view name) const;
    void SetColour(std::string_view name, const Colour& value);
    Asset<Texture> GetTexture(std::string_view name) const { return textures.GetOr(name, nullptr); }
    void SetTexture(std::string_view name, const Asset<Texture>& texture) { Put(textures, name, texture); }

    std::uint32_t version = 0; // grows with each change

    // Keywords switch parts of shaders on.
    bool HasKeyword(std::string_view name) const { return keywords.Contains(name); }
    void SetKeyword(std::string_view name, bool isOn);

    // None when nobody has set it.
    const float* FindFloat(std::string_view name) const { return floats.Find(name); }
    const Vector4* FindVector(std::string_view name) const { return vectors.Find(name); }
    const Asset<Texture>* FindTexture(std::string_view name) const { return textures.Find(name); }

protected:
    // Most values are set again and again, which needs no new text.
    template <class Value>
    void Put(Dictionary<std::string, Value>& values, std::string_view name, const Value& value) {
        Value* known = values.Find(name);
        if (known && *known == value) return;
        (known ? *known : values[std::string(name)]) = value;
        ++version;
    }

    Dictionary<std::string, float> floats;
    Dictionary<std::string, Vector4> vectors; // colours too
    Dictionary<std::string, Asset<Texture>> textures;
    Set<std::string> keywords;
};

// What all shaders can read; a material's own value comes first. Weather, light and waves are fields of Environment.
ShaderValues& GlobalShaderValues();

// Where a shader is usually drawn: 2000 for what hides others, more for what shines through.
int UsualQueue(const std::string& shader);
bool IsForEvenings(const std::string& shader); // so that it shows nothing before
bool GivesWay(const std::string& shader);      // to what is behind, where it stands right before the camera

// How a surface looks: a shader and the named values that it reads. An asset is shared by all that use it; whoever
// needs values of its own takes a copy: Assets::CopyOf.
class Material final : public DataAsset, public ShaderValues {
public:
    std::string shader = "lit";
    // Lower ones are drawn first; from 2500 on, the farthest first. 0 leaves it to the shader.
    int queue = 0;

    int Queue() const { return queue != 0 ? queue : UsualQueue(shader); }

    // How far a texture is pushed across the surface, in its own widths and heights.
    void SetTextureOffset(const std::string& texture, const Vector2& offset) {
        SetVector(texture + "_Offset", {offset, 0, 0});
    }

    static void Describe(TypeBuilder<Material>& type);
};

} // namespace engine
