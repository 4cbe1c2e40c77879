#include "engine/render/gl/cloud_pass.h"

#include <vector>

#include "engine/render/cloud_field.h"
#include "engine/render/environment.h"
#include "engine/render/gl/painted_picture.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/sky_layer.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

// Close around all forms: what is empty costs as much as what shows.
Mesh MakeFrame() {
    Mesh frame;
    for (const Vector2& corner :
         {Vector2(-0.42f, 0.08f), {0.42f, 0.08f}, {-0.42f, 0.3f}, {0.42f, 0.3f}, {-0.22f, 0.79f}, {0.22f, 0.79f}}) {
        frame.vertices.push_back({.position = {corner, 0}});
    }
    frame.indices = {0, 2, 1, 1, 2, 3, 2, 4, 3, 3, 4, 5};
    return frame;
}

// Where a form lies in the picture, and its size there: banks one above the other, then small ones in pairs.
Vector4 InPicture(int form) {
    if (form < CloudField::banks) return {0, form / 3.0f, 1, 1 / 3.0f};
    const int small = form - CloudField::banks;
    return {0.5f * (small % 2), (4 + small / 2) / 6.0f, 0.5f, 1 / 6.0f};
}

PlaceRows RowsOf(const Cloud& cloud) {
    return {Vector4(cloud.place, cloud.width), InPicture(cloud.form),
            Vector4(cloud.isMirrored ? -1 : 1, cloud.opacity, cloud.tallness, cloud.needsLowLight ? 1 : 0)};
}

} // namespace

PaintedPicture& CloudForms() {
    static PaintedPicture forms("cloud_form", {1024, 1536}); // light is added whenever they are shown
    return forms;
}

void DrawCloudField(const Target& picture) {
    static std::vector<PlaceRows> places;
    static const Mesh frame = MakeFrame();
    places.clear();
    const auto clouds = CloudField::Around(Environment::cloudiness, Environment::windAloft);
    for (const Cloud& cloud : clouds) places.push_back(RowsOf(cloud));
    if (places.empty()) return;
    BindTexture(unit::picture, CloudForms().Texture());
    DrawSkyLayer(picture, "cloud", frame, places);
}

} // namespace engine
