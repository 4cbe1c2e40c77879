#pragma once

#include "engine/canvas/graphic.h"

namespace engine {

class Text;

// Marks a part of a text. It lies behind the text, with the same rectangle.
class TextHighlight final : public Graphic {
public:
    Ref<Text> text;

    void Mark(std::size_t begin, std::size_t end); // bytes

    static void Describe(TypeBuilder<TextHighlight>& type);

private:
    void Paint(CanvasPainter& painter) override;

    std::size_t begin = 0;
    std::size_t end = 0;
};

} // namespace engine
