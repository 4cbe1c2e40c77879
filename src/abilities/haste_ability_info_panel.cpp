/*
 * Shows a burn gauge for one ability and hides it again as the player's selection changes.
 * Selection events lead to Toggle, which fades the canvas group and switches its container, while
 * OnFrame copies the boost's burn into the fill. The boost may register before or after this panel
 * is created, so the panel looks it up at once and otherwise waits for its registration. Until it
 * is found the gauge can show, but its fill is left untouched.
 */
#include "abilities/haste_ability_info_panel.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "abilities/boost_ability.h"
#include "abilities/player_ability_manager.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/math/colours.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "texts/language_manager.h"

namespace murkwell {

void HasteAbilityInfoPanel::OnCreated() {
    GameEvents& events = Events();
    events.OnPlayerAbilitySelected.Add(this, &HasteAbilityInfoPanel::OnPlayerAbilitySelected);
    if (!FetchAbility()) {
        events.OnPlayerAbilityRegistered.Add(this, &HasteAbilityInfoPanel::OnPlayerAbilityRegistered);
    }
    OnPlayerAbilitySelected(Abilities().CurrentlySelectedAbilityData); // a game may begin with it
}

bool HasteAbilityInfoPanel::FetchAbility() {
    hasteAbility = Abilities().GetAbilityForData(hasteAbilityData).As<BoostAbility>();
    // Subscribes only on success, so a failed early lookup followed by a later one leaves a single
    // listener.
    if (hasteAbility) hasteAbility->OnBurnExceeded.Add(this, &HasteAbilityInfoPanel::OnBurnExceeded);
    return bool(hasteAbility);
}

void HasteAbilityInfoPanel::OnPlayerAbilityRegistered(Asset<AbilityData> ability) {
    if (ability != hasteAbilityData) return;
    FetchAbility();
    Events().OnPlayerAbilityRegistered.Remove(this, &HasteAbilityInfoPanel::OnPlayerAbilityRegistered);
}

void HasteAbilityInfoPanel::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &HasteAbilityInfoPanel::OnSettingChanged);
    TintFlame();
}

void HasteAbilityInfoPanel::OnSettingChanged(SettingType setting) {
    if (setting == SettingType::COLOR_NEGATIVE) TintFlame();
}

void HasteAbilityInfoPanel::TintFlame() { animatedFlameIcon->SetColour(ColourOf(MurkwellColorTypeEnum::NEGATIVE)); }

void HasteAbilityInfoPanel::OnPlayerAbilitySelected(Asset<AbilityData> ability) {
    const bool isSelected = ability && ability == hasteAbilityData;
    // Selecting the same ability again must not restart the fade.
    if (isSelected != isShowing) Toggle(isSelected);
}

void HasteAbilityInfoPanel::Toggle(bool show) {
    isShowing = show;
    // A fade-out still running would otherwise finish later and switch off a container that has
    // just been shown again.
    fadeTween.Kill();
    if (show) container->SetActive(true);
    fadeTween = TweenAlpha(*canvasGroup, show ? 1 : 0, animateDurationSec).Ease(Easing::OUT_EXPONENTIAL).Unscaled();
    if (!show) fadeTween.OnCompleted(this, &HasteAbilityInfoPanel::FinishHiding);
}

void HasteAbilityInfoPanel::FinishHiding() { container->SetActive(false); }

void HasteAbilityInfoPanel::OnFrame() {
    if (!isShowing || !hasteAbility) return;
    // At a burn of 0.25 the fill is a quarter full and its colour a quarter of the way from
    // WARNING to NEGATIVE; 1.2 counts as 1.
    const float heat = std::clamp(hasteAbility->CurrentBurnProp, 0.0f, 1.0f);
    fill->SetFillAmount(heat);
    fill->SetColour(Blend(ColourOf(MurkwellColorTypeEnum::WARNING), ColourOf(MurkwellColorTypeEnum::NEGATIVE), heat));
}

void HasteAbilityInfoPanel::OnBurnExceeded() { animator->SetTrigger("explode"); }

void HasteAbilityInfoPanel::Describe(TypeBuilder<HasteAbilityInfoPanel>& type) {
    type.Base<Component>();
    type.Fields<&HasteAbilityInfoPanel::hasteAbilityData, &HasteAbilityInfoPanel::canvasGroup,
                &HasteAbilityInfoPanel::container, &HasteAbilityInfoPanel::fill, &HasteAbilityInfoPanel::animator,
                &HasteAbilityInfoPanel::animatedFlameIcon, &HasteAbilityInfoPanel::animateDurationSec>();
}

} // namespace murkwell
