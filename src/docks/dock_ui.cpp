#include "docks/dock_ui.h"

#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void DockUI::Show(Ref<Dock>, float) { ApplicationEvents::Instance->TriggerUIWindowToggled(UIWindowType::DOCK, true); }
void DockUI::HideUI() { ApplicationEvents::Instance->TriggerUIWindowToggled(UIWindowType::DOCK, false); }
void DockUI::Leave() { GameManager::Instance->Player->Undock(); }

void DockUI::Describe(TypeBuilder<DockUI>& type) { type.Base<Component>(); }

} // namespace murkwell
