#include "saves/last_saved_label.h"

#include "core/game_manager.h"
#include "core/time_helper.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "saves/save_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void LastSavedLabel::OnCreated() {
    GameManager::Instance->SaveManager->OnSaveComplete.Add(this, &LastSavedLabel::UpdateText);
}

std::string LastSavedLabel::LastSavedTime() const {
    return TimeHelper::FormattedTimeString(GameManager::Instance->SaveData()->lastSavedTime);
}

void LastSavedLabel::UpdateText() {
    const bool hasFailed = GameManager::Instance->SaveManager->hasSaveFailed;
    localizedTextField->SetReference((hasFailed ? failedString : savedString).With({LastSavedTime()}));
    localizedTextField->SetEnabled(true);
}

void LastSavedLabel::Describe(TypeBuilder<LastSavedLabel>& type) {
    type.Base<Component>();
    type.Fields<&LastSavedLabel::localizedTextField, &LastSavedLabel::savedString, &LastSavedLabel::failedString>();
}

void SaveButton::OnEnabled() {
    object->Get<BasicButtonWrapper>()->SetInteractable(GameManager::Instance->SaveManager->CanSaveNow());
}

void SaveButton::OnClick() { GameManager::Instance->Save(); }

void SaveButton::Describe(TypeBuilder<SaveButton>& type) {
    type.Base<Component>();
    type.Method<&SaveButton::OnClick>("OnClick");
}

} // namespace murkwell
