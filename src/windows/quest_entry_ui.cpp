/*
 * Draws a quest's journal line from the quest manager's current state and passes clicks on to the
 * journal window. Being enabled only subscribes to the unseen-items event; RefreshUI does the
 * drawing, when that event or another caller runs it. It also stores the state and the entry, and
 * GetHasUnseenUpdate answers from that stored entry without asking the manager again.
 */
#include "windows/quest_entry_ui.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/quest_manager.h"
#include "ui/basic_button_wrapper.h"
#include "windows/journal_window.h"

namespace murkwell {

void QuestEntryUI::Init(Ref<JournalWindow> window) {
    // Has to be set before the first click, as OnClicked uses the window without a check.
    journalWindow = std::move(window);
    ButtonWrapper->OnClick.Add(this, &QuestEntryUI::OnClicked);
}

void QuestEntryUI::OnEnabled() { Listen(Events().OnHasUnseenItemsChanged, &QuestEntryUI::RefreshUI); }

void QuestEntryUI::OnClicked() { journalWindow->OnQuestEntryClicked(this); }

void QuestEntryUI::RefreshUI() {
    const auto& quests = Quests();
    const std::string& id = QuestData->name;
    questState = quests.GetQuestStateById(id);
    entry = quests.GetQuestEntryById(id);
    const bool isCompleted = questState == QuestState::COMPLETED;
    // Both started and completed quests keep their line; in other states the container is hidden.
    const bool isListed = isCompleted || questState == QuestState::STARTED;
    container->SetActive(isListed);
    // The entry is read only below this point, so a quest that isn't listed needs none.
    if (!isListed) return;
    unseenIcon->SetActive(entry->hasUnseenUpdate);
    localizedTitleStringField->SetReference(QuestData->titleKey);
    localizedActiveStepStringField->SetReference(quests.GetShortActiveStepKeyByQuestId(id));
    completedTickImage->SetEnabled(isCompleted);
    if (isCompleted) ShowCompleted();
}

void QuestEntryUI::ShowCompleted() {
    headerBackplateImage->SetColour(completedHeaderBackplateColor);
    activeStepBackplateImage->SetColour(completedActiveStepBackplateColor);
    titleStringField->SetColour(completedTextColor);
    activeStepStringField->SetColour(completedTextColor);
}

// Before the first refresh there is no stored entry, which counts as no news.
bool QuestEntryUI::GetHasUnseenUpdate() const { return entry && entry->hasUnseenUpdate; }

void QuestEntryUI::Describe(TypeBuilder<QuestEntryUI>& type) {
    using Me = QuestEntryUI;
    type.Base<Component>();
    // These two are registered under names that begin in lower case, unlike the members
    // themselves.
    type.Field<&Me::QuestData>("questData");
    type.Field<&Me::ButtonWrapper>("buttonWrapper");
    type.Fields<&Me::container, &Me::localizedTitleStringField, &Me::localizedActiveStepStringField,
                &Me::titleStringField, &Me::activeStepStringField, &Me::headerBackplateImage,
                &Me::activeStepBackplateImage, &Me::completedTickImage, &Me::unseenIcon,
                &Me::completedHeaderBackplateColor, &Me::completedActiveStepBackplateColor, &Me::completedTextColor>();
}

} // namespace murkwell
