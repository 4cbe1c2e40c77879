/*
 * Fills the background of a byte range of a text with quads in the graphic's own colour. Mark
 * stores the range and reports a change only when it differs; Paint then measures both ends with
 * the text's carets.
 */
#include "engine/canvas/text_highlight.h"

#include "engine/canvas/canvas_painter.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"

namespace engine {

void TextHighlight::Mark(std::size_t newBegin, std::size_t newEnd) {
    if (begin == newBegin && end == newEnd) return;
    begin = newBegin;
    end = newEnd;
    MarkChanged();
}

void TextHighlight::Paint(CanvasPainter& painter) {
    if (begin >= end || !text) return;
    painter.Use(nullptr, GetMaterial().Get());
    const Rect from = text->CaretAt(static_cast<std::uint32_t>(begin));
    const Rect to = text->CaretAt(static_cast<std::uint32_t>(end));
    const Rect& area = painter.Area();
    const auto mark = [&](float left, float right, const Rect& line) {
        painter.AddQuad({left, line.y, right - left, line.height}, {0, 0, 1, 1}, GetColour());
    };
    if (from.y == to.y) return mark(from.x, to.x, from);
    mark(from.x, area.Max().x, from);
    // Y grows upward, so this is the height between the first line's lower edge and the last
    // line's upper edge. Neighbouring lines leave nothing to fill.
    const float between = from.y - to.Max().y;
    if (between > 0) mark(area.x, area.Max().x, {area.x, to.Max().y, area.width, between});
    mark(area.x, to.x, to);
}

void TextHighlight::Describe(TypeBuilder<TextHighlight>& type) {
    type.Base<Graphic>();
    type.Fields<&TextHighlight::text>();
}

} // namespace engine
