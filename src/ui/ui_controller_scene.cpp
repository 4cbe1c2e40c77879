/*
 * Names the members of UIController that reflection knows, in groups: canvases and tooltip areas,
 * unseen icons, panels, windows and destination screens. InteractPointUI, currentDestination,
 * currentDestinationUI and cachedSelectedObject are left out, for they are filled while the game
 * runs. A reference added to the class gets no value from the scene until it is listed here.
 */
#include "abilities/ability_bar_ui.h"
#include "abilities/spyglass_ui.h"
#include "docks/base_destination_ui.h"
#include "docks/dock_ui.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_minigame_view.h"
#include "fishing/occasional_grid_panel.h"
#include "fishing/quick_harvest_grid_panel.h"
#include "hold/grid_ui.h"
#include "hold/inventory_panel_tab.h"
#include "story/murkwell_dialogue_view.h"
#include "ui/notifications_ui.h"
#include "ui/popup_window.h"
#include "ui/slide_panel.h"
#include "ui/tabbed_panel_container.h"
#include "ui/text_banner_with_subtitle_ui.h"
#include "ui/ui_controller.h"
#include "windows/research_window.h"
#include "windows/upgrade_grid_panel.h"

namespace murkwell {

// What the scene tells it.
void UIController::Describe(TypeBuilder<UIController>& type) {
    type.Base<Component>();
    // The game over fade tests gameCanvasGroup before using it, but the tooltip areas are handed
    // out untested.
    type.Fields<&UIController::gameCanvasGroup, &UIController::photoModeCanvasGroup, &UIController::topUICanvasGroup,
                &UIController::hudElements, &UIController::HUDCoverScrim, &UIController::tooltipAreaSingleGrid,
                &UIController::tooltipAreaDoubleGrid>();
    type.Fields<&UIController::playerTabUnseenIcon, &UIController::cabinPanelUnseenIcon,
                &UIController::messagesUnseenIcon, &UIController::questsUnseenIcon, &UIController::mapUnseenIcon,
                &UIController::encyclopediaUnseenIcon>();
    // inventorySlidePanel, playerTabbedPanel and dockUI are used without a null test when the
    // inventory is toggled in port, so a scene has to fill them; repairModeBanner, dialogueView
    // and inventoryPanelTab are tested first.
    type.Fields<&UIController::inventoryGrid, &UIController::storageGrid, &UIController::inventorySlidePanel,
                &UIController::playerTabbedPanel, &UIController::inventoryPanelTab, &UIController::abilityBarUI,
                &UIController::dockUI, &UIController::dialogueView, &UIController::harvestMinigameView,
                &UIController::occasionalGridPanel, &UIController::quickHarvestGridPanel, &UIController::questGridPanel,
                &UIController::upgradeGridPanel, &UIController::repairModeBanner, &UIController::notifications,
                &UIController::spyglassUI, &UIController::newsPlaces>();
    type.Fields<&UIController::mapWindow, &UIController::journalWindow, &UIController::messagesWindow,
                &UIController::encyclopediaWindow, &UIController::upgradeWindow, &UIController::researchWindow>();
    // ScreenOf returns one of these nine; an empty one makes ShowDestination act as if the
    // destination had no screen.
    type.Fields<&UIController::characterDestinationUI, &UIController::restDestinationUI,
                &UIController::storageDestinationUI, &UIController::marketDestinationUI,
                &UIController::shipyardDestinationUI, &UIController::researchDestinationUI,
                &UIController::upgradeDestinationUI, &UIController::constructableDestinationUI,
                &UIController::overflowStorageUI>();
    // The name is written out as text, so renaming the member leaves it unchanged here.
    type.Property<&UIController::showingWindowTypes>("showingWindowTypes");
}

} // namespace murkwell
