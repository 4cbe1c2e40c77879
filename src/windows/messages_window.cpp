/*
 * Fills the list with one row for each letter of the current set, and opens a letter when its row
 * is submitted. Showing the window and changing the tab both rebuild all the rows and then reset
 * scroll and focus. The rows report back through their events.
 */
#include "windows/messages_window.h"

#include <algorithm>

#include "core/engine_extensions.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "items/item_instance.h"
#include "items/item_manager.h"
#include "saves/save_data.h"
#include "ui/controller_focus_grabber.h"
#include "ui/tabbed_panel_container.h"
#include "windows/message_detail_window.h"
#include "windows/message_list_entry.h"

namespace murkwell {
namespace {

auto ReadingOrder(const Shared<NonSpatialItemInstance>& message) {
    // False sorts before true, so negating isNew puts unread letters first. Within each group the
    // chronological order decides.
    return std::pair(!message->isNew, message->GetItemData<MessageItemData>()->chronologicalOrder);
}

} // namespace

void MessagesWindow::OnEnabled() { Listen(tabbedPanelContainer->OnTabChanged, &MessagesWindow::OnTabChanged); }

void MessagesWindow::Show() {
    RefreshUI();
    ShowWithTabs();
    PostRefreshUI();
}

void MessagesWindow::OnTabChanged(int index) {
    // The tab's index is the number of the set: tab 2 lists the letters whose set is 2.
    currentSet = index;
    RefreshUI();
    PostRefreshUI();
}

void MessagesWindow::RefreshUI() {
    // Drops the references before the rows behind them are destroyed.
    messageEntries.clear();
    DestroyChildrenNow(*messageEntryContainer->object);
    auto messages = Record().GetMessages(currentSet);
    std::ranges::stable_sort(messages, {}, &ReadingOrder);
    for (const auto& message : messages) {
        const auto entry = Instantiate<MessageListEntry>(listEntryPrefab, messageEntryContainer->object);
        entry->OnEntrySelected.Add(this, &MessagesWindow::OnEntrySelected);
        entry->OnEntrySubmitted.Add(this, &MessagesWindow::OnEntrySubmitted);
        entry->Init(message);
        messageEntries.push_back(entry);
    }
    ShowCount(static_cast<int>(messages.size()));
}

// Three letters found out of twelve in the set read "3 / 12".
void MessagesWindow::ShowCount(int owned) {
    emptyHint->SetActive(owned == 0);
    const auto all = Items().GetAllItemsOfType<MessageItemData>();
    const auto count = std::ranges::count(all, currentSet, [](const auto& message) { return message->set; });
    messageCounterText->SetText(std::to_string(owned) + " / " + std::to_string(count));
}

void MessagesWindow::PostRefreshUI() {
    // A scroll still running may be heading for a row that no longer exists, and would work
    // against the reset to the top.
    lerpCoroutine.Stop();
    messageEntryContainer->SetAnchoredPosition({messageEntryContainer->AnchoredPosition().x, 0});
    // An empty list clears the focus, which would otherwise stay on a row of the old list.
    if (messageEntries.empty()) return controllerFocusGrabber->SetSelectable({});
    const auto& first = messageEntries.front();
    first->Button->isFirstChoice = true;
    controllerFocusGrabber->SetSelectable(first->Button);
    controllerFocusGrabber->SelectSelectable();
}

void MessagesWindow::OnEntrySelected(Ref<MessageListEntry> entry) {
    // Scrolling to the selected row is for controllers; with other input the list stays where it
    // is.
    if (!Input().IsUsingController()) return;
    lerpCoroutine.Stop();
    lerpCoroutine = StartRoutine(EngineExtensions::ScrollIntoView(scrollRect, entry->transform));
}

void MessagesWindow::OnEntrySubmitted(Ref<MessageListEntry> entry) {
    // While a letter is open, a further submit is ignored, so its text isn't swapped.
    if (messageDetailWindow->isShowing) return;
    messageDetailWindow->Init(*entry->MessageItemData);
    ShowDetails(messageDetailWindow, entry->Button);
}

void MessagesWindow::Describe(TypeBuilder<MessagesWindow>& type) {
    using Me = MessagesWindow;
    type.Base<ListWindow>();
    type.Fields<&Me::messageDetailWindow, &Me::listEntryPrefab, &Me::messageEntryContainer, &Me::scrollRect,
                &Me::messageCounterText, &Me::emptyHint>();
}

} // namespace murkwell
