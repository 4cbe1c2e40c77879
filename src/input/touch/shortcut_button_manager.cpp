/*
 * Hands presses in the shortcut bar to the objects that answer the shortcuts, and drops them
 * during a teleport. Map, journal, encyclopedia and messages go through Press, which takes the
 * responder's method as an argument, while settings go to the pause listener. Whether a teleport
 * is under way is learnt from the events of the current game.
 */
#include "input/touch/shortcut_button_manager.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "start/pause_listener.h"
#include "ui/shortcut_responder.h"

namespace murkwell {

void ShortcutButtonManager::OnEnabled() {
    const auto events = GameEvents::Instance;
    // Being enabled again in the same game must not subscribe twice. Other events than those
    // followed mean another game, which starts out as not teleporting.
    if (!events || events == followed) return;
    followed = events;
    isTeleporting = false;
    events->OnTeleportBegin.Add(this, &ShortcutButtonManager::OnTeleportBegin);
    events->OnTeleportComplete.Add(this, &ShortcutButtonManager::OnTeleportComplete);
}

void ShortcutButtonManager::Press(void (ShortcutResponder::*shortcut)()) const {
    const auto shortcuts = Game().Shortcuts;
    // Without a responder the press is dropped, just as it is while teleporting.
    if (!isTeleporting && shortcuts) ((*shortcuts).*shortcut)();
}

void ShortcutButtonManager::OpenMap() const { Press(&ShortcutResponder::OnMapShortcutPressed); }
void ShortcutButtonManager::OpenJournal() const { Press(&ShortcutResponder::OnJournalShortcutPressed); }
void ShortcutButtonManager::OpenEncyclopedia() const { Press(&ShortcutResponder::OnEncyclopediaShortcutPressed); }
void ShortcutButtonManager::OpenMessages() const { Press(&ShortcutResponder::OnMessagesShortcutPressed); }

void ShortcutButtonManager::OpenSettings() const {
    const auto listener = Game().PauseListener;
    if (!isTeleporting && listener) listener->OnPausePressComplete();
}

void ShortcutButtonManager::Describe(TypeBuilder<ShortcutButtonManager>& type) {
    using Manager = ShortcutButtonManager;
    type.Base<Component>();
    type.Method<&Manager::OpenMap>("OpenMap");
    type.Method<&Manager::OpenJournal>("OpenJournal");
    type.Method<&Manager::OpenEncyclopedia>("OpenEncyclopedia");
    type.Method<&Manager::OpenMessages>("OpenMessages");
    type.Method<&Manager::OpenSettings>("OpenSettings");
}

} // namespace murkwell
