/*
 * Runs a tab of quest lines: it shows an icon while a line has unseen news, and gives the
 * controller focus to a line on opening. The icon is worked out when the panel is enabled and,
 * between ShowStart and HideFinish, on each unseen-items event.
 */
#include "windows/quest_tabbed_panel.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "ui/basic_button_wrapper.h"
#include "ui/controller_focus_grabber.h"
#include "windows/quest_entry_ui.h"

namespace murkwell {

void QuestTabbedPanel::RefreshUnseenIcon() {
    // True as soon as one line has news; with no lines at all the icon is off.
    unseenItemIcon->SetActive(std::ranges::any_of(quests, &QuestEntryUI::GetHasUnseenUpdate));
}

void QuestTabbedPanel::ShowStart() {
    Events().OnHasUnseenItemsChanged.Add(this, &QuestTabbedPanel::RefreshUnseenIcon);
    // A default that is already set is kept. While none has been found, each show looks again, so
    // a quest started in the meantime can become the default.
    if (!defaultSelectable) ChooseDefault();
    emptyHint->SetActive(!defaultSelectable);
    if (defaultSelectable) {
        mainControllerFocusGrabber->SetSelectable(defaultSelectable);
        mainControllerFocusGrabber->SelectSelectable();
    }
    TabbedPanel::ShowStart();
}

void QuestTabbedPanel::ChooseDefault() {
    // Takes the first line in list order whose button object is active. If the first is inactive
    // and the second active, the second gets the focus.
    const auto first =
        std::ranges::find_if(quests, [](const auto& quest) { return quest->ButtonWrapper->object->IsActiveSelf(); });
    if (first == quests.end()) return;
    defaultSelectable = (*first)->ButtonWrapper->button;
    defaultSelectable->isFirstChoice = true;
}

void QuestTabbedPanel::HideFinish() {
    // Matches the Add in ShowStart, so that repeated shows don't pile up subscriptions.
    Events().OnHasUnseenItemsChanged.Remove(this, &QuestTabbedPanel::RefreshUnseenIcon);
    TabbedPanel::HideFinish();
}

void QuestTabbedPanel::Describe(TypeBuilder<QuestTabbedPanel>& type) {
    type.Base<TabbedPanel>();
    type.Fields<&QuestTabbedPanel::quests, &QuestTabbedPanel::unseenItemIcon, &QuestTabbedPanel::emptyHint,
                &QuestTabbedPanel::mainControllerFocusGrabber, &QuestTabbedPanel::defaultSelectable>();
}

} // namespace murkwell
