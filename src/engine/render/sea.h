#pragma once

#include <array>
#include <span>

#include "engine/render/renderer.h"
#include "engine/render/surface_cut.h"

namespace engine {

// The surface of the water, from the camera to the horizon: the sum of four waves that run in directions of their own,
// as Environment says. Its material's shader is "sea".
class Sea final : public Renderer {
public:
    Sea();

    // Above the world's zero. strength is 1 on the open sea and less where something shelters it.
    static float Height(const Vector3& position, float strength = 1);
    static Vector3 Normal(const Vector3& position, float strength = 1);

    // As height, slope and shaders need a wave: radians a metre along x and z, radians at the world's middle, height.
    // The wavelength is in metres, the speed in waves a second, the direction a share of a full turn from the west.
    static Vector4 Wave(float steepness, float wavelength, float speed, float direction, float seconds);
    static std::array<Vector4, 4> Waves(float steepness, float wavelength, float speed, const Vector4& directions,
                                        float seconds);
    static std::array<Vector4, 4> Waves();
    static float HighestWave();
    static float Height(std::span<const Vector4> waves, const Vector3& position);

    // Rough water does not.
    static bool MirrorsThings();

    // Whether the water is too deep there for anything below it to be seen.
    bool HidesAllBelow(const Bounds& box) const;

    const Mesh* Shape(const View& view) override;
    glm::mat4 Placement() const override { return glm::mat4(1); }

    static void Describe(TypeBuilder<Sea>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    SurfaceCut surface;
};

} // namespace engine
