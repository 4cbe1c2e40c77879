#include "engine/render/gl/full_screen.h"

#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"

namespace engine {
namespace {

// What a shader needs that works out its corners by itself, or from areas.
struct Corners {
    GLuint array = 0, areas = 0;
    std::uint32_t session = 0;

    void Bind() {
        if (session == DrawingSession()) return glBindVertexArray(array);
        session = DrawingSession();
        glGenVertexArrays(1, &array);
        glBindVertexArray(array);
    }
    void Bind(std::span<const Vector4> filled) {
        const bool isNew = session != DrawingSession();
        Bind();
        if (isNew) glGenBuffers(1, &areas);
        glBindBuffer(GL_ARRAY_BUFFER, areas);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(filled.size_bytes()), filled.data(), GL_STREAM_DRAW);
        if (!isNew) return;
        glEnableVertexAttribArray(0);
        glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, 0, nullptr);
        glVertexAttribDivisor(0, 1);
    }
};
Corners ofTarget, ofAreas;

} // namespace

void FillTarget(const std::string& shader, const ShaderValues* values) {
    Programs::Get(shader, values).Use(values);
    ofTarget.Bind();
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

void FillAreas(const std::string& shader, const ShaderValues* values, std::span<const Vector4> areas) {
    if (areas.empty()) return;
    Programs::Get(shader, values).Use(values);
    ofAreas.Bind(areas);
    // As two triangles each: software takes these for what they are, and copies whole rows.
    glDrawArraysInstanced(GL_TRIANGLES, 0, 6, static_cast<GLsizei>(areas.size()));
}

} // namespace engine
