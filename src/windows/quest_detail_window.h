#pragma once

#include <vector>

#include "engine/async/routine.h"
#include "engine/canvas/image.h"
#include "engine/canvas/linear_layout.h"
#include "engine/localisation/localised_text.h"
#include "ui/popup_window.h"

namespace murkwell {

class QuestData;

// Something that is done, or to be done.
class TaskEntryUI final : public Component {
public:
    void Init(const LocalisedString& key, bool isCompleted);

    static void Describe(TypeBuilder<TaskEntryUI>& type);

private:
    Ref<LocalisedText> localizedStringField;
    Ref<Image> bulletImage;
    Ref<Image> activeBackplate;
    Asset<Sprite> filledBullet;
    Asset<Sprite> emptyBullet;
};

// What the player has done for a quest and its subquests, and what is to be done now. To look at it is to have seen the
// news.
class QuestDetailWindow final : public PopupWindow {
public:
    void Init(const QuestData& quest);
    void Show() override;
    void Hide(WindowHideMode windowHideMode) override;

    static void Describe(TypeBuilder<QuestDetailWindow>& type);

private:
    void ShowQuestData(const QuestData& quest);
    void ShowCompletedStep(const std::string& stepId);
    void AddTask(const LocalisedString& key, bool isCompleted);
    Routine SettleLayout();

    std::vector<Ref<VerticalLayout>> subLayoutGroups;
    Ref<VerticalLayout> mainLayoutGroup;
    Ref<LocalisedText> localizedTitleString;
    Ref<LocalisedText> localizedSummaryString;
    std::vector<Ref<TaskEntryUI>> taskUIs; // as many as the longest quest can need
    Ref<CanvasGroup> containerCanvasGroup;
    std::size_t taskEntriesUsed = 0;
    RoutineHandle settling;
};

} // namespace murkwell
