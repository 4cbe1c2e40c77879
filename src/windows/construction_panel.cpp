/*
 * Connects the panels of the construction screen to the switching between screen sides, and those
 * with a grid also to the events after which their state may be different. A panel is registered
 * while it is enabled, under the same side for both calls. Grid panels build on this, so their
 * overrides call the base as well, and they leave the reaction to OnStateChanged in the derived
 * class.
 */
#include "windows/construction_panel.h"

#include <algorithm>

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "hold/grid_ui.h"
#include "story/quest_grid_config.h"
#include "ui/screen_side_switcher.h"

namespace murkwell {

void ConstructionPanel::OnEnabled() { Game().ScreenSideSwitcher->RegisterSwitchResponder(this, screenSide); }

// The game manager may be gone before the panel when everything is torn down, hence the checks
// that OnEnabled does without. The icon is hidden in either case.
void ConstructionPanel::OnDisabled() {
    const auto& game = GameManager::Instance;
    if (game && game->ScreenSideSwitcher) game->ScreenSideSwitcher->UnregisterSwitchResponder(this, screenSide);
    ToggleSwitchIcon(false);
}

void ConstructionPanel::ToggleSwitchIcon(bool show) {
    if (sideSwitchIcon) sideSwitchIcon->SetActive(show);
}

void ConstructionGridPanel::OnEnabled() {
    ConstructionPanel::OnEnabled();
    GameEvents& events = Events();
    Listen(events.OnItemPlaceComplete, &ConstructionGridPanel::OnItemPlaced);
    Listen(events.OnItemPickedUp, &ConstructionGridPanel::OnItemMoved);
    Listen(events.OnItemRemovedFromCursor, &ConstructionGridPanel::OnItemMoved);
    Listen(events.OnItemQuickMoved, &ConstructionGridPanel::OnItemMoved);
    // No item moves here, but IsComplete also depends on whether work is going on, so the state is
    // judged again.
    Listen(events.OnTimeForcefullyPassingChanged, &ConstructionGridPanel::OnTimeForcefullyPassingChanged);
}

void ConstructionGridPanel::OnDisabled() {
    if (gridUI) gridUI->ClearGridHints();
    ConstructionPanel::OnDisabled();
}

void ConstructionGridPanel::ShowGrid() { gridUI->Show(*questGridConfig, currentGrid, *container); }

// The check for an empty list is needed because all_of is true for one, which would make a grid
// without conditions complete at once. Once there is a currentGrid, questGridConfig must be set
// too, since it is read unchecked.
bool ConstructionGridPanel::IsComplete() const {
    if (!currentGrid || questGridConfig->completeConditions.empty()) return false;
    if (Grids().IsAtWork()) return false;
    return std::ranges::all_of(questGridConfig->completeConditions,
                               [this](const auto& condition) { return condition->Evaluate(*currentGrid); });
}

void ConstructionGridPanel::SwitchToSide() { gridUI->SelectFirstPlaceableCell(); }

void ConstructionPanel::Describe(TypeBuilder<ConstructionPanel>& type) {
    type.Base<Component>();
    type.Fields<&ConstructionPanel::screenSide, &ConstructionPanel::sideSwitchIcon>();
}

void ConstructionGridPanel::Describe(TypeBuilder<ConstructionGridPanel>& type) {
    type.Base<ConstructionPanel>();
    type.Fields<&ConstructionGridPanel::container, &ConstructionGridPanel::gridUI>();
}

} // namespace murkwell
