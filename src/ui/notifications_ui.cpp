/*
 * Shows queued notifications in a fixed number of slots. Each event joins the queue, and
 * TryShowNotification moves the front entry into a free slot or, if all are taken, sends the
 * oldest line away. When a line has faded, OnNotificationHideComplete empties its slot and tries
 * again, so entries appear in order of arrival. Entries stay queued while there is no living
 * player.
 */
#include "ui/notifications_ui.h"

#include <algorithm>
#include <limits>

#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/assets/object_pool.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"
#include "settings/settings_save_data.h"
#include "ui/interface_sound.h"
#include "ui/ui_controller.h"

namespace murkwell {

// The size stays fixed from here on, and a null element marks a free slot. A negative maximum
// counts as 0, as resize would take it for a huge size.
void NotificationsUI::OnCreated() { notifications.resize(std::max(maxNotifications, 0)); }

void NotificationsUI::OnEnabled() {
    Listen(Events().OnNotificationTriggered, &NotificationsUI::OnNotificationTriggered);
    Listen(Events().OnGameWindowToggled, &NotificationsUI::FindPlace);
    Listen(Input().OnInputChanged, &NotificationsUI::FindPlace);
    Console::Add(this, {{"note", &NotificationsUI::SendNote, 1, 1, "Sends a string notification"}});
}

void NotificationsUI::FindPlace() {
    const NewsPlace place = Screens().PlaceForNews();
    auto& rectangle = static_cast<RectTransform&>(*transform);
    rectangle.SetAnchors(place.anchor, place.anchor);
    rectangle.SetAnchoredPosition(place.notices);
}

void NotificationsUI::SendNote(const ConsoleArguments& arguments) {
    // Going through the event gives a console note the same queue and slots as other news.
    Events().TriggerNotification(NotificationType::NONE, arguments.front().Text());
}

void NotificationsUI::OnNotificationTriggered(NotificationType notificationType, std::string text) {
    notificationQueue.push_back({notificationType, std::move(text)});
    TryShowNotification();
}

void NotificationsUI::TryShowNotification() {
    const auto& boat = Game().Player;
    if (notificationQueue.empty() || !boat || !boat->IsAlive) return;
    // The first gap from the top is filled: with slots 0 and 2 taken, the next line goes to slot
    // 1.
    const auto slot = std::ranges::find(notifications, nullptr);
    if (slot == notifications.end()) return HideOldest();
    const Entry next = std::move(notificationQueue.front());
    notificationQueue.pop_front();
    Show(next, slot - notifications.begin());
}

// Its end makes room for the next one.
void NotificationsUI::HideOldest() {
    // This reads through every element, so it may run only when no slot is null, which the failed
    // search in TryShowNotification ensures. While the oldest line is fading, further calls find
    // it again and its Hide does nothing, so a burst of news doesn't clear the other lines. With
    // no slots at all, nothing happens.
    const auto oldest =
        std::ranges::min_element(notifications, {}, [](const auto& shown) { return shown->appearTime; });
    if (oldest != notifications.end()) (*oldest)->Hide();
}

void NotificationsUI::Show(const Entry& entry, std::size_t slot) {
    const auto shown = ObjectPool::Take<NotificationUI>(notificationTemplate, object);
    notifications[slot] = shown;
    auto& rectangle = static_cast<RectTransform&>(*shown->transform);
    Tweens::KillAll(rectangle); // from before, when it went early
    const float row = static_cast<float>(slot);
    // Rows go down from the top with a gap before each: with height 40 and padding 10, slot 0 is
    // at -10 and slot 1 at -60. The x of 0 is where the slide below starts.
    rectangle.SetAnchoredPosition({0, -notificationHeight * row - notificationPadY * (row + 1)});
    shown->Init(entry.notificationType, entry.str, HoldTime(), static_cast<int>(slot), &colorMap);
    PlaySound(entry.notificationType);
    TweenAnchoredX(rectangle, notificationExtendWidth + notificationPadX, slideInTimeSec).Ease(Easing::OUT_EXPONENTIAL);
    shown->OnHideComplete.Add(this, &NotificationsUI::OnNotificationHideComplete);
}

float NotificationsUI::HoldTime() const {
    // With an empty list the upper bound of the clamp would be -1, below its lower bound.
    if (holdTimes.empty()) return 0;
    const int duration = Settings().notificationDuration;
    // A setting out of range takes the nearest entry: with three times, 5 gives the last and -1
    // the first.
    return holdTimes[std::clamp(duration, 0, static_cast<int>(holdTimes.size()) - 1)];
}

float NotificationsUI::LowerEdge() const {
    float edge = std::numeric_limits<float>::infinity();
    for (const auto& shown : notifications) {
        if (shown) edge = std::min(edge, static_cast<RectTransform&>(*shown->transform).AreaOnScreen().y);
    }
    return edge;
}

void NotificationsUI::PlaySound(NotificationType notificationType) {
    const float now = static_cast<float>(Time::now);
    // The gap runs from the last sound that played, as skipped ones don't move the time. With a
    // gap of 0.5 and a sound at 10.0, a line at 10.3 is silent and one at 10.6 is heard.
    if (now <= timeOfLastNotificationSFX + minTimeBetweenNotificationSFX) return;
    PlayInterfaceSound(notificationSFXReferences.GetOr(notificationType, defaultNotificationReference));
    timeOfLastNotificationSFX = now;
}

void NotificationsUI::OnNotificationHideComplete(Ref<NotificationUI> notification, int slot) {
    // The object goes back to the pool and Show adds this handler on each use, so without the
    // removal it would be registered twice.
    notification->OnHideComplete.Remove(this, &NotificationsUI::OnNotificationHideComplete);
    ObjectPool::Return(notification->object);
    // The slot must be empty before the next try, or the search would find no room.
    notifications.at(slot) = nullptr;
    TryShowNotification();
}

void NotificationsUI::Describe(TypeBuilder<NotificationsUI>& type) {
    type.Base<Component>();
    type.Fields<&NotificationsUI::notificationSFXReferences, &NotificationsUI::defaultNotificationReference,
                &NotificationsUI::notificationHeight, &NotificationsUI::notificationExtendWidth,
                &NotificationsUI::notificationPadX, &NotificationsUI::notificationPadY,
                &NotificationsUI::slideInTimeSec, &NotificationsUI::holdTimes, &NotificationsUI::maxNotifications,
                &NotificationsUI::minTimeBetweenNotificationSFX, &NotificationsUI::notificationTemplate,
                &NotificationsUI::colorMap>();
}

} // namespace murkwell
