/*
 * Picks where news appears from what is on the screen: RoomForNews names the situation, and
 * PlaceForNews looks it up in newsPlaces, with a default NewsPlace for rooms that have no entry.
 */
#include "ui/news_place.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "input/murkwell_input_manager.h"
#include "ui/slide_panel.h"
#include "ui/ui_controller.h"

namespace murkwell {

NewsPlace UIController::PlaceForNews() const { return newsPlaces.GetOr(RoomForNews(), {}); }

NewsRoom UIController::RoomForNews() const {
    if (showingWindowTypes.empty()) return NewsRoom::VIEW;
    const auto& hold = inventorySlidePanel;
    const bool isHoldInView = hold && (hold->willShow || hold->isShowing); // also on its way out
    // The order of these checks decides: dialogue wins over the dock, and touch input over being
    // docked.
    if (IsShowing(UIWindowType::DIALOGUE)) return isHoldInView ? NewsRoom::VIEW : NewsRoom::TALK;
    if (IsOnlyDockShowing()) return NewsRoom::DOCK;
    if (!isHoldInView) return NewsRoom::WINDOW;
    if (Input().IsUsingTouchInput()) return NewsRoom::PANELS_FOR_FINGERS;
    return Game().Player && Game().Player->IsDocked ? NewsRoom::PANELS : NewsRoom::PANELS_AT_SEA;
}

} // namespace murkwell
