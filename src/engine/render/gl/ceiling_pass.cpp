/*
 * Draws an overcast sky as one dome around the eye, with the picture from CeilingForm and the
 * wind's drift as the only row of placement it fills. Cloudiness decides through CloudCover
 * whether anything is drawn at all, and above a threshold the layer counts as closed. The dome is
 * built once, on the first call that has cover to show, and then kept.
 */
#include "engine/render/gl/ceiling_pass.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/render/cloud_field.h"
#include "engine/render/environment.h"
#include "engine/render/gl/painted_picture.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/sky_layer.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

// All around the eye. A corner's uv says which way it lies and how high, in radians.
Mesh MakeDome() {
    constexpr std::uint32_t sides = 64;
    constexpr float rises[] = {-1.571f, -0.3f, -0.02f, 0.01f, 0.035f, 0.06f, 0.09f, 0.125f,
                               0.17f,   0.23f, 0.31f,  0.42f, 0.58f,  0.8f,  1.1f,  1.571f};
    constexpr std::uint32_t rows = std::size(rises);
    Mesh dome;
    // There is one column more than there are sides: 65 of 16 corners each. The last one lies
    // where the first does but keeps a bearing of two pi, so that uv does not fall back to 0
    // within the last side.
    for (std::uint32_t side = 0; side <= sides; ++side) {
        const float bearing = glm::two_pi<float>() * static_cast<float>(side) / sides;
        const float wrapped = side == sides ? 0 : bearing; // so that the ends meet exactly
        for (const float rise : rises) {
            // 1.571 is a little more than a right angle, so its cosine is just below 0 and would
            // carry the corner across to the other side.
            const Vector2 ahead = Vector2(std::sin(wrapped), std::cos(wrapped)) * std::max(std::cos(rise), 0.0f);
            dome.vertices.push_back({.position = {ahead.x, std::sin(rise), ahead.y}, .uv = {bearing, rise}});
        }
        if (side == sides) break;
        for (std::uint32_t corner = side * rows; corner + 1 < (side + 1) * rows; ++corner) {
            dome.indices.insert(dome.indices.end(),
                                {corner, corner + 1, corner + rows, corner + rows, corner + 1, corner + rows + 1});
        }
    }
    dome.Update();
    return dome;
}

float CloudCover() { return CloudField::Cover(Environment::cloudiness); }

} // namespace

// From there on nothing shines through it.
bool IsCeilingClosed() { return CloudCover() > 0.77f; }

PaintedPicture& CeilingForm() {
    static PaintedPicture form("ceiling_form", {2048, 640});
    return form;
}

void DrawCeiling(const Target& picture) {
    if (CloudCover() == 0) return;
    static const Mesh dome = MakeDome();
    BindTexture(unit::picture, CeilingForm().Texture());
    const PlaceRows drift{Vector4(CloudField::Drift(Environment::windAloft))};
    DrawSkyLayer(picture, "ceiling", dome, {&drift, 1}, IsCeilingClosed());
}

} // namespace engine
