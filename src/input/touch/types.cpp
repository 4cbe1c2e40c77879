/*
 * Hands the touch control classes to the engine's type registry, one call for each class. The
 * headers above supply the full definitions that the calls are instantiated with. What a class
 * tells the registry about its base and fields stands in its own Describe.
 */
#include "input/touch/types.h"

#include "engine/reflection/type_builder.h"
#include "input/touch/action_button_tweener.h"
#include "input/touch/action_layer_base.h"
#include "input/touch/action_layer_dialogue.h"
#include "input/touch/action_layer_map_controls.h"
#include "input/touch/action_layer_photo_mode.h"
#include "input/touch/action_layer_popup_window.h"
#include "input/touch/action_layer_system.h"
#include "input/touch/action_layer_ui_window.h"
#include "input/touch/button_press_handler.h"
#include "input/touch/button_tweener.h"
#include "input/touch/hold_indicators.h"
#include "input/touch/mobile_popup_dismisser.h"
#include "input/touch/on_screen_button_layout.h"
#include "input/touch/shortcut_button_manager.h"
#include "input/touch/tooltip_buttons.h"
#include "input/touch/tooltip_touch_buttons.h"
#include "input/touch/touch_feedback.h"
#include "input/touch/touch_visibility.h"
#include "input/touch/ui_elements.h"

namespace murkwell {

// The list is kept by hand: a new class needs its header included above and its own line here, as
// nothing adds it by itself. The lines are in alphabetical order, which makes a gap easy to spot.
void AddTouchTypes() {
    Types::Add<ActionButtonTweener>();
    Types::Add<ActionLayerBase>();
    Types::Add<ActionLayerDialogue>();
    Types::Add<ActionLayerImplementation>();
    Types::Add<ActionLayerMapButton>();
    Types::Add<ActionLayerMapControls>();
    Types::Add<ActionLayerPhotoMode>();
    Types::Add<ActionLayerPopupWindow>();
    Types::Add<ActionLayerSystem>();
    Types::Add<ActionLayerUIWindow>();
    Types::Add<BackupChooser>();
    Types::Add<ButtonPressHandler>();
    Types::Add<ButtonTweener>();
    // Its base FingerSwitch, shared with FingerPlace, has no line here: its Switch is pure
    // virtual, so no object of it can be made. Both classes name it as their base in Describe.
    Types::Add<ControlPromptHider>();
    Types::Add<FingerPlace>();
    Types::Add<HoldProgressController>();
    Types::Add<HoldSpinnerController>();
    Types::Add<InGameDisabler>();
    Types::Add<InteractButtonTweener>();
    Types::Add<MobilePopupDismisser>();
    Types::Add<OnScreenButtonLayout>();
    Types::Add<PlayerInventoryButtonVisibility>();
    Types::Add<ShortcutButtonManager>();
    Types::Add<SideButtonResizer>();
    Types::Add<StoreTooltipButtonController>();
    Types::Add<TooltipButton>();
    Types::Add<TooltipButtonManager>();
    Types::Add<TooltipTouchButtonManager>();
    Types::Add<TouchFeedback>();
    Types::Add<TouchFeedbackFinder>();
    Types::Add<UIElementBridge>();
    Types::Add<UIElementFinder>();
}

} // namespace murkwell
