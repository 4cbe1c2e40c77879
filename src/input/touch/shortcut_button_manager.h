#pragma once

#include "core/game_events.h"
#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

class ShortcutResponder;

// Opens the windows that have keys of their own, for the buttons of the shortcut bar.
class ShortcutButtonManager final : public Component {
public:
    void OpenMap() const;
    void OpenJournal() const;
    void OpenEncyclopedia() const;
    void OpenMessages() const;
    void OpenSettings() const;

    static void Describe(TypeBuilder<ShortcutButtonManager>& type);

private:
    void OnEnabled() override;
    void OnTeleportBegin() { isTeleporting = true; }
    void OnTeleportComplete() { isTeleporting = false; }
    void Press(void (ShortcutResponder::*shortcut)()) const;

    Ref<GameEvents> followed; // each game has its own
    bool isTeleporting = false;
};

} // namespace murkwell
