/*
 * Keeps an edited string with a caret and an anchor, both byte offsets, and shows it through a
 * text, a caret image and a highlight. While the field is selected or pressed, OnFrame turns typed
 * text and keys into edits, which all end in Replace; it filters, shortens, stores, shows and
 * announces them. Moves of the caret go through MoveTo, apart from dragging and selecting
 * everything, which set the offsets themselves. After the input, each frame scrolls the text so
 * that the caret stays in its parent's rectangle, and then places caret and highlight.
 */
#include "engine/canvas/text_input.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/image.h"
#include "engine/canvas/text_highlight.h"
#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/clipboard.h"
#include "engine/text/text.h"

namespace engine {
namespace {

// In UTF-8 the bytes after the first of a character look like 10xxxxxx. Offsets must not stop on
// one, or an edit would cut a character in two.
bool IsInsideCharacter(char byte) { return (byte & 0xc0) == 0x80; }
bool IsBlank(char byte) { return byte == ' ' || byte == '\n'; }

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

// Blanks go first, then the word before them: in "one two " the end, 8, leads to 4. WordAfter goes
// the other way round, so that 0 leads to 4 as well.
std::size_t WordBefore(const std::string& text, std::size_t place) {
    while (place > 0 && IsBlank(text[place - 1])) --place;
    while (place > 0 && !IsBlank(text[place - 1])) --place;
    return place;
}

std::size_t WordAfter(const std::string& text, std::size_t place) {
    while (place < text.size() && !IsBlank(text[place])) ++place;
    while (place < text.size() && IsBlank(text[place])) ++place;
    return place;
}

// Counts the bytes that begin a character, so a letter of three bytes counts once.
std::ptrdiff_t CountCharacters(const std::string& text) {
    return std::count_if(text.begin(), text.end(), [](char byte) { return !IsInsideCharacter(byte); });
}

bool IsShiftHeld() {
    return Devices::IsPressed(ControlNamed("LeftShift")) || Devices::IsPressed(ControlNamed("RightShift"));
}
bool IsReturnPressed() {
    return Devices::WasPressed(ControlNamed("Return")) || Devices::WasPressed(ControlNamed("NumpadEnter"));
}
bool IsControlHeld() {
    return Devices::IsPressed(ControlNamed("LeftControl")) || Devices::IsPressed(ControlNamed("RightControl"));
}

} // namespace

void TextInput::SetValue(std::string newValue) {
    if (value == newValue) return;
    // The value and what is shown change before the event is raised, so listeners that read Value
    // already get the new text.
    SetValueWithoutNotice(std::move(newValue));
    onValueChanged.Raise(value);
}

void TextInput::SetValueWithoutNotice(std::string newValue) {
    value = std::move(newValue);
    place = anchor = value.size();
    ShowValue();
}

void TextInput::ShowValue() {
    if (text) text->SetText(value);
    if (placeholder) placeholder->SetActive(value.empty());
}

// Of what is pasted, as much as fits.
void TextInput::Shorten(std::string& typed, std::size_t from, std::size_t to) const {
    if (mostCharacters <= 0) return;
    // Counts the characters that stay, without those about to be replaced. With a limit of 5 and
    // "ll" marked in "hello", 3 stay and there is room for 2, so "abc" becomes "ab". When there is
    // no room at all, nothing of it is left.
    const auto kept = CountCharacters(value) - CountCharacters(value.substr(from, to - from));
    std::size_t end = 0;
    for (auto room = mostCharacters - kept; room > 0; --room) end = CharacterAfter(typed, end);
    typed.resize(end);
}

// What is pasted may come from anywhere.
void TextInput::Replace(std::size_t from, std::size_t to, std::string typed) {
    // Drops control characters, and line breaks too in a single line. Where char is signed, the
    // bytes of longer UTF-8 characters are negative; the test for zero keeps them from being taken
    // for control characters.
    std::erase_if(typed, [this](char byte) {
        return (byte >= 0 && byte < ' ' && !(byte == '\n' && hasLines)) || byte == '\x7f';
    });
    Shorten(typed, from, to);
    std::string changed = value;
    changed.replace(from, to - from, typed);
    // Ends here without an event when nothing changes, as when Write("") finds nothing marked or
    // Erase stands at the end of the text.
    if (changed == value) return;
    value = std::move(changed);
    place = anchor = from + typed.size();
    lastMoved = Time::unscaledNow;
    ShowValue();
    onValueChanged.Raise(value);
}

void TextInput::Erase(bool isAhead) {
    // A marked part is erased as a whole, whichever key it was. Otherwise the character beside the
    // caret goes, or the word with Control.
    if (place != anchor) return Write("");
    const std::size_t other = PlaceBeside(isAhead);
    Replace(std::min(place, other), std::max(place, other), "");
}

void TextInput::UseClipboard() {
    if (!IsControlHeld()) return;
    const bool cuts = Devices::WasPressed(ControlNamed("X"));
    // Copies before the cut below removes the marked part. With nothing marked, the clipboard
    // keeps what it has.
    if ((cuts || Devices::WasPressed(ControlNamed("C"))) && place != anchor) Clipboard::SetText(Marked());
    if (cuts) Write("");
    if (Devices::WasPressed(ControlNamed("V"))) Write(Clipboard::Text());
    if (Devices::WasPressed(ControlNamed("A"))) {
        anchor = 0;
        place = value.size();
    }
}

void TextInput::MoveTo(std::size_t newPlace) {
    place = newPlace;
    // Without Shift the anchor comes along and nothing stays marked; with it the anchor stays, and
    // the part between the two is marked.
    if (!IsShiftHeld()) anchor = place;
    lastMoved = Time::unscaledNow;
}

std::size_t TextInput::PlaceBeside(bool isAhead) const {
    if (IsControlHeld()) return isAhead ? WordAfter(value, place) : WordBefore(value, place);
    return isAhead ? CharacterAfter(value, place) : CharacterBefore(value, place);
}

std::size_t TextInput::PlaceAt(const Vector2& onScreen) const {
    return text ? std::min<std::size_t>(text->ByteAt(text->Rectangle().FromScreen(onScreen)), value.size()) : place;
}

std::size_t TextInput::EndOfLine(bool isAhead) const {
    // With Control, or in a single line, the ends are those of the whole text. Otherwise the text
    // is asked for the byte at the left or right edge, at the height of the caret's line.
    if (!hasLines || !text || IsControlHeld()) return isAhead ? value.size() : 0;
    const Rect& area = text->Rectangle().Rect();
    const float height = text->CaretAt(static_cast<std::uint32_t>(place)).Centre().y;
    return std::min<std::size_t>(text->ByteAt({isAhead ? area.Max().x : area.x, height}), value.size());
}

// False when there is none.
bool TextInput::MoveToLine(bool isAbove) {
    if (!hasLines || !text) return false;
    const Rect line = text->CaretAt(static_cast<std::uint32_t>(place));
    // Looks one line height above or below the middle of the caret's line, at the same x. If the
    // place found there has the caret's own y, there is no further line that way.
    const float height = line.Centre().y + (isAbove ? line.height : -line.height);
    const std::uint32_t there = text->ByteAt({line.x, height});
    if (text->CaretAt(there).y == line.y) return false;
    MoveTo(std::min<std::size_t>(there, value.size()));
    return true;
}

void TextInput::OnCreated() {
    if (!text) return;
    text->SetRich(false);
    text->SetWrapped(hasLines);
    // KeepCaretInSight measures its scrolling from here, so it has to be read before the text is
    // first moved.
    restingPlace = text->Rectangle().AnchoredPosition();
}

void TextInput::OnEnabled() {
    Selectable::OnEnabled();
    // Shows the stored value and puts the caret at its end, without telling listeners, since
    // nobody has written anything.
    SetValueWithoutNotice(value);
}

void TextInput::OnFrame() {
    if (IsWriting()) {
        Devices::WantText();
        if (!Devices::TypedText().empty()) Write(Devices::TypedText());
        if (backspace.Acts(ControlNamed("Backspace"))) Erase(false);
        if (deleteKey.Acts(ControlNamed("Delete"))) Erase(true);
        if (Devices::WasPressed(ControlNamed("Home"))) MoveTo(EndOfLine(false));
        if (Devices::WasPressed(ControlNamed("End"))) MoveTo(EndOfLine(true));
        UseClipboard();
    }
    // Comes after the input, so that scrolling and caret already follow this frame's edits.
    if (!text) return;
    KeepCaretInSight();
    ShowCaret();
}

void TextInput::KeepCaretInSight() {
    RectTransform& written = text->Rectangle();
    const RectTransform* view = written.Parent();
    if (!view) return;
    const Rect line = text->CaretAt(static_cast<std::uint32_t>(place));
    // How far the text is scrolled already. The caret's corners below are in the parent's space
    // and include that shift, so corrections are added to it.
    const Vector2 shift = written.AnchoredPosition() - restingPlace;
    const Vector2 low = Vector2(written.LocalPosition()) + line.Min();
    const Vector2 high = Vector2(written.LocalPosition()) + line.Max();
    const Rect& seen = view->Rect();
    // A line moves to the left, lines move up.
    const float left = std::min(shift.x + std::min(seen.Max().x - high.x, 0.0f), 0.0f);
    // Takes the smallest step that brings the caret back. In a view from 0 to 100, a caret whose
    // right edge is at 130 shifts the text by -30. If its left edge later lies at -10, the shift
    // becomes -20. The limits at 0 keep the text from leaving its resting place to the right or
    // downward.
    const float up = std::max(shift.y + std::max(seen.y - low.y, 0.0f), 0.0f);
    written.SetAnchoredPosition(restingPlace +
                                Vector2(std::min(left + std::max(seen.x - low.x, 0.0f), 0.0f),
                                        hasLines ? std::max(up + std::min(seen.Max().y - high.y, 0.0f), 0.0f) : 0.0f));
}

// It blinks.
void TextInput::ShowCaret() {
    if (highlight) {
        highlight->Rectangle().SetAnchoredPosition(text->Rectangle().AnchoredPosition());
        // An empty range paints nothing, so the highlight vanishes when the field is left, while
        // place and anchor are kept.
        highlight->Mark(IsWriting() ? Begin() : 0, IsWriting() ? End() : 0);
    }
    if (!caret) return;
    const Rect line = text->CaretAt(static_cast<std::uint32_t>(place));
    // On for the first half of each second since the caret last moved. Edits and moves reset that
    // time, so it stays visible during steady typing.
    const bool isOn = std::fmod(Time::unscaledNow - lastMoved, 1.0) < 0.5;
    caret->SetEnabled(IsWriting() && isOn);
    caret->Rectangle().SetLocalPosition({line.x, line.Centre().y, 0});
    caret->Rectangle().SetHeight(line.height);
}

void TextInput::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    MoveTo(PlaceAt(event.position));
}

void TextInput::OnDrag(const PointerEvent& event) {
    // Only the caret follows the pointer. The anchor stays where OnPointerDown left it, which
    // marks what lies between.
    place = PlaceAt(event.position);
    lastMoved = Time::unscaledNow;
}

// A blank is written, and a controller's button writes nothing; they submit other things.
void TextInput::OnSubmit(const CanvasEvent&) {
    if (!IsUsable() || Devices::WasPressed(ControlNamed("Space"))) return;
    if (!hasLines) return onSubmit.Raise(value);
    if (IsReturnPressed()) Write("\n");
}

void TextInput::OnMove(const MoveEvent& event) {
    // Left and right stay within the field, even at the ends of the text. Up and down go on to
    // Selectable when there is no line to move to.
    if (event.direction == MoveDirection::LEFT || event.direction == MoveDirection::RIGHT) {
        MoveTo(PlaceBeside(event.direction == MoveDirection::RIGHT));
    } else if (!MoveToLine(event.direction == MoveDirection::UP)) {
        Selectable::OnMove(event);
    }
}

void TextInput::Describe(TypeBuilder<TextInput>& type) {
    type.Base<Selectable>();
    type.Fields<&TextInput::value, &TextInput::text, &TextInput::placeholder, &TextInput::caret, &TextInput::highlight,
                &TextInput::mostCharacters, &TextInput::hasLines, &TextInput::onValueChanged, &TextInput::onSubmit>();
}

} // namespace engine
