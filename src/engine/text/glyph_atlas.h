#pragma once

#include <cstdint>

#include "engine/math/vectors.h"
#include "engine/render/texture.h"
#include "engine/text/font.h"

namespace engine {

// A drawn glyph. Lengths are pixels.
struct GlyphPicture {
    const Texture* page = nullptr; // none for blanks; only its opacity counts
    Vector2 uvMin{0, 0};           // its lower left corner there
    Vector2 uvMax{0, 0};
    Vector2 offset{0, 0}; // from the glyph's place on the baseline to the lower left corner
    Vector2 size{0, 0};
};

// The pictures of all glyphs on the screen, drawn when they are first needed, in exactly the size in which the screen
// shows them. It grows by whole pages: what was handed out stays valid until everything is dropped at once.
class GlyphAtlas {
public:
    // Drawn as if its place were so many quarters of a pixel farther right.
    static GlyphPicture Get(const FontFace& face, std::uint32_t glyph, float pixels, int quarters);

    // True when so much has piled up that everything was dropped: whatever shows glyphs must ask again.
    static bool DropWhenFull();
};

} // namespace engine
