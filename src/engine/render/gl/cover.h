#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/vectors.h"

namespace engine {

class Cells;

// What a picture leaves to be seen of another one behind it, block by block. Areas are shares of the picture: their
// lower left and their upper right corner.
class Cover {
public:
    enum Kind : std::uint8_t { ALL = 1, PART = 2, NOTHING = 4 };

    Cover() {
        for (Row& row : rows) row.fill(PART);
    }

    // Looks at what the bound surface shows there.
    void Read(const Cells& cells, const IntVector2& size);
    // From now on anything may show there.
    void Forget(const Cells& cells);
    // Those blocks of some areas that leave so much.
    std::vector<Vector4> Within(std::span<const Vector4> areas, unsigned kinds) const;

    static constexpr int columnCount = 160, rowCount = 80; // cells are made of whole blocks

private:
    static constexpr Vector4 blockCounts{columnCount, rowCount, columnCount, rowCount};
    using Row = std::array<Kind, columnCount>;

    template <class Visit>
    static void VisitRows(std::span<const Vector4> areas, Visit visit);

    std::array<Row, rowCount> rows;
};

} // namespace engine
