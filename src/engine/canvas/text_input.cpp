#include "engine/canvas/text_input.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/image.h"
#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"

namespace engine {
namespace {

bool IsInsideCharacter(char byte) { return (byte & 0xc0) == 0x80; }

std::size_t CharacterBefore(const std::string& text, std::size_t place) {
    if (place > 0) --place;
    while (place > 0 && IsInsideCharacter(text[place])) --place;
    return place;
}

std::size_t CharacterAfter(const std::string& text, std::size_t place) {
    if (place < text.size()) ++place;
    while (place < text.size() && IsInsideCharacter(text[place])) ++place;
    return place;
}

std::ptrdiff_t CountCharacters(const std::string& text) {
    return std::count_if(text.begin(), text.end(), [](char byte) { return !IsInsideCharacter(byte); });
}

} // namespace

void TextInput::SetValue(std::string newValue) {
    if (value == newValue) return;
    SetValueWithoutNotice(std::move(newValue));
    onValueChanged.Raise(value);
}

void TextInput::SetValueWithoutNotice(std::string newValue) {
    value = std::move(newValue);
    place = value.size();
    ShowValue();
}

void TextInput::ShowValue() {
    if (text) text->SetText(value);
    if (placeholder) placeholder->SetActive(value.empty());
}

void TextInput::Change(std::size_t from, std::size_t to, const std::string& typed) {
    std::string changed = value;
    changed.replace(from, to - from, typed);
    if (changed == value || (mostCharacters > 0 && CountCharacters(changed) > mostCharacters)) return;
    value = std::move(changed);
    place = from + typed.size();
    lastMoved = Time::unscaledNow;
    ShowValue();
    onValueChanged.Raise(value);
}

void TextInput::OnCreated() {
    if (!text) return;
    text->SetRich(false);
    text->SetWrapped(false);
    restingPlace = text->Rectangle().AnchoredPosition().x;
}

void TextInput::OnEnabled() {
    Selectable::OnEnabled();
    SetValueWithoutNotice(value);
}

void TextInput::OnFrame() {
    if (IsWriting()) {
        Change(place, place, Devices::TypedText());
        if (backspace.Acts(ControlNamed("Backspace"))) Change(CharacterBefore(value, place), place, "");
        if (deleteKey.Acts(ControlNamed("Delete"))) Change(place, CharacterAfter(value, place), "");
        if (Devices::WasPressed(ControlNamed("Home"))) place = 0;
        if (Devices::WasPressed(ControlNamed("End"))) place = value.size();
    }
    ShowCaret();
}

// Blinks, and keeps the part of the text around it in sight.
void TextInput::ShowCaret() {
    if (!text) return;
    RectTransform& written = text->Rectangle();
    const Rect line = text->CaretAt(static_cast<std::uint32_t>(place));
    if (const RectTransform* view = written.Parent()) {
        const float shift = written.AnchoredPosition().x - restingPlace;
        const float caretAt = written.LocalPosition().x + line.x;
        const float start = view->Rect().x;
        const float end = view->Rect().Max().x;
        float wanted = shift + std::min(end - caretAt, 0.0f);
        wanted = std::min(wanted + std::max(start - caretAt, 0.0f), 0.0f);
        written.SetAnchoredPosition({restingPlace + wanted, written.AnchoredPosition().y});
    }
    if (!caret) return;
    const bool isOn = std::fmod(Time::unscaledNow - lastMoved, 1.0) < 0.5;
    caret->SetEnabled(IsWriting() && isOn);
    caret->Rectangle().SetLocalPosition({line.x, line.Centre().y, 0});
    caret->Rectangle().SetHeight(line.height);
}

void TextInput::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (text) place = std::min<std::size_t>(text->ByteAt(text->Rectangle().FromScreen(event.position)), value.size());
    lastMoved = Time::unscaledNow;
}

// A blank is written; it submits other things.
void TextInput::OnSubmit(const CanvasEvent&) {
    if (IsUsable() && !Devices::WasPressed(ControlNamed("Space"))) onSubmit.Raise(value);
}

void TextInput::OnMove(const MoveEvent& event) {
    lastMoved = Time::unscaledNow;
    if (event.direction == MoveDirection::LEFT) {
        place = CharacterBefore(value, place);
    } else if (event.direction == MoveDirection::RIGHT) {
        place = CharacterAfter(value, place);
    } else {
        Selectable::OnMove(event);
    }
}

void TextInput::Describe(TypeBuilder<TextInput>& type) {
    type.Base<Selectable>();
    type.Fields<&TextInput::value, &TextInput::text, &TextInput::placeholder, &TextInput::caret,
                &TextInput::mostCharacters, &TextInput::onValueChanged, &TextInput::onSubmit>();
}

} // namespace engine
