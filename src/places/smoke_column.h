#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace engine {
class LineRenderer;
class Material;
} // namespace engine

namespace murkwell {

// Smoke that rises in a line and bends with the wind. When its source moves, its top comes after slowly.
class SmokeColumn final : public Component {
public:
    Vector3 windDirection{0, 0, 0};
    float positionSpacing = 1; // metres from one point of the line to the next
    Ref<LineRenderer> line;
    float initialUvOffest = 0; // so that several columns look different

    void InitialisePositions();
    void UpdatePositions();

    static void Describe(TypeBuilder<SmokeColumn>& type);

private:
    void OnEnabled() override { InitialisePositions(); }
    void OnFrame() override { UpdatePositions(); }
    Vector3 RestOf(std::size_t point) const;

    Asset<Material> smokeMaterial;
    float distance = 0; // that the pattern has gone along the line
    Vector3 positionLast{0, 0, 0};
    std::vector<float> lerpSpeeds; // of the points
};

} // namespace murkwell
