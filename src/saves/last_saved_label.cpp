/*
 * Shows the time of the last save in a label that refreshes when it is enabled and on each
 * OnSaveComplete, and saves the game on the click of a button.
 */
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

void LastSavedLabel::OnCreated() { Game().SaveManager->OnSaveComplete.Add(this, &LastSavedLabel::UpdateText); }

std::string LastSavedLabel::LastSavedTime() const { return TimeHelper::FormattedTimeString(Record().lastSavedTime); }

void LastSavedLabel::UpdateText() {
    // Read afresh at each update, so the label tells of the outcome as the save manager knows it
    // at that moment.
    const bool hasFailed = Game().SaveManager->hasSaveFailed;
    localizedTextField->SetReference((hasFailed ? failedString : savedString).With({LastSavedTime()}));
    localizedTextField->SetEnabled(true);
}

void LastSavedLabel::Describe(TypeBuilder<LastSavedLabel>& type) {
    type.Base<Component>();
    type.Fields<&LastSavedLabel::localizedTextField, &LastSavedLabel::savedString, &LastSavedLabel::failedString>();
}

// This component asks CanSaveNow only here, so a change while the button stays enabled shows when
// it is next enabled.
void SaveButton::OnEnabled() { object->Get<BasicButtonWrapper>()->SetInteractable(Game().SaveManager->CanSaveNow()); }

void SaveButton::OnClick() { Game().Save(); }

void SaveButton::Describe(TypeBuilder<SaveButton>& type) {
    type.Base<Component>();
    type.Method<&SaveButton::OnClick>("OnClick");
}

} // namespace murkwell
