/*
 * Opens a list of rows for the options and turns a click, submit or cancel on a row into a choice.
 * Open lays a curtain over the canvas and makes a copy of the list as the dropdown's child;
 * AddRows then fills it, links the rows for the keys, fits the height and selects the current row.
 * Rows and curtain both end in Choose, which closes the list before it sets a value.
 */
#include "engine/canvas/dropdown.h"

#include <algorithm>

#include "engine/canvas/canvas.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/image.h"
#include "engine/canvas/overlay.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/toggle.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/screen.h"
#include "engine/text/text.h"

namespace engine {

void Dropdown::SetOptions(std::vector<std::string> newOptions) {
    options = std::move(newOptions);
    // With choice 4 and three options left it falls back to 0, without raising onValueChanged.
    // With no options the number stays and the caption goes blank.
    if (value >= static_cast<int>(options.size()) && !options.empty()) value = 0;
    RefreshCaption();
}

void Dropdown::SetValue(int newValue) {
    if (value == newValue) return;
    SetValueWithoutNotice(newValue);
    onValueChanged.Raise(value);
}

void Dropdown::SetValueWithoutNotice(int newValue) {
    value = newValue;
    RefreshCaption();
}

void Dropdown::RefreshCaption() {
    const bool isKnown = value >= 0 && value < static_cast<int>(options.size());
    if (caption) caption->SetText(isKnown ? options[value] : "");
}

void Dropdown::Press() {
    if (IsOpen()) {
        Close();
    } else {
        Open();
    }
}

void Dropdown::Open() {
    Canvas* canvas = Canvas::Around(Rectangle());
    if (IsOpen() || !canvas || !listTemplate || !rowTemplate) return;
    opened = this;
    // Hangs from the canvas and not from the dropdown, so that it covers the whole canvas; Close
    // has to destroy it separately from the list.
    const auto around = RectTransform::Make("Dropdown Curtain", canvas->object);
    around->object->SetSiblingIndex(0); // overlays are in the order of the tree
    around->SetAnchors({0, 0}, {1, 1});
    around->SetOffsets({0, 0}, {0, 0});
    // Opacity 0 hides it, yet it is there to be touched. Its row keeps option -1, so a click
    // closes the list and chooses nothing.
    around->object->Add<Image>()->SetColour({0, 0, 0, 0});
    around->object->Add<Overlay>();
    around->object->Add<DropdownRow>()->dropdown = this;
    curtain = around->object;

    list = Instantiate(listTemplate, object);
    list->name = "Dropdown List";
    list->GetOrAdd<Overlay>();
    const auto scroll = list->GetInChildren<ScrollView>();
    const Ref<RectTransform> content = scroll ? scroll->content : list->transform.As<RectTransform>();
    if (content) AddRows(content);
}

void Dropdown::AddRows(const Ref<RectTransform>& content) {
    rows.clear();
    for (int option = 0; option < static_cast<int>(options.size()); ++option) {
        const auto row = Instantiate(rowTemplate, content->object);
        if (const auto text = row->GetInChildren<Text>()) text->SetText(options[option]);
        if (const auto toggle = row->Get<Toggle>()) toggle->SetOnWithoutNotice(option == value);
        const auto choice = row->Add<DropdownRow>();
        choice->dropdown = this;
        choice->option = option;
        // A row without a Selectable still takes clicks, but the keys pass it by.
        if (const auto selectable = row->Get<Selectable>()) rows.push_back(selectable);
    }
    LinkRows();
    FitList(*content);
    if (rows.empty()) return;
    // A value outside the options selects an end row: with three rows, -1 gives the first and 7
    // the last. The check for no rows must come before, as the upper bound would be -1.
    Selectable& chosen = *rows[std::clamp(value, 0, static_cast<int>(rows.size()) - 1)];
    chosen.isFirstChoice = true; // keys stay in the list
    chosen.Select();
}

// The selection stays in the list while it is open. Lists may be grids, whose rows lie beside each other.
void Dropdown::LinkRows() {
    for (std::size_t at = 0; at < rows.size(); ++at) {
        SelectionLinks& way = rows[at]->navigation;
        // Drops the links that came with the template. Of three rows, the middle one leads up and
        // left to the first, down and right to the last; the ends don't wrap around.
        way = {};
        way.mode = SelectionLinks::EXPLICIT;
        if (at > 0) way.up = way.left = rows[at - 1];
        if (at + 1 < rows.size()) way.down = way.right = rows[at + 1];
    }
}

// No higher than its rows need, and above the dropdown when there is no room below.
void Dropdown::FitList(const RectTransform& content) {
    // The rows are new, so their heights count only after a layout.
    Canvases::RebuildNow();
    auto& place = static_cast<RectTransform&>(*list->transform);
    // What the list needs around its viewport: a list of 200 with a viewport of 190 has a frame of
    // 10, so content of 90 makes it 100 high.
    const float frame = place.Height() - content.Parent()->Height();
    place.SetHeight(std::min(place.Height(), content.Height() + frame));
    const auto corners = place.Corners();
    const float above = Rectangle().Corners()[1].y + corners[1].y - corners[0].y;
    // Stays below when it fits there, and also when it would stick out at the top of the screen.
    if (corners[0].y >= 0 || above > Screen::height) return;
    const Vector2 anchor(place.AnchorMin().x, 1);
    // Mirrors the list: its lower edge now hangs on the dropdown's upper edge, and the negated y
    // turns a gap below into the same gap above.
    place.SetAnchors(anchor, {place.AnchorMax().x, 1});
    place.SetPivot({place.Pivot().x, 0});
    place.SetAnchoredPosition({place.AnchoredPosition().x, -place.AnchoredPosition().y});
}

void Dropdown::Close() {
    if (!IsOpen()) return;
    opened = {};
    // The reference is emptied first, so IsOpen is already false while the object is destroyed.
    Destroy(std::exchange(list, {}));
    Destroy(std::exchange(curtain, {}));
    rows.clear();
}

void Dropdown::Choose(int option) {
    // The selection returns to the dropdown before the value changes, so listeners find the list
    // closed. Choosing the current option again raises nothing.
    Close();
    Select();
    if (option >= 0) SetValue(option);
}

void Dropdown::OnEnabled() {
    Pressable::OnEnabled();
    RefreshCaption();
}

void Dropdown::OnDisabled() {
    // Otherwise the curtain would stay on the canvas and go on catching presses.
    Close();
    Pressable::OnDisabled();
}

void Dropdown::Describe(TypeBuilder<Dropdown>& type) {
    type.Base<Selectable>();
    type.Fields<&Dropdown::options, &Dropdown::value, &Dropdown::caption, &Dropdown::listTemplate,
                &Dropdown::rowTemplate, &Dropdown::onValueChanged>();
}

void DropdownRow::OnPointerClick(const PointerEvent&) {
    if (dropdown) dropdown->Choose(option);
}

void DropdownRow::OnSubmit(const CanvasEvent&) {
    if (dropdown) dropdown->Choose(option);
}

void DropdownRow::OnCancel(const CanvasEvent&) {
    if (dropdown) dropdown->Choose(-1);
}

void DropdownRow::Describe(TypeBuilder<DropdownRow>& type) { type.Base<Component>(); }

} // namespace engine
