#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "engine/math/dictionary.h"
#include "engine/math/vectors.h"
#include "engine/render/texture.h"

namespace engine {

// How a surface looks: a shader and the named values that it reads. An asset is shared by all that use it; whoever
// needs values of its own takes a copy.
class Material final : public DataAsset {
public:
    std::string shader = "lit";
    Dictionary<std::string, float> floats;
    Dictionary<std::string, Vector4> vectors; // colours too
    Dictionary<std::string, Asset<Texture>> textures;
    Set<std::string> keywords;
    int queue = 2000; // lower ones are drawn first; from 2500 on, the farthest first

    float GetFloat(const std::string& name) const { return floats.GetOr(name, 0); }
    void SetFloat(const std::string& name, float value) { floats[name] = value; }
    Vector4 GetVector(const std::string& name) const { return vectors.GetOr(name, Vector4(0)); }
    void SetVector(const std::string& name, const Vector4& value) { vectors[name] = value; }
    void SetTexture(const std::string& name, Asset<Texture> texture) { textures[name] = texture; }

    static void Describe(TypeBuilder<Material>& type);
};

} // namespace engine
