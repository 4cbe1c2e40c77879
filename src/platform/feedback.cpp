/*
 * Supports the feedback form: it fills in reports, holds the game still while the form is open,
 * and lets a console command show or hide the watermark. On submission one element attaches the
 * save as text and another picks the first category. FeedbackFormHandler pairs OnFormOpened with
 * OnFormClosed, which undoes the stopped time, the scrim and the lost selection.
 */
#include "platform/feedback.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/event_system.h"
#include "engine/input/control_table.h"
#include "engine/input/devices.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/json.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "input/popup_controller_dropout.h"
#include "items/item_instance.h"
#include "items/serializable_grid.h"
#include "saves/save_data.h"

namespace murkwell {
namespace {

std::string Entry(const std::string& text) { return "  " + text + "\n"; }

std::string ValueText(bool value) { return Written(value); }
std::string ValueText(const std::string& value) { return value; }
// Takes numbers only: bool and string have exact overloads that win, and shared records match the
// more specialised template below. The number format follows the selected language, so the decimal
// mark can differ between reports.
template <class Number>
std::string ValueText(const Number& value) {
    return FormatNumber(value, {}, Localisation::SelectedLocale()->numberFormat);
}
// Writes the whole record as JSON, using the type information of the shared pointer rather than of
// the record, hence the address of the pointer itself.
template <class Record>
std::string ValueText(const Shared<Record>& record) {
    return WriteJson(ValueTypeOf<Shared<Record>>(), &record);
}

std::string KeyText(const std::string& key) { return key; }
std::string KeyText(GridKey key) { return NameOf(key); }

// Writes a blank line, the name and one indented line for each pair. An intVariables table holding
// only a = 3 becomes "intVariables:" followed by "  a: 3"; an empty table still gets its heading.
template <class Values>
std::string Section(const std::string& name, const Values& values) {
    std::string text = "\n" + name + ":\n";
    for (const auto& [key, value] : values) text += Entry(KeyText(key) + ": " + ValueText(value));
    return text;
}

template <class List>
std::string ListSection(const std::string& name, const List& list) {
    std::string text = "\n" + name + ":\n";
    for (const auto& value : list) text += Entry(ValueText(value));
    return text;
}

// A letter that takes several bytes is one question mark.
std::vector<std::uint8_t> Ascii(const std::string& text) {
    std::vector<std::uint8_t> bytes;
    for (const char letter : text) {
        const auto byte = static_cast<std::uint8_t>(letter);
        // In UTF-8 the bytes after the first of a longer letter have the top bits 10 and are
        // dropped, while the first becomes the question mark. For é, the bytes C3 A9, C3 gives '?'
        // and A9 gives nothing.
        if ((byte & 0xc0) != 0x80) bytes.push_back(byte < 0x80 ? byte : '?');
    }
    return bytes;
}

} // namespace

void SaveStateCollector::FormSubmitted() {
    const auto save = Game().SaveData();
    // Without a save the report goes out with no attachment.
    if (save) Form().report.attachments.push_back({"save.txt", Ascii(TextOf(*save))});
}

// The JSON of the save comes first, then its tables and lists, each under its own heading. A new
// collection needs its own line here to get such a section.
std::string SaveStateCollector::TextOf(const SaveData& save) {
    return WriteJson(TypeInfoOf<SaveData>(), &save) + Section("intVariables", save.intVariables) +
           Section("decimalVariables", save.decimalVariables) + Section("floatVariables", save.floatVariables) +
           Section("boolVariables", save.boolVariables) + Section("stringVariables", save.stringVariables) +
           Section("grids", save.grids) + ListSection("ownedNonSpatialItems", save.ownedNonSpatialItems) +
           Section("questEntries", save.questEntries) + ListSection("visitedNodes", save.visitedNodes) +
           ListSection("historyOfItemsOwned", save.historyOfItemsOwned);
}

void SaveStateCollector::Describe(TypeBuilder<SaveStateCollector>& type) { type.Base<FeedbackFormElement>(); }

void FakedFeedbackFormValues::FormSubmitted() {
    FeedbackForm& form = Form();
    // An empty list leaves the report's value as it was; ids and names are checked separately.
    if (!form.categoryIds.empty()) form.report.categoryId = form.categoryIds.front();
    if (!form.categoryNames.empty()) form.report.categoryName = form.categoryNames.front();
}

void FakedFeedbackFormValues::Describe(TypeBuilder<FakedFeedbackFormValues>& type) { type.Base<FeedbackFormElement>(); }

void FeedbackFormHandler::OnEnabled() {
    Listen(Scenes::unloaded, &FeedbackFormHandler::OnSceneUnloaded);
    Listen(feedbackForm->onOpened, &FeedbackFormHandler::OnFormOpened);
    Listen(feedbackForm->onClosed, &FeedbackFormHandler::OnFormClosed);
}

// The game's own controls stand still meanwhile, and must not hear of it afterwards.
void FeedbackFormHandler::OnLateFrame() {
    const bool wantsOut = Devices::WasPressed(ControlNamed("Escape")) || Devices::WasPressed(ControlNamed("Pad.East"));
    // While the controller dropout popup is open, the press does not close the form.
    if (feedbackForm->IsOpen() && wantsOut && !PopupControllerDropout::Open) feedbackForm->Hide();
}

void FeedbackFormHandler::OnDestroyed() {
    // If the handler goes while the form is open, the closing steps run here; otherwise time would
    // stay at 0 and listeners would not hear that the form had closed.
    if (feedbackForm && feedbackForm->IsOpen()) OnFormClosed();
}

void FeedbackFormHandler::OnFormOpened() {
    CustomDebug::Log("[FeedbackFormHandler] OnFormOpened()");
    ApplicationEvents::Instance->TriggerFeedbackFormToggled(true);
    engine::Time::scale = 0;
    if (scrim) scrim->SetActive(true);
    // Kept so that OnFormClosed can give the selection back.
    selectedBehind = EventSystem::Selected();
}

void FeedbackFormHandler::OnFormClosed() {
    CustomDebug::Log("[FeedbackFormHandler] OnFormClosed()");
    // Closing can also happen from OnDestroyed, when the shared instances may already be gone, so
    // each is tested before use.
    if (ApplicationEvents::Instance) ApplicationEvents::Instance->TriggerFeedbackFormToggled(false);
    // A game that was paused behind the form stays stopped; otherwise time runs at its normal rate
    // again.
    if (!GameManager::Instance || !Game().IsPaused) engine::Time::scale = 1;
    if (scrim) scrim->SetActive(false);
    // The old selection is restored only for a controller, which needs a selected element to move
    // from.
    if (GameManager::Instance && Input().IsUsingController()) EventSystem::Select(selectedBehind);
}

void FeedbackFormHandler::Describe(TypeBuilder<FeedbackFormHandler>& type) {
    type.Base<Component>();
    type.Fields<&FeedbackFormHandler::feedbackForm, &FeedbackFormHandler::scrim>();
}

void FeedbackWatermarkText::OnFirstFrame() {
    Console::Add(this, {{"fwmark", &FeedbackWatermarkText::ToggleWatermark, 1, 1,
                         "Display feedback watermark [0 = off | 1 = on]"}});
}

void FeedbackWatermarkText::ToggleWatermark(const ConsoleArguments& arguments) {
    // Needs at least one argument, as front() is read without a check. "fwmark 1" shows the text,
    // and any other number hides it.
    text->object->SetActive(arguments.front().Int() == 1);
}

void FeedbackWatermarkText::Describe(TypeBuilder<FeedbackWatermarkText>& type) {
    type.Base<Component>();
    type.Fields<&FeedbackWatermarkText::text>();
}

} // namespace murkwell
