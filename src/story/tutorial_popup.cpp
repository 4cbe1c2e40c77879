/*
 * Puts a step's text into a text field and fades it through a transition effect. SetData alone
 * fills in the words, so it has to be called before Show, which ignores its argument.
 */
#include "story/tutorial_popup.h"

#include "engine/canvas/graphic_effect.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/text/text.h"

namespace murkwell {

void TutorialPopup::SetData(Asset<TutorialStepData> stepData) {
    textField->SetText(Localisation::GetText(stepData->localizedString));
}

void TutorialPopup::Show(Asset<TutorialStepData> /*stepData*/) {
    transitionEffect->Show();
    IsShowing = true;
}

void TutorialPopup::Hide() {
    // An inactive object gets the effect's end value at once instead of a transition.
    object->IsActive() ? transitionEffect->Hide() : transitionEffect->SetEffectFactor(0);
    IsShowing = false;
}

void TutorialPopup::Describe(TypeBuilder<TutorialPopup>& type) {
    type.Base<Component>();
    type.Fields<&TutorialPopup::textField, &TutorialPopup::transitionEffect>();
}

} // namespace murkwell
