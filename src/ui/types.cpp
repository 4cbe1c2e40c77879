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
#include "ui/language_manager.h"
#include "ui/murkwell_string_lookup_helper.h"
#include "ui/notification_ui.h"
#include "ui/notifications_ui.h"
#include "ui/player_funds_ui.h"
#include "ui/popup_dialog.h"
#include "ui/popup_window.h"
#include "ui/safe_area.h"
#include "ui/screen_side_switcher.h"
#include "ui/screen_side_switcher_ui.h"
#include "ui/scroll_rect_magnet.h"
#include "ui/shortcut_responder.h"
#include "ui/side_panel_tab_resizer.h"
#include "ui/sku_specific_localized_string.h"
#include "ui/slide_panel.h"
#include "ui/supported_locale_data.h"
#include "ui/tab_show_query.h"
#include "ui/tab_ui.h"
#include "ui/tabbed_panel.h"
#include "ui/tabbed_panel_container.h"
#include "ui/text_banner_ui.h"
#include "ui/text_banner_with_subtitle_ui.h"
#include "ui/toggleable_with_backplate.h"
#include "ui/tooltip_cost_section.h"
#include "ui/tooltip_durability_sections.h"
#include "ui/tooltip_equipment_sections.h"
#include "ui/tooltip_fish_sections.h"
#include "ui/tooltip_requester.h"
#include "ui/tooltip_section.h"
#include "ui/tooltip_text_sections.h"
#include "ui/tooltip_ui.h"
#include "ui/ui_controller.h"
#include "ui/ui_debug_responder.h"
#include "ui/ui_focus_object.h"
#include "ui/ui_selectable.h"

namespace murkwell {

void AddInterfaceTypes() {
    Types::Add<AbilityTooltipRequester>();
    Types::Add<BannerUI>();
    Types::Add<BannersUI>();
    Types::Add<BasicButton>();
    Types::Add<BasicButtonWrapper>();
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
    Types::Add<HarvestableTypeTagUI>();
    Types::Add<LanguageManager>();
    Types::Add<MurkwellStringLookupHelper>();
    Types::Add<NonSpatialItemTooltipRequester>();
    Types::Add<NotificationUI>();
    Types::Add<NotificationsUI>();
    Types::Add<PlatformSpecificControllerFocusGrabber>();
    Types::Add<PlayerFundsUI>();
    Types::Add<PopupDialog>();
    Types::Add<PopupWindow>();
    Types::Add<ResearchTabShowQuery>();
    Types::Add<SafeAreaFiller>();
    Types::Add<SafeAreaPanel>();
    Types::Add<ScreenSideSwitcher>();
    Types::Add<ScreenSideSwitcherUI>();
    Types::Add<ScrollRectMagnet>();
    Types::Add<SelectableWithNavigationPriority>();
    Types::Add<ShortcutResponder>();
    Types::Add<SidePanelTabResizer>();
    Types::Add<SKUSpecificLocalizedString>();
    Types::Add<SlidePanel>();
    Types::Add<SpatialItemTooltipRequester>();
    Types::Add<SupportedLocaleData>();
    Types::Add<TabShowQuery>();
    Types::Add<TabUI>();
    Types::Add<TabbedPanel>();
    Types::Add<TabbedPanelContainer>();
    Types::Add<TextBannerWithSubtitleUI>();
    Types::Add<TextTooltipRequester>();
    Types::Add<ToggleableImageWithBackplate>();
    Types::Add<ToggleableTextWithBackplate>();
    Types::Add<TooltipSectionAdditionalNote>();
    Types::Add<TooltipSectionButtons>();
    Types::Add<TooltipSectionControlPrompts>();
    Types::Add<TooltipSectionDeployableDetails>();
    Types::Add<TooltipSectionDescription>();
    Types::Add<TooltipSectionDurabilityDetails>();
    Types::Add<TooltipSectionEngineDetails>();
    Types::Add<TooltipSectionEquipmentDetails>();
    Types::Add<TooltipSectionFishDetails>();
    Types::Add<TooltipSectionFishHarvestDetails>();
    Types::Add<TooltipSectionGadgetDetails>();
    Types::Add<TooltipSectionHeader>();
    Types::Add<TooltipSectionLightDetails>();
    Types::Add<TooltipSectionMurkwellDetails>();
    Types::Add<TooltipSectionResearchableDescription>();
    Types::Add<TooltipSectionRodDetails>();
    Types::Add<TooltipSectionUpgradeCost>();
    Types::Add<TooltipUI>();
    Types::Add<TooltipUpgradeCostIcon>();
    Types::Add<UIController>();
    Types::Add<UIDebugResponder>();
    Types::Add<UIFocusObject>();
    Types::Add<UISelectable>();
    Types::Add<UpgradeTooltipRequester>();
    Types::Add<TextBannerUI>();
}

} // namespace murkwell
