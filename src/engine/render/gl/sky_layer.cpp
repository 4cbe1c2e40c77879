/*
 * Draws one mesh many times in a single call, blended over the picture or opaque, tested against
 * depth without writing it.
 */
#include "engine/render/gl/sky_layer.h"

#include "engine/render/gl/program.h"
#include "engine/render/gl/target.h"
#include "engine/render/mesh.h"

namespace engine {

void DrawSkyLayer(const Target& picture, const std::string& shader, const Mesh& mesh, std::span<const PlaceRows> places,
                  bool isOpaque) {
    picture.Use();
    isOpaque ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    // Alpha adds up as coverage: 0.5 over 0.5 gives 0.75.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDepthFunc(GL_LEQUAL); // it may be as far away as anything can be
    Programs::Get(shader, nullptr).Use(nullptr);
    DrawnMesh::SetPlaces(places);
    DrawnMesh::Use(mesh);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(mesh.indices.size()), GL_UNSIGNED_INT, nullptr,
                            static_cast<GLsizei>(places.size()));
    // Put back for later draws; blending, culling and the depth mask are not restored here.
    glDepthFunc(GL_LESS);
}

} // namespace engine
