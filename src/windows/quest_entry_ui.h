/*
 * Declares a journal line that is bound to one quest asset and remembers what its last refresh
 * found. The asset and the button are public because the panel holding the lines reads the button
 * to choose where the focus starts.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "story/story_enums.h"

namespace murkwell {

class BasicButtonWrapper;
class JournalWindow;
class QuestData;
struct SerializedQuestEntry;

// A quest's line in the journal, there once the quest has been started.
class QuestEntryUI final : public Component {
public:
    // The type is written with its namespace because the member has the same name and hides it
    // within the class.
    Asset<murkwell::QuestData> QuestData;
    Ref<BasicButtonWrapper> ButtonWrapper;

    void Init(Ref<JournalWindow> window);
    void RefreshUI();
    bool GetHasUnseenUpdate() const;

    static void Describe(TypeBuilder<QuestEntryUI>& type);

private:
    void OnEnabled() override;
    void OnClicked();
    void ShowCompleted();

    Ref<SceneObject> container;
    Ref<LocalisedText> localizedTitleStringField;
    Ref<LocalisedText> localizedActiveStepStringField;
    Ref<Text> titleStringField;
    Ref<Text> activeStepStringField;
    Ref<Image> headerBackplateImage;
    Ref<Image> activeStepBackplateImage;
    Ref<Image> completedTickImage;
    Ref<SceneObject> unseenIcon;
    Colour completedHeaderBackplateColor;
    Colour completedActiveStepBackplateColor;
    Colour completedTextColor;

    Ref<JournalWindow> journalWindow;
    // This and the entry below are only as recent as the last RefreshUI.
    QuestState questState = QuestState::UNAVAILABLE;
    Shared<SerializedQuestEntry> entry;
};

} // namespace murkwell
