/*
 * Declares a node of the upgrade tree and the selectable it uses for focus. The node holds its
 * upgrade, tells its listeners of clicks and hovers by handing itself over, and keeps its state in
 * flags: RefreshUI renews three of them from the game's records, while SetInteractable sets the
 * fourth from outside.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/image.h"
#include "engine/events/event.h"
#include "engine/localisation/localised_text.h"
#include "ui/ui_selectable.h"
#include "upgrades/upgrade_data.h"

namespace murkwell {

class BasicButtonWrapper;
class GridObject;
class UpgradeTooltipRequester;

// Takes the focus away from the hold's cells.
class UpgradeSelectable final : public UISelectable {
public:
    // Filled in by UpgradeNodeUI when that is created.
    Asset<murkwell::UpgradeData> UpgradeData;

    void OnSelect(const CanvasEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

    static void Describe(TypeBuilder<UpgradeSelectable>& type);

private:
    void LeaveGrid() const;

    bool clearLastGridCell = false;
};

// One upgrade of the tree: what it brings, what it takes, and whether it can be had.
class UpgradeNodeUI final : public Component {
public:
    // The type is written with its namespace because the member bears the same name and hides it
    // inside the class.
    Asset<murkwell::UpgradeData> UpgradeData;
    Ref<murkwell::BasicButtonWrapper> BasicButtonWrapper;
    Event<Ref<UpgradeNodeUI>> OnEntrySelected;
    Event<Ref<UpgradeNodeUI>> OnEntryHovered;
    Event<Ref<UpgradeNodeUI>> OnEntryUnhovered;

    // Public so that the window can redraw its nodes once the side panels have closed.
    void RefreshUI();
    void SetInteractable(bool isInteractable);

    static void Describe(TypeBuilder<UpgradeNodeUI>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    // Whichever upgrade changed, the whole node is redrawn, since it may be a prerequisite of this
    // one.
    void OnUpgradesChanged(Asset<murkwell::UpgradeData>) { RefreshUI(); }
    void ForceRefreshUI(Ref<GridObject>, bool) { RefreshUI(); }
    void OnClick();
    void OnSelect();
    void OnDeselect();

    void LocalizeDescription();
    void RefreshState();
    void UpdateCostValue(); // after the label's text has come

    Ref<Image> backplateImage;
    Ref<Image> iconImage;
    Ref<Text> titleText;
    Ref<UpgradeSelectable> upgradeSelectable;
    Ref<UpgradeTooltipRequester> upgradeTooltipRequester;
    Asset<Sprite> buttonDisabledSprite;
    Asset<Sprite> buttonEnabledSprite;
    Ref<Image> upgradeButtonImage;
    std::vector<Ref<Image>> linesToColorWhenPrerequisitesAreMet;
    std::vector<Ref<Image>> linesToColorWhenThisIsResearched;
    Ref<Text> descriptionText;
    Ref<LocalisedText> localizeDescriptionText;
    Ref<Text> costText;
    Ref<LocalisedText> localizeCostText;
    Ref<SceneObject> costIconParent;
    Asset<ObjectTemplate> costIconTemplate;
    Ref<SceneObject> costParent;
    Ref<SceneObject> ownedParent;
    Ref<Text> ownedText;

    bool isOwned = false;
    bool areOwningPrerequisitesMet = false;
    // Starts true, so a node can be clicked before any window has set it.
    bool interactable = true;
    bool isOutgrown = false;
    // Leaves interactable out, so hovers are still told while clicks are barred. It is only as
    // fresh as the last RefreshUI.
    bool CanUseHoverActions() const { return !isOwned && !isOutgrown && areOwningPrerequisitesMet; }
};

} // namespace murkwell
