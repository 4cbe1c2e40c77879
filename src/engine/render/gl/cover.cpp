/*
 * Keeps, for each block of a picture, whether it hides what lies behind it wholly, partly or not
 * at all. Read fetches the pixels of some cells from the bound surface and sorts their blocks into
 * kinds, Forget sets blocks back to PART, which promises nothing, and Within turns the blocks of
 * the wanted kinds into areas again.
 */
#include "engine/render/gl/cover.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <glm/common.hpp>
#include <memory>

#include "engine/render/cells.h"

namespace engine {
namespace {

// Pixels as they are read: opacity in the highest byte.
class PictureReader {
public:
    // The pixels start without values, so KindOf may be asked only about blocks within areas that
    // were read before.
    explicit PictureReader(const IntVector2& size)
        : size(size), pixels(std::make_unique_for_overwrite<std::uint32_t[]>(std::size_t(size.x) * size.y)) {}

    void Read(const Vector4& area) {
        const IntVector2 low = PixelAt(area), reach = PixelAt({area.z, area.w}) - low;
        // Rows are packed as wide as the whole picture, so an area lands at its own place in the
        // buffer. The setting is global and goes back to 0 for other readers.
        glPixelStorei(GL_PACK_ROW_LENGTH, size.x);
        glReadPixels(low.x, low.y, reach.x, reach.y, GL_RGBA, GL_UNSIGNED_BYTE, &pixels[low.y * size.x + low.x]);
        glPixelStorei(GL_PACK_ROW_LENGTH, 0);
    }
    Cover::Kind KindOf(const Vector4& block) const {
        const IntVector2 low = PixelAt(block), high = PixelAt({block.z, block.w});
        std::uint32_t inAll = ~0u, inAny = 0;
        for (int y = low.y; y < high.y; ++y) {
            for (int x = low.x; x < high.x; ++x) {
                inAll &= pixels[y * size.x + x];
                inAny |= pixels[y * size.x + x];
            }
        }
        // NOTHING needs full opacity in each pixel: 255 and 254 together give 254, hence PART. ALL
        // needs colours of 0 as well, since light without opacity still shows.
        return inAll >> 24 == 255 ? Cover::NOTHING : inAny == 0 ? Cover::ALL : Cover::PART;
    }

private:
    IntVector2 PixelAt(const Vector2& share) const { return IntVector2(glm::round(share * Vector2(size))); }

    IntVector2 size;
    std::unique_ptr<std::uint32_t[]> pixels;
};

} // namespace

static_assert(Cover::columnCount % Cells::columnCount == 0 && Cover::rowCount % Cells::rowCount == 0);

template <class Visit>
void Cover::VisitRows(std::span<const Vector4> areas, Visit visit) {
    for (const Vector4& area : areas) {
        // Rounding undoes the division into shares: 0.25 of 160 columns is column 40 again. Upper
        // ends are exclusive.
        const glm::ivec4 blocks(glm::round(area * blockCounts));
        for (int row = blocks.y; row < blocks.w; ++row) visit(row, blocks.x, blocks.z);
    }
}

void Cover::Forget(const Cells& cells) {
    VisitRows(cells.Areas(), [this](int row, int first, int end) {
        std::fill(rows[row].begin() + first, rows[row].begin() + end, PART);
    });
}

void Cover::Read(const Cells& cells, const IntVector2& size) {
    const std::vector<Vector4> areas = cells.Areas();
    PictureReader picture(size);
    for (const Vector4& area : areas) picture.Read(area);
    VisitRows(areas, [&](int row, int first, int end) {
        for (int column = first; column < end; ++column) {
            rows[row][column] = picture.KindOf(Vector4(column, row, column + 1, row + 1) / blockCounts);
        }
    });
}

std::vector<Vector4> Cover::Within(std::span<const Vector4> areas, unsigned kinds) const {
    std::vector<Vector4> parts;
    VisitRows(areas, [&](int row, int first, int end) {
        for (int column = first; column < end; ++column) {
            // Finds runs of matching columns. The column that ends a run has already failed the
            // test, so the outer loop may step over it.
            const int start = column;
            while (column < end && rows[row][column] & kinds) ++column;
            if (column > start) Join(parts, Vector4(start, row, column, row + 1));
        }
    });
    // Until here corners are whole block numbers, which floats hold exactly.
    for (Vector4& part : parts) part /= blockCounts;
    return parts;
}

} // namespace engine
