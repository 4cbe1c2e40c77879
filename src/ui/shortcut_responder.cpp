#include "ui/shortcut_responder.h"

#include "boat/ability_data.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "ui/popup_window.h"

namespace murkwell {

void ShortcutResponder::OnMapShortcutPressed() {}
void ShortcutResponder::OnJournalShortcutPressed() {}
void ShortcutResponder::OnEncyclopediaShortcutPressed() {}
void ShortcutResponder::OnMessagesShortcutPressed() {}
void ShortcutResponder::TryToggleWindow(Ref<PopupWindow>) {}

void ShortcutResponder::Describe(TypeBuilder<ShortcutResponder>& type) {
    type.Base<Component>();
    type.Fields<&ShortcutResponder::cameraAbilityData>();
}

} // namespace murkwell
