/*
 * Registers the script command "TogglePortraitVFX" when the component is created and lets it
 * switch a whole list of scene objects on or off together.
 */
#include "story/portrait_vfx_enabler.h"

#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void PortraitVFXEnabler::OnCreated() {
    Runner().AddCommand("TogglePortraitVFX", this, &PortraitVFXEnabler::TogglePortraitVFX);
}
void PortraitVFXEnabler::TogglePortraitVFX(bool enabled) {
    // With an empty list the command changes nothing.
    for (const auto& effect : portraitVFX) effect->SetActive(enabled);
}

void PortraitVFXEnabler::Describe(TypeBuilder<PortraitVFXEnabler>& type) {
    type.Base<Component>();
    type.Fields<&PortraitVFXEnabler::portraitVFX>();
}

} // namespace murkwell
