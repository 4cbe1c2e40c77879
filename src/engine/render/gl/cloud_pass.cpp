#include "engine/render/gl/cloud_pass.h"

#include <span>
#include <utility>
#include <vector>

#include "engine/render/cloud_field.h"
#include "engine/render/gl/drawn_mesh.h"
#include "engine/render/gl/full_screen.h"
#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"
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

// What cloud_form says of each form. Light is added whenever they are shown.
class CloudPicture {
public:
    static GLuint Texture() {
        static GLuint texture = 0;
        static std::uint32_t session = 0;
        if (std::exchange(session, DrawingSession()) != DrawingSession()) texture = Make();
        return texture;
    }

private:
    static GLuint Make() {
        GLuint texture, surface;
        glGenTextures(1, &texture);
        BindTexture(unit::picture, texture);
        glTexStorage2D(GL_TEXTURE_2D, 6, GL_RGBA8, pictureSize.x, pictureSize.y);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
        glGenFramebuffers(1, &surface);
        glBindFramebuffer(GL_FRAMEBUFFER, surface);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
        glViewport(0, 0, pictureSize.x, pictureSize.y);
        glDisable(GL_BLEND);
        glDisable(GL_CULL_FACE);
        FillTarget("cloud_form", nullptr);
        glDeleteFramebuffers(1, &surface);
        glGenerateMipmap(GL_TEXTURE_2D);
        return texture;
    }
};

// Clouds leave the upper corners of their pictures free.
Mesh MakeFrame() {
    Mesh frame;
    for (const Vector2& corner :
         {Vector2(-0.5f, 0.04f), {0.5f, 0.04f}, {-0.5f, 0.39f}, {0.5f, 0.39f}, {-0.32f, 0.88f}, {0.32f, 0.88f}}) {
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
    places.clear();
    const ShaderValues& global = GlobalShaderValues();
    const auto clouds = CloudField::Around(eye, global.GetFloat("_Cloudiness"), global.GetFloat("_WindSpeed"));
    for (const Cloud& cloud : clouds) places.push_back(Describe(cloud));
    if (places.empty()) return;
    BindTexture(unit::picture, CloudPicture::Texture());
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
