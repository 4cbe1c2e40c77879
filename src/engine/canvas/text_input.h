#pragma once

#include <string>

#include "engine/canvas/key_repeat.h"
#include "engine/canvas/selectable.h"
#include "engine/events/event.h"

namespace engine {

class Image;
class Text;
class TextHighlight;

// A text that players write, while it is selected. Dragging, and Shift with whatever moves the caret, mark a part of
// it; the usual keys copy, cut and paste.
class TextInput final : public Selectable, public SubmitHandler, public DragHandler {
public:
    Event<std::string> onValueChanged;
    Event<std::string> onSubmit; // of a single line
    Ref<Text> text;
    Ref<SceneObject> placeholder; // shows while there is no text
    Ref<Image> caret;             // lies beside the text
    Ref<TextHighlight> highlight;
    int mostCharacters = 0; // 0: no limit
    bool hasLines = false;  // Return begins a new one

    const std::string& Value() const { return value; }
    void SetValue(std::string newValue);
    void SetValueWithoutNotice(std::string newValue);
    std::string Marked() const { return value.substr(Begin(), End() - Begin()); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void OnMove(const MoveEvent& event) override;

    static void Describe(TypeBuilder<TextInput>& type);

private:
    bool IsWriting() const { return State() == SelectionState::SELECTED || State() == SelectionState::PRESSED; }
    std::size_t Begin() const { return std::min(place, anchor); }
    std::size_t End() const { return std::max(place, anchor); }

    void MoveTo(std::size_t newPlace);
    std::size_t PlaceAt(const Vector2& onScreen) const;
    std::size_t PlaceBeside(bool isAhead) const;
    std::size_t EndOfLine(bool isAhead) const;
    bool MoveToLine(bool isAbove);
    void Shorten(std::string& typed, std::size_t from, std::size_t to) const;
    void Replace(std::size_t from, std::size_t to, std::string typed);
    void Write(const std::string& typed) { Replace(Begin(), End(), typed); }
    void Erase(bool isAhead);
    void UseClipboard();

    void ShowValue();
    void KeepCaretInSight();
    void ShowCaret();

    std::string value;
    std::size_t place = 0;      // of the caret, in bytes
    std::size_t anchor = 0;     // the other end of what is marked
    double lastMoved = 0;       // the caret
    Vector2 restingPlace{0, 0}; // of the text while all of it fits
    KeyRepeat backspace;
    KeyRepeat deleteKey;
};

} // namespace engine
