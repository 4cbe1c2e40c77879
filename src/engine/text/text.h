#pragma once

#include <string>

#include "engine/canvas/graphic.h"
#include "engine/events/event.h"
#include "engine/text/font.h"
#include "engine/text/text_layout.h"

namespace engine {

// Shows words on a canvas, with the tags that ParseMarkup knows. It fits into its rectangle, and layouts can ask how
// much room it wants.
class Text : public Graphic {
public:
    Event<> onTextChanged;

    const std::string& GetText() const { return text; }
    void SetText(std::string newText);
    void SetFont(Asset<Font> newFont) { Change(font, newFont, SHAPE); } // none is the default one
    void SetSize(float newSize) { Change(size, newSize, SHAPE); }       // canvas units
    void SetWrapped(bool wrapped) { Change(isWrapped, wrapped, ROOM); }
    void SetRich(bool rich) { Change(isRich, rich, SHAPE); } // otherwise tags are shown as they are
    void SetAlignment(TextAlignment newAlignment) { Change(alignment, newAlignment, ROOM); }
    void SetAnchor(TextAnchor newAnchor) { Change(anchor, newAnchor, ROOM); }

    // The others keep their place. A picture counts as one.
    void SetVisibleCharacters(int count) { Change(visibleCharacters, count, LOOK); }
    int CharacterCount();

    float PreferredWidth() override;
    float PreferredHeight(float width) override;

    // For inputs: bytes of the shown text, places in the rectangle's space.
    std::uint32_t ByteAt(const Vector2& place);
    Rect CaretAt(std::uint32_t byte); // without a width

    const TextLayout& Layout();

    static void Describe(TypeBuilder<Text>& type);

    static void RunFrame(); // the frame's step: trembling letters go on

protected:
    void Paint(CanvasPainter& painter) override;

private:
    enum Changed { LOOK, ROOM, SHAPE };
    template <class T>
    void Change(T& member, const T& value, Changed changed) {
        if (member == value) return;
        member = value;
        Mark(changed);
    }
    void Mark(Changed changed);
    const TextLayout& Shaped();
    TextBox Box(const Vector2& area) const;
    Vector2 UpperLeft() const;

    std::string text;
    Asset<Font> font;
    float size = 24;
    float smallestSize = 0;
    float lineSpacing = 1;
    bool isWrapped = true;
    bool isRich = true;
    TextAlignment alignment = TextAlignment::LEFT;
    TextAnchor anchor = TextAnchor::TOP;
    TextOverflow overflow = TextOverflow::SHOWN;
    int visibleCharacters = everything;
    static constexpr int everything = 0x7fffffff;

    TextLayout layout;
    TextBox arrangedIn;
    bool isShaped = false;
    bool isArranged = false;
};

} // namespace engine
