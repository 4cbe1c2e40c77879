/*
 * Fills a popup with a quest's title, summary and task lines, and keeps it transparent until the
 * layout has settled. Init walks the quest and then its subquests; each line they yield takes the
 * next row of a fixed pool, counted by taskEntriesUsed. The same walk clears the unseen flags, and
 * the event raised after it lets listeners read them again. Show sets the container's alpha to 0
 * and only the routine started by Init brings it back to 1, so the window needs both calls.
 */
#include "windows/quest_detail_window.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/async/waits.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "story/quest_manager.h"

namespace murkwell {
namespace {

void LayOutAnew(LayoutGroup& group) {
    group.SetEnabled(false);
    group.SetEnabled(true);
}

} // namespace

void TaskEntryUI::Init(const LocalisedString& key, bool isCompleted) {
    localizedStringField->SetReference(key);
    bulletImage->SetSprite(isCompleted ? filledBullet : emptyBullet);
    activeBackplate->SetEnabled(!isCompleted);
}

void TaskEntryUI::Describe(TypeBuilder<TaskEntryUI>& type) {
    type.Base<Component>();
    type.Fields<&TaskEntryUI::localizedStringField, &TaskEntryUI::bulletImage, &TaskEntryUI::activeBackplate,
                &TaskEntryUI::filledBullet, &TaskEntryUI::emptyBullet>();
}

void QuestDetailWindow::Show() {
    Events().TriggerDetailPopupShowChange(true);
    containerCanvasGroup->SetAlpha(0);
    PopupWindow::Show();
}

void QuestDetailWindow::Hide(WindowHideMode windowHideMode) {
    PopupWindow::Hide(windowHideMode);
    localizedTitleString->SetEnabled(false);
    localizedSummaryString->SetEnabled(false);
    Events().TriggerDetailPopupShowChange(false);
}

void QuestDetailWindow::Init(const QuestData& quest) {
    taskEntriesUsed = 0;
    localizedTitleString->SetReference(quest.titleKey);
    localizedTitleString->SetEnabled(true);
    localizedSummaryString->SetReference(quest.summaryKey);
    localizedSummaryString->SetEnabled(true);
    ShowQuestData(quest);
    for (const auto& subquest : quest.subquests) ShowQuestData(*subquest);
    // Rows may still hold lines of the quest shown before. With 8 rows and 3 tasks, rows 3 to 7
    // are switched off.
    for (std::size_t at = taskEntriesUsed; at < taskUIs.size(); ++at) taskUIs[at]->object->SetActive(false);
    // Raised after the whole walk, since listeners would otherwise read flags that are yet to be
    // cleared.
    Events().TriggerHasUnseenItemsChanged();
    // A routine still waiting from an earlier Init could otherwise reveal the container before the
    // new lines are laid out.
    settling.Stop();
    settling = StartRoutine(SettleLayout());
}

void QuestDetailWindow::ShowQuestData(const QuestData& quest) {
    const auto entry = Quests().GetQuestEntryById(quest.name);
    if (!entry || entry->state == QuestState::UNAVAILABLE) return;
    for (const std::string& stepId : entry->completedStepIds) ShowCompletedStep(stepId);
    // Completed steps come first, then the outcome. A resolution index of 0 adds no line.
    if (entry->state == QuestState::COMPLETED && entry->resolutionIndex != 0) {
        AddTask(quest.ResolutionKey(entry->resolutionIndex), true);
    }
    const auto step = Quests().GetQuestStepDataByStepId(entry->activeStepId);
    // The active step goes last, and only for a started quest, so a completed one shows nothing
    // left to do.
    if (entry->state == QuestState::STARTED && step && !step->hiddenWhenActive) AddTask(step->longActiveKey, false);
    entry->hasUnseenUpdate = false;
}

void QuestDetailWindow::ShowCompletedStep(const std::string& stepId) {
    const auto step = Quests().GetQuestStepDataByStepId(stepId);
    if (!step || step->hiddenWhenComplete) return;
    const auto& successor = step->hideIfThisStepIsComplete;
    // A step gives up its line once the step that replaces it is completed, so that only the later
    // one is listed.
    if (successor && Quests().GetIsQuestStepCompleted(successor->name)) return;
    AddTask(step->completedKey, true);
}

void QuestDetailWindow::AddTask(const LocalisedString& key, bool isCompleted) {
    // When the rows run out, the task is logged and dropped, and the rows already filled stay as
    // they are.
    if (taskEntriesUsed == taskUIs.size()) {
        return CustomDebug::LogError("[QuestDetailWindow] There are too few lines for all tasks");
    }
    const auto& task = taskUIs[taskEntriesUsed++];
    task->Init(key, isCompleted);
    task->object->SetActive(true);
}

// Lines of new lengths push each other around until then.
Routine QuestDetailWindow::SettleLayout() {
    co_await EndOfFrame();
    // Inner groups go first, a frame ahead, because the main group arranges them by the sizes they
    // end up with.
    for (const auto& group : subLayoutGroups) LayOutAnew(*group);
    co_await EndOfFrame();
    LayOutAnew(*mainLayoutGroup);
    co_await EndOfFrame();
    containerCanvasGroup->SetAlpha(1);
}

void QuestDetailWindow::Describe(TypeBuilder<QuestDetailWindow>& type) {
    using Me = QuestDetailWindow;
    type.Base<PopupWindow>();
    type.Fields<&Me::subLayoutGroups, &Me::mainLayoutGroup, &Me::localizedTitleString, &Me::localizedSummaryString,
                &Me::taskUIs, &Me::containerCanvasGroup>();
}

} // namespace murkwell
