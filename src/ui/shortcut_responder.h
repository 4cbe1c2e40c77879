#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "input/murkwell_player_action.h"

namespace murkwell {

class AbilityData;
class PopupWindow;

// The keys that open and close the map, the journal, the encyclopedia and the messages.
class ShortcutResponder final : public Component {
public:
    Asset<AbilityData> cameraAbilityData;

    void OnMapShortcutPressed();
    void OnJournalShortcutPressed();
    void OnEncyclopediaShortcutPressed();
    void OnMessagesShortcutPressed();
    void TryToggleWindow(Ref<PopupWindow> window);

    static void Describe(TypeBuilder<ShortcutResponder>& type);
};

} // namespace murkwell
