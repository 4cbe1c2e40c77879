#include "items/aberration_enabler.h"

#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void AberrationEnabler::OnEnabled() {
    if (GameManager::Instance->SaveData()->CanCatchAberrations()) return;
    Listen(GameEvents::Instance->OnDayChanged, &AberrationEnabler::OnDayChanged);
}

void AberrationEnabler::OnDayChanged(int day) {
    if (day < GameManager::Instance->GameConfigData->aberrationStartDay - 1) return;
    GameManager::Instance->SaveData()->SetCanCatchAberrations(true);
    object->SetActive(false);
}

void AberrationEnabler::Describe(TypeBuilder<AberrationEnabler>& type) { type.Base<Component>(); }

} // namespace murkwell
