// The game is saved whenever the boat moors and before it casts off.
#include "boat/player.h"
#include "boat/player_controller.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "docks/dock_data.h"
#include "engine/async/background.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"

namespace murkwell {

void Player::Dock(Ref<murkwell::Dock> dock, int dockSlotIndex, bool updateSave) {
    CustomDebug::EditorLog("[Player] Dock(" + dock->Name() + ")");
    CurrentDock = dock;
    IsDocked = true;
    Controller->IsMovementAllowed = false;
    SaveData& save = Record();
    save.SetHasVisitedDock(dock->dockData->id, true);
    if (updateSave) {
        save.dockId = dock->dockData->id;
        save.dockSlotIndex = dockSlotIndex;
        Game().SaveManager->Save();
    }
    Events().TogglePlayerDocked(dock);
}

void Player::Undock() {
    CustomDebug::EditorLog("[Player] Undock()");
    if (hasRequestedUndockSave) return;
    hasRequestedUndockSave = true;
    Background::Finish(); // the end of an earlier save would count as that of this one
    SaveManager& saves = *Game().SaveManager;
    saves.OnSaveComplete.Add(this, &Player::OnUndockSaveComplete);
    saves.Save();
    // Or the dock's buttons could still open something meanwhile. The settings may follow.
    Background::FinishUntil([this] { return !IsDocked; });
}

void Player::OnUndockSaveComplete() {
    CustomDebug::EditorLog("[Player] OnUndockSaveComplete()");
    Game().SaveManager->OnSaveComplete.Remove(this, &Player::OnUndockSaveComplete);
    PreviousDock = CurrentDock;
    IsDocked = false;
    CurrentDock = nullptr;
    Controller->IsMovementAllowed = true;
    Events().TogglePlayerDocked(nullptr);
    hasRequestedUndockSave = false;
}

} // namespace murkwell
