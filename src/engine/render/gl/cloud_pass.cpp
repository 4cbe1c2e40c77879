#include "engine/render/gl/cloud_pass.h"

#include <span>
#include <vector>

#include "engine/render/cloud_field.h"
#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/painted_picture.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/target.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"

namespace engine {
namespace {

constexpr int columns = 2, rows = CloudField::forms / columns;
constexpr IntVector2 pictureSize{columns * 512, rows * 256}; // of all forms

void DrawMesh(const Mesh& mesh, std::span<const PlaceRows> places) {
    DrawnMesh::SetPlaces(places);
    DrawnMesh::Use(mesh);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(mesh.indices.size()), GL_UNSIGNED_INT, nullptr,
                            static_cast<GLsizei>(places.size()));
}

// Close around all forms: what is empty costs as much as what shows.
Mesh MakeFrame() {
    Mesh frame;
    for (const Vector2& corner :
         {Vector2(-0.42f, 0.11f), {0.42f, 0.11f}, {-0.42f, 0.3f}, {0.42f, 0.3f}, {-0.22f, 0.7f}, {0.22f, 0.7f}}) {
        frame.vertices.push_back({.position = {corner, 0}});
    }
    frame.indices = {0, 2, 1, 1, 2, 3, 2, 4, 3, 3, 4, 5};
    return frame;
}

PlaceRows Describe(const Cloud& cloud) {
    const Vector4 inPicture(static_cast<float>(cloud.form % columns) / columns,
                            static_cast<float>(cloud.form / columns) / rows, 1.0f / columns, 1.0f / rows);
    return {Vector4(cloud.place, cloud.width), inPicture,
            Vector4(cloud.isMirrored ? -1 : 1, cloud.opacity, cloud.tallness, 0)};
}

} // namespace

void DrawCloudField(const Target& picture, const Vector3& eye) {
    static std::vector<PlaceRows> places;
    static const Mesh frame = MakeFrame();
    static PaintedPicture forms("cloud_form", pictureSize); // light is added whenever they are shown
    places.clear();
    const ShaderValues& global = GlobalShaderValues();
    const auto clouds = CloudField::Around(eye, global.GetFloat("_Cloudiness"), global.GetFloat("_WindSpeed"));
    for (const Cloud& cloud : clouds) places.push_back(Describe(cloud));
    if (places.empty()) return;
    BindTexture(unit::picture, forms.Texture());
    picture.Use();
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDepthFunc(GL_LEQUAL); // as far away as anything can be
    const Program& program = Programs::Get("cloud", nullptr);
    program.Use();
    program.Apply(nullptr);
    DrawMesh(frame, places);
    glDepthFunc(GL_LESS);
}

} // namespace engine
