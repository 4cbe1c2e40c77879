/*
 * Shows one point of research by driving its animator, and passes the end of the fill animation on
 * to whoever set OnAnimationCompleteAction.
 */
#include "upgrades/research_notch.h"

#include "engine/reflection/type_builder.h"
#include "texts/language_manager.h"

namespace murkwell {

void ResearchNotch::OnEnabled() { fillImage->SetColour(ColourOf(MurkwellColorTypeEnum::POSITIVE)); }

void ResearchNotch::SetFilled(bool filled) { animator->Play(filled ? "IdleFull" : "IdleEmpty"); }

void ResearchNotch::OnAnimationComplete() { OnAnimationCompleteAction(); }

void ResearchNotch::Describe(TypeBuilder<ResearchNotch>& type) {
    type.Base<Component>();
    type.Fields<&ResearchNotch::image, &ResearchNotch::fillImage, &ResearchNotch::animator>();
    // Registered under this name so that the animation can call it; keep the two alike.
    type.Method<&ResearchNotch::OnAnimationComplete>("OnAnimationComplete");
}

} // namespace murkwell
