/*
 * Connects the quest entries with the window for quest details, and leaves tabs, focus and the way
 * back to ListWindow.
 */
#include "windows/journal_window.h"

#include "engine/reflection/type_builder.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"
#include "windows/quest_detail_window.h"
#include "windows/quest_entry_ui.h"

namespace murkwell {

void JournalWindow::OnCreated() {
    // Each entry gets this window, to which it can report clicks.
    for (const auto& entry : questUIEntries) entry->Init(this);
    ListWindow::OnCreated();
}

void JournalWindow::Show() {
    for (const auto& entry : questUIEntries) entry->RefreshUI();
    ShowWithTabs();
    // Selecting comes last, as ShowWithTabs has just enabled the grabber.
    controllerFocusGrabber->SelectSelectable();
}

void JournalWindow::OnQuestEntryClicked(const Ref<QuestEntryUI>& entry) {
    // The details are filled before ShowDetails opens them.
    questDetailWindow->Init(*entry->QuestData);
    ShowDetails(questDetailWindow, entry->ButtonWrapper->button);
}

void JournalWindow::Describe(TypeBuilder<JournalWindow>& type) {
    type.Base<ListWindow>();
    type.Fields<&JournalWindow::questUIEntries, &JournalWindow::questDetailWindow>();
}

} // namespace murkwell
