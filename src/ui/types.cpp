/*
 * Registers the general interface classes with the reflection registry: panels, tabs, banners,
 * buttons, popups, small widgets and the controller above them. AddInterfaceTypes goes through one
 * flat list without conditions and keeps no state. The tooltip's classes are not among them, as
 * they have AddTooltipTypes for that.
 */
#include "ui/types.h"

#include "engine/reflection/type_builder.h"
#include "ui/banner_ui.h"
#include "ui/banners_ui.h"
#include "ui/basic_button.h"
#include "ui/basic_button_wrapper.h"
#include "ui/cabin_panel.h"
#include "ui/canvas_group_disabler.h"
#include "ui/compass_ui.h"
#include "ui/controller_focus_grabber.h"
#include "ui/custom_cursor_setter.h"
#include "ui/custom_selectable.h"
#include "ui/damage_notch_ui.h"
#include "ui/dialog_manager.h"
#include "ui/discord_button.h"
#include "ui/harvestable_type_tag_ui.h"
#include "ui/notification_ui.h"
#include "ui/notifications_ui.h"
#include "ui/player_funds_ui.h"
#include "ui/player_stats_ui.h"
#include "ui/popup_dialog.h"
#include "ui/popup_window.h"
#include "ui/safe_area.h"
#include "ui/screen_side_switcher.h"
#include "ui/screen_side_switcher_ui.h"
#include "ui/scroll_rect_magnet.h"
#include "ui/shortcut_responder.h"
#include "ui/side_panel_tab_resizer.h"
#include "ui/slide_panel.h"
#include "ui/small_widgets.h"
#include "ui/tab_show_query.h"
#include "ui/tab_ui.h"
#include "ui/tabbed_panel.h"
#include "ui/tabbed_panel_container.h"
#include "ui/text_banner_ui.h"
#include "ui/text_banner_with_subtitle_ui.h"
#include "ui/toggleable_with_backplate.h"
#include "ui/ui_controller.h"
#include "ui/ui_debug_responder.h"
#include "ui/ui_focus_object.h"
#include "ui/ui_selectable.h"

namespace murkwell {

// There are more classes here than headers above. Some, such as Spinner and WatermarkText, have no
// header of that name and come in through one named otherwise, so removing an include that seems
// idle can break a line below.
void AddInterfaceTypes() {
    Types::Add<BannerUI>();
    Types::Add<BannersUI>();
    Types::Add<BasicButton>();
    Types::Add<BasicButtonWrapper>();
    // One line adds one class: TabShowQuery and ResearchTabShowQavery are listed separately
    // further down.
    Types::Add<BuildingTabShowQuery>();
    Types::Add<CabinPanel>();
    Types::Add<CanvasGroupDisabler>();
    Types::Add<CanvasGroupDisablerLink>();
    Types::Add<CompassUI>();
    Types::Add<ControllerFocusGrabber>();
    Types::Add<CustomCursorSetter>();
    Types::Add<CustomSelectable>();
    Types::Add<DamageNotchUI>();
    Types::Add<DialogManager>();
    Types::Add<DiscordButton>();
    Types::Add<GameItemPickupListener>();
    Types::Add<HarvestableTypeTagUI>();
    Types::Add<NotificationUI>();
    Types::Add<NotificationsUI>();
    Types::Add<PlatformSpecificControllerFocusGrabber>();
    Types::Add<PlayerFundsUI>();
    Types::Add<PlayerStatsUI>();
    Types::Add<PopupDialog>();
    Types::Add<PopupWindow>();
    Types::Add<ResearchTabShowQuery>();
    Types::Add<RotatingUIElement>();
    Types::Add<SafeAreaFiller>();
    Types::Add<SafeAreaPanel>();
    Types::Add<ScreenSideSwitcher>();
    Types::Add<ScreenSideSwitcherUI>();
    Types::Add<ScrollRectMagnet>();
    Types::Add<SelectableWithNavigationPriority>();
    Types::Add<ShortcutResponder>();
    Types::Add<SidePanelTabResizer>();
    Types::Add<SlidePanel>();
    Types::Add<Spinner>();
    // Capitals sort before small letters in this list, which puts TabUI ahead of TabbedPanel.
    Types::Add<TabShowQuery>();
    Types::Add<TabUI>();
    Types::Add<TabbedPanel>();
    Types::Add<TabbedPanelContainer>();
    Types::Add<TextBannerWithSubtitleUI>();
    Types::Add<ToggleableImageWithBackplate>();
    Types::Add<ToggleableTextWithBackplate>();
    Types::Add<UIController>();
    Types::Add<UIDebugResponder>();
    Types::Add<UIFocusObject>();
    Types::Add<UISelectable>();
    // Stands apart from the other text banner, so search the whole list before adding a class, not
    // just its alphabetical place.
    Types::Add<TextBannerUI>();
    Types::Add<UnseenMessageIcon>();
    Types::Add<UnseenQuestIcon>();
    Types::Add<WatermarkText>();
}

} // namespace murkwell
