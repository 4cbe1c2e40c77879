/*
 * Once a frame, reads the console's keys and draws it as two texts on a dark panel, the written
 * lines above and the one being typed below. Whether the window is open is kept in Console; the
 * typed line, the scroll position and the panel are kept here between frames. RunFrame lets the
 * switching key act first, then the other keys if the console was open before, then clears the
 * input and shows or hides the panel. Show builds a missing panel and sets its texts anew.
 */
#include "engine/console/console_view.h"

#include <algorithm>

#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/canvas/key_repeat.h"
#include "engine/canvas/rect_transform.h"
#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/objects/scene.h"
#include "engine/text/text.h"

namespace engine {
namespace {

constexpr float textSize = 22;
constexpr float rowHeight = 30;
constexpr std::size_t linesOfAPage = 8;

// What lies on the screen. It goes with the objects of the game, and is made anew when it is missing.
struct Panel {
    Ref<SceneObject> root;
    Ref<RectTransform> area;
    Ref<Text> lines;
    Ref<Text> input;
};
Panel panel;
ConsoleLine line;
// Counted from the newest line, so 0 shows the end. PageUp adds to it without a limit;
// VisibleLines brings it back into range.
std::size_t linesBelow = 0; // scrolled out of sight

// A top above 0 ties both edges to the window's bottom, for a strip of fixed height: the input has
// 4 and 34, so it is 30 high. With 0 the upper edge follows the window's top, so the lines fill
// what is left above 38.
Ref<Text> AddText(const char* name, float bottom, float top) {
    const auto place = RectTransform::Make(name, panel.area->object);
    place->SetAnchors({0, 0}, {1, top > 0 ? 0 : 1});
    place->SetOffsets({12, bottom}, {-12, top});
    const auto text = place->object->Add<Text>();
    text->SetSize(textSize);
    text->SetRich(false);
    text->SetAnchor(TextAnchor::BOTTOM);
    return text;
}

void MakePanel() {
    const auto root = RectTransform::Make("Console");
    panel.root = root->object;
    Scenes::KeepAcrossScenes(*panel.root);
    const auto canvas = panel.root->Add<Canvas>();
    canvas->sortOrder = 30000;
    canvas->acceptsPointers = false;
    panel.area = RectTransform::Make("Window", panel.root);
    panel.area->object->Add<Image>()->SetColour({0, 0, 0, 0.85f});
    panel.lines = AddText("Lines", rowHeight + 8, 0);
    panel.input = AddText("Input", 4, rowHeight + 4);
}

std::string VisibleLines() {
    const auto& all = Console::Lines();
    // Must come before the subtraction, which would wrap around when more lines are below than
    // there are.
    linesBelow = std::min(linesBelow, all.size());
    const std::size_t end = all.size() - linesBelow;
    const auto rows = static_cast<std::size_t>(panel.lines->Rectangle().Height() / rowHeight) + 1;
    std::string text;
    for (std::size_t at = end - std::min(end, rows); at < end; ++at)
        text += (text.empty() ? "" : "\n") + all[at].Marked();
    return text;
}

void Show() {
    if (!panel.root) MakePanel();
    panel.root->SetActive(true);
    // Set before VisibleLines, which counts its rows by the height of a text inside this area.
    panel.area->SetAnchors({0, Console::Window() == ConsoleWindow::FULL ? 0 : 0.6f}, {1, 1});
    panel.area->SetOffsets({0, 0}, {0, 0});
    panel.lines->SetText(VisibleLines());
    // The bar marks the caret: "abcd" with the caret at 2 shows as "> ab|cd".
    panel.input->SetText("> " + line.Text().substr(0, line.Caret()) + "|" + line.Text().substr(line.Caret()));
}

void Hide() {
    if (panel.root && panel.root->IsActiveSelf()) panel.root->SetActive(false);
}

bool SwitchWindow() {
    if (!Devices::WasPressed(ControlNamed("Backquote"))) return false;
    const bool isShifted =
        Devices::IsPressed(ControlNamed("LeftShift")) || Devices::IsPressed(ControlNamed("RightShift"));
    const ConsoleWindow wanted = isShifted ? ConsoleWindow::FULL : ConsoleWindow::SMALL;
    // Without Shift, the key closes whichever window is open. With Shift, the small one grows to
    // the full one, and only the full one closes.
    const bool isSame = Console::Window() == wanted || (!isShifted && Console::Window() != ConsoleWindow::CLOSED);
    Console::SetWindow(isSame ? ConsoleWindow::CLOSED : wanted);
    return true;
}

struct Key {
    Control control;
    void (*act)();
    KeyRepeat repeat = {};
};

void ReadKeys() {
    // In slow frames several come at once: a line is whole before it runs.
    static Key keys[] = {
        {ControlNamed("Tab"), [] { line.Complete(); }},
        {ControlNamed("Backspace"), [] { line.Erase(); }},
        {ControlNamed("LeftArrow"), [] { line.MoveCaret(-1); }},
        {ControlNamed("RightArrow"), [] { line.MoveCaret(1); }},
        {ControlNamed("Home"), [] { line.MoveCaretToStart(); }},
        {ControlNamed("End"), [] { line.MoveCaretToEnd(); }},
        {ControlNamed("UpArrow"), [] { line.Recall(-1); }},
        {ControlNamed("DownArrow"), [] { line.Recall(1); }},
        {ControlNamed("PageUp"), [] { linesBelow += linesOfAPage; }},
        {ControlNamed("PageDown"), [] { linesBelow -= std::min(linesBelow, linesOfAPage); }},
        {ControlNamed("Return"), [] { line.Enter(); }},
        {ControlNamed("NumpadEnter"), [] { line.Enter(); }},
        {ControlNamed("Escape"), [] { Console::SetWindow(ConsoleWindow::CLOSED); }},
    };
    Devices::WantText();
    line.Type(Devices::TypedText());
    for (Key& key : keys) {
        if (key.repeat.Acts(key.control)) key.act();
    }
}

} // namespace

void ConsoleView::RunFrame() {
    // Taken before the switch, so that what is typed along with the opening key doesn't land in
    // the line.
    const bool wasOpen = Console::Window() != ConsoleWindow::CLOSED;
    const bool hasSwitched = SwitchWindow();
    if (wasOpen && !hasSwitched) ReadKeys();
    // After ReadKeys, which needs the input, and also in the frame that closes the console, so
    // that the closing key doesn't reach the game.
    if (wasOpen || hasSwitched) Devices::ClearAll();
    Console::Window() == ConsoleWindow::CLOSED ? Hide() : Show();
}

} // namespace engine
