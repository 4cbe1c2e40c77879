#pragma once

#include <GLES3/gl3.h>

#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/render/cells.h"
#include "engine/render/gl/drawn_parts.h"

namespace engine {

struct View;

// How far from the sun lies what throws shadows. What stands still is drawn once for each view of the sun's and kept;
// then only the places of what moves are drawn anew.
class ShadowMap {
public:
    explicit ShadowMap(int size) : size(size), shown(size), kept(size) {}

    // Takes what a sun sees, for Draw to show.
    void Find(View& sun);
    void Draw();
    GLuint Texture() const { return shown.texture; }
    std::span<const DrawnPart> Moving() const { return moving; }
    std::uint32_t Version() const { return version; } // of what stands still

    const int size; // points along each side

private:
    struct Surface {
        explicit Surface(int size);
        ~Surface();
        Surface(const Surface&) = delete;

        GLuint texture = 0, id = 0;
        std::uint32_t session;
    };

    void BeginWith(const std::vector<Renderer*>& standing);
    void DrawAnew(const Surface& surface) const;
    void DrawOver(const Surface& surface, std::span<const DrawnPart> parts) const;
    void Restore(const Cells& cells) const;
    Cells CellsOf(std::span<const DrawnPart> parts) const;

    Surface shown, kept;
    glm::mat4 worldToClip{0};
    std::uint64_t lastPose = ~0ull;        // of all renderers, when it was last drawn
    std::vector<std::uint64_t> stillPoses; // sorted
    std::uint32_t version = 0;
    int draws = 0; // since those stand still
    std::vector<DrawnPart> still, moving;
    Cells covered; // by what moves
};

} // namespace engine
