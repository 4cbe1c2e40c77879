#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/render/material.h"

namespace murkwell {

// Two scales at the edge of the spyglass that run along with its heading and its height.
class SpyglassGyroscope final : public Component {
public:
    static void Describe(TypeBuilder<SpyglassGyroscope>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    Asset<Material> GiveOwnMaterial(Image& image) const;

    float sensitivity = -0.5f; // lengths of the scale a degree
    Asset<Material> spyglassGyroscopeMaterial;
    Ref<Image> XAxis;
    Ref<Image> YAxis;
    Asset<Material> spyglassGyroscopeXAxisMat;
    Asset<Material> spyglassGyroscopeYAxisMat;
    Ref<Transform> cam;
};

} // namespace murkwell
