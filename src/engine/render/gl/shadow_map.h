#pragma once

#include <GLES3/gl3.h>

#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

#include "engine/render/gl/cells.h"
#include "engine/render/gl/drawn_parts.h"

namespace engine {

// How far from the sun lies what throws shadows. While the sun's view stays the same, as at a dock, what stands still
// is drawn once and kept, and only the places of what moves are drawn anew.
class ShadowMap {
public:
    explicit ShadowMap(int size) : size(size), shown(size), kept(size) {}

    void Draw(const glm::mat4& worldToClip, std::vector<DrawnPart>& casters);
    GLuint Texture() const { return shown.texture; }

    const int size; // points along each side

private:
    struct Surface {
        explicit Surface(int size);
        ~Surface();
        Surface(const Surface&) = delete;

        GLuint texture = 0, id = 0;
        std::uint32_t session;
    };
    // All that a part's shadow depends on.
    struct Caster {
        const Mesh* mesh; // only to tell it from others: it may be gone
        std::uint32_t version, index;
        std::array<float, 12> place;

        explicit Caster(const DrawnPart& part);
        auto operator<=>(const Caster&) const = default;
    };

    std::size_t SortOutStill(std::vector<DrawnPart>& casters); // to the front; tells how many
    void Keep(std::span<const DrawnPart> parts);
    void DrawAnew(const Surface& surface, std::span<const DrawnPart> parts) const;
    void DrawOver(const Surface& surface, std::span<const DrawnPart> parts) const;
    void Restore(const Cells& cells) const;
    Cells CellsOf(std::span<const DrawnPart> parts) const;

    Surface shown, kept;
    glm::mat4 worldToClip{0};
    int drawsToWait = 0;                      // with that view, until something is kept
    std::optional<std::vector<Caster>> still; // in all draws with it but the first, sorted
    bool isKept = false;                      // just that
    Cells covered;                            // by what moves
};

} // namespace engine
