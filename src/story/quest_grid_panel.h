/*
 * Declares a panel component that puts the grid of a QuestGridConfig on screen and passes the
 * outcome on through an event. Show takes the config, and a moved item leads from OnItemMoved into
 * OnStateChanged. That method and Hide are virtual, so a derived class that overrides them takes
 * part in the same path. The current grid, its view and the result are protected, which lets such
 * a class read and set them.
 */
#pragma once

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/tweens/tween.h"
#include "items/serializable_grid.h"
#include "sea/time_passage_mode.h"
#include "story/story_enums.h"

namespace engine {
class LocalisedText;
class Text;
} // namespace engine

namespace murkwell {

class ControlPromptEntryUI;
class GridUI;
class MurkwellPlayerActionPress;
class QuestGridConfig;
class SlidePanel;
// Used here by const reference only, so the forward declaration is enough; a member held by value
// would need the full type.
struct DialogButtonOptions;

// Shows a grid beside the cargo, into which the player lays what somebody asks for. Whoever shows it hides it when it
// says that it wants to close.
class QuestGridPanel : public Component {
public:
    // The member has the name of its type, so the type is written with its namespace: inside the
    // class the bare name means the member.
    Ref<murkwell::SlidePanel> SlidePanel;
    Event<int> ExitEvent; // with a QuestGridResult
    Asset<QuestGridConfig> currentQuestGridConfig;

    void Show(Asset<QuestGridConfig> questGridConfig, bool exitOnFulfilled);
    virtual void Hide();
    virtual void OnStateChanged(); // looks whether everything is there
    // Static, so a grid can be made from a config without a panel.
    static Shared<SerializableGrid> CreateGridWithConfig(const QuestGridConfig& config, bool save);

    static void Describe(TypeBuilder<QuestGridPanel>& type);

protected:
    void OnCreated() override;
    void OnEnabled() override;

    QuestGridResult result = QuestGridResult::INCOMPLETE;
    Shared<SerializableGrid> currentGrid;
    Ref<GridUI> gridUI;

private:
    void FollowGame();
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool success);
    // Which object moved makes no difference: a move runs the same check, in the override if a
    // derived class has one.
    void OnItemMoved(Ref<GridObject>) { OnStateChanged(); }
    void OnTimeForcefullyPassingChanged(bool isPassing, std::string reasonKey, TimePassageMode mode);

    Shared<SerializableGrid> FindGrid() const;
    void FitHeight();
    void DropHelp();
    void ShowTexts();
    void ShowHelp(const LocalisedString& text, const Colour& colour, float anchorX, float pivotX, float x);

    void OnShowFinish();
    void OnHideStart();
    void OnHideFinish();
    void ListenForExit(bool listen);
    void AllowExit(bool allow);
    void OnManualExit();
    void OnExitAnswered(const DialogButtonOptions& chosen);

    Subscriptions whileShown;
    LocalisedString revisitableString;
    LocalisedString nonRevisitableString;
    LocalisedString riskItemLossString;
    LocalisedString exitPromptString;
    Ref<ControlPromptEntryUI> exitControlPromptUI;
    Ref<RectTransform> helpContainer;
    Ref<RectTransform> helpTextContainer;
    Ref<SceneObject> exitPromptContainer;
    Ref<LocalisedText> helpLocalizedTextField;
    Ref<Text> helpTextField;
    Ref<LocalisedText> exitPromptLocalizedTextField;
    Ref<SceneObject> container;
    Ref<LocalisedText> nameTextField;
    Ref<Image> backgroundImage;
    float baseHeight = 0; // of the panel without a grid
    bool exitOnComplete = false;

    Tween helpDropdownTween;
    Shared<MurkwellPlayerActionPress> manualExitAction;
    Shared<MurkwellPlayerActionPress> manualExitActionSecondary;
};

} // namespace murkwell
