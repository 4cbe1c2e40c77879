#pragma once

#include <string>

#include "engine/canvas/key_repeat.h"
#include "engine/canvas/selectable.h"
#include "engine/events/event.h"

namespace engine {

class Image;
class Text;

// A line of text that players write. They write while it is selected.
class TextInput final : public Selectable, public SubmitHandler {
public:
    Event<std::string> onValueChanged;
    Event<std::string> onSubmit;
    Ref<Text> text;
    Ref<SceneObject> placeholder; // shows while there is no text
    Ref<Image> caret;             // lies beside the text
    int mostCharacters = 0;       // 0: no limit

    const std::string& Value() const { return value; }
    void SetValue(std::string newValue);
    void SetValueWithoutNotice(std::string newValue);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void OnMove(const MoveEvent& event) override;

    static void Describe(TypeBuilder<TextInput>& type);

private:
    bool IsWriting() const { return State() == SelectionState::SELECTED || State() == SelectionState::PRESSED; }
    void Change(std::size_t from, std::size_t to, const std::string& typed);
    void ShowValue();
    void ShowCaret();

    std::string value;
    std::size_t place = 0;  // of the caret, in bytes
    double lastMoved = 0;   // the caret
    float restingPlace = 0; // of the text while all of it fits
    KeyRepeat backspace;
    KeyRepeat deleteKey;
};

} // namespace engine
