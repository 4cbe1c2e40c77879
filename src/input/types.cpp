/*
 * Hands the input classes to the engine's type registry, one call for each class. Those of the
 * touch folder have a list of their own in AddTouchTypes.
 */
#include "input/types.h"

#include "engine/reflection/type_builder.h"
#include "input/control_icon_data.h"
#include "input/control_prompt_entry_ui.h"
#include "input/control_prompt_icon.h"
#include "input/control_prompt_ui.h"
#include "input/layer_prompt.h"
#include "input/murkwell_input_manager.h"
#include "input/on_screen_control_manager.h"
#include "input/popup_controller_dropout.h"
#include "input/string_with_control_prompt_glyph.h"
#include "input/ui_element_action_activator.h"

namespace murkwell {

// A new class needs its header above, for the full definition, and a line here; nothing adds it by
// itself.
void AddInputTypes() {
    Types::Add<ControlPromptEntryUI>();
    Types::Add<ControlPromptIcon>();
    Types::Add<ControlPromptIconWrapper>();
    Types::Add<ControlPromptUI>();
    Types::Add<DeviceControlIconData>();
    Types::Add<KeyboardControlIconData>();
    Types::Add<LayerPrompt>();
    Types::Add<MouseControlIconData>();
    Types::Add<MurkwellInputManager>();
    Types::Add<OnScreenControlManager>();
    Types::Add<StringWithControlPromptGlyph>();
    Types::Add<PopupControllerDropout>();
    Types::Add<TouchSpecialIconData>();
    Types::Add<UIElementActionActivator>();
}

} // namespace murkwell
