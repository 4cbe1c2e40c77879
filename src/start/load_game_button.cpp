/*
 * Shows the window of saves at a click, and removes its own object at creation if there are no
 * save files to list.
 */
#include "start/load_game_button.h"

#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_manager.h"
#include "ui/basic_button_wrapper.h"
#include "ui/popup_window.h"

namespace murkwell {

void LoadGameButton::OnCreated() {
    if (!Game().SaveManager->HasAnySaveFiles()) Destroy(object);
}

void LoadGameButton::OnFirstFrame() { button->OnClick.Add(this, &LoadGameButton::OnClick); }

void LoadGameButton::OnClick() {
    // Clicks while the window is open are ignored, so Show isn't run again on a window that
    // already shows.
    if (!saveSlotWindow->isShowing) saveSlotWindow->Show();
}

void LoadGameButton::Describe(TypeBuilder<LoadGameButton>& type) {
    type.Base<Component>();
    type.Fields<&LoadGameButton::saveSlotWindow, &LoadGameButton::button>();
}

} // namespace murkwell
