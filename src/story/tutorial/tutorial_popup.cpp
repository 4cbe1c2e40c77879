/*
 * Puts a tutorial step's text on the screen, moves the popup to the step's place and darkens half
 * of the screen for touch controls. SetData keeps the step and RefreshText builds everything from
 * it, again whenever the language, the input or a setting used in the text changes. Show and Hide
 * run the transition and keep IsShowing, from which OnEnabled restores the effect.
 */
#include "story/tutorial/tutorial_popup.h"

#include "core/application_events.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"
#include "input/murkwell_input_manager.h"
#include "settings/setting_fields.h"
#include "texts/language_manager.h"
#include "texts/murkwell_string_lookup_helper.h"

namespace murkwell {
namespace {

constexpr float blockerFadeSeconds = 0.5f;

}

void TutorialPopup::OnEnabled() {
    Listen(ApplicationEvents::Instance->OnSettingChanged, &TutorialPopup::OnSettingChanged);
    Listen(Localisation::onLocaleChanged, &TutorialPopup::RefreshText);
    // Set directly, without a transition, so the popup comes back as IsShowing says.
    transitionEffect->SetEffectFactor(IsShowing ? 1 : 0);
    RefreshText();
}

void TutorialPopup::OnSettingChanged(SettingType setting) {
    // The text contains control prompts and swapped colours, so just these settings make it out of
    // date.
    const bool isInTexts = setting == SettingType::CONTROL_BINDINGS || setting == SettingType::RADIAL_TRIGGER_MODE;
    if (isInTexts || IsColour(setting)) RefreshText();
}

void TutorialPopup::SetData(Asset<TutorialStepData> newStepData) {
    stepData = newStepData;
    RefreshText();
}

void TutorialPopup::Show(Asset<TutorialStepData> placedBy) {
    if (placedBy) {
        rectTransform->SetPivot(placedBy->pivot);
        rectTransform->SetAnchors(placedBy->anchorMin, placedBy->anchorMax);
        // Comes last, because the position is measured from the anchors to the pivot.
        rectTransform->SetAnchoredPosition(placedBy->position);
    }
    transitionEffect->Show();
    IsShowing = true;
}

void TutorialPopup::Hide() {
    // An inactive object gets the end state at once instead of a transition.
    object->IsActive() ? transitionEffect->Hide() : transitionEffect->SetEffectFactor(0);
    IsShowing = false;
}

void TutorialPopup::SetProgress(float progress) {
    if (progressBar) progressBar->SetFillAmount(progress);
}

void TutorialPopup::RefreshText() {
    // Reset first, so that without a step both blockers are taken away; the text then stays as it
    // was.
    toShowLeft = toShowRight = false;
    if (stepData) {
        // Touch input alone is not enough: a step without an on-screen version keeps its usual
        // text and darkens nothing.
        const bool isForFingers = stepData->hasOnScreenControlVersion && Input().IsUsingTouchInput();
        toShowLeft = isForFingers && stepData->blockArea == TutorialPromptBlockArea::LEFT;
        toShowRight = isForFingers && stepData->blockArea == TutorialPromptBlockArea::RIGHT;
        const LanguageManager& language = *Game().LanguageManager;
        textField->SetText(MurkwellStringLookupHelper::ColorSwappedString(
            isForFingers
                ? language.FormatControlPromptString(stepData->onScreenControlString,
                                                     stepData->onScreenControlStringArgumentControls)
                : language.FormatControlPromptString(stepData->localizedString, stepData->stringArgumentControls)));
    }
    ToggleBlocker(leftBlocker, toShowLeft, 0.75f);
    ToggleBlocker(rightBlocker, toShowRight, 0.9f);
}

void TutorialPopup::ToggleBlocker(const Ref<Image>& blocker, bool show, float alpha) {
    if (!blocker || blocker->object->IsActiveSelf() == show) return;
    // Ends an earlier fade, which would otherwise go on changing the same alpha.
    Tweens::KillAll(*blocker);
    // Switched on before the fade in, but switched off only after the fade out, or neither would
    // be seen.
    if (show) blocker->object->SetActive(true);
    auto fade = TweenAlpha(*blocker, show ? alpha : 0, blockerFadeSeconds);
    // Captures the reference by value, as the callback runs long after this function has returned.
    if (!show) fade.OnCompleted(blocker.Get(), [blocker] { blocker->object->SetActive(false); });
}

void TutorialPopup::Describe(TypeBuilder<TutorialPopup>& type) {
    type.Base<Component>();
    type.Fields<&TutorialPopup::textField, &TutorialPopup::progressBar, &TutorialPopup::transitionEffect,
                &TutorialPopup::rectTransform, &TutorialPopup::leftBlocker, &TutorialPopup::rightBlocker>();
    type.Property<&TutorialPopup::IsShowing>("IsShowing");
}

} // namespace murkwell
