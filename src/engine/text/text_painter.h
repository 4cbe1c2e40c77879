#pragma once

#include "engine/canvas/canvas_painter.h"
#include "engine/text/text_layout.h"

namespace engine {

struct TextLook {
    Colour colour;
    const Material* material = nullptr;
    int visibleCharacters = 0;
};

// Draws a text into the painter's area. Hidden characters leave their triangles there, so that a text that is being
// typed doesn't move what is drawn after it.
void PaintText(CanvasPainter& painter, const TextLayout& layout, const TextLook& look);

} // namespace engine
