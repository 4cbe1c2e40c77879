#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "input/murkwell_input_manager.h"
#include "ui/ui_enums.h"

namespace murkwell {

class AbilityData;
class PopupWindow;

// The controls that open and close the map, the journal, the encyclopedia and the messages, when the time is right.
class ShortcutResponder final : public Component {
public:
    Asset<AbilityData> cameraAbilityData;

    void OnMapShortcutPressed();
    void OnJournalShortcutPressed();
    void OnEncyclopediaShortcutPressed();
    void OnMessagesShortcutPressed();
    void TryToggleWindow(Ref<PopupWindow> window);

    static void Describe(TypeBuilder<ShortcutResponder>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void AddShortcut(const char* promptString, const Shared<InputAction>& control,
                     void (ShortcutResponder::*pressed)());
    void OnPlayerAbilityToggled(Asset<AbilityData> ability, bool enabled);
    void OnPlayerDeath();
    void CloseWindows();
    bool IsControllerBusy() const;
    bool CanOpenWindow() const;
    bool IsDestinationInTheWay() const;

    MurkwellInputManager::Actions shortcuts;
    std::vector<Ref<PopupWindow>> competingWindows; // one of them is open at a time
    bool isInPhotoMode = false;
};

} // namespace murkwell
