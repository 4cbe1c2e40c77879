#include "engine/render/gl/full_screen.h"

#include "engine/render/gl/program.h"
#include "engine/render/gl/session.h"

namespace engine {

void FillTarget(const std::string& shader, const ShaderValues* values) {
    static GLuint noVertices = 0;
    static std::uint32_t session = 0;
    if (session != DrawingSession()) {
        session = DrawingSession();
        glGenVertexArrays(1, &noVertices);
    }
    const Program& program = Programs::Get(shader, values);
    program.Use();
    program.Apply(values);
    glBindVertexArray(noVertices);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

} // namespace engine
