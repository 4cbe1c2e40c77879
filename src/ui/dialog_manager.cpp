#include "ui/dialog_manager.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void DialogManager::OnCreated() { GameManager::Instance->DialogManager = this; }

void DialogManager::ShowDialog(const DialogOptions&, DialogAnswer) {}

void DialogManager::Describe(TypeBuilder<DialogManager>& type) { type.Base<Component>(); }

} // namespace murkwell
