#include "ui/notifications_ui.h"

#include <algorithm>
#include <limits>

#include "boat/player.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/assets/object_pool.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "settings/settings_save_data.h"
#include "ui/interface_sound.h"

namespace murkwell {

void NotificationsUI::OnCreated() {
    notifications.resize(std::max(maxNotifications, 0));
    usualX = static_cast<RectTransform&>(*transform).AnchoredPosition().x;
}

void NotificationsUI::OnEnabled() {
    Listen(Events().OnNotificationTriggered, &NotificationsUI::OnNotificationTriggered);
    Listen(ApplicationEvents::Instance->OnUIWindowToggled, &NotificationsUI::OnUIWindowToggled);
    Console::Add(this, {{"note", &NotificationsUI::SendNote, 1, 1, "Sends a string notification"}});
}

// They stand between the panels, but leave the harbour's buttons and the research free.
void NotificationsUI::OnUIWindowToggled(UIWindowType window, bool showing) {
    if (window == UIWindowType::DOCK) isAtDock = showing;
    if (window == UIWindowType::RESEARCH) isAtResearch = showing;
    if (isAtResearch) return PlaceAt({0.5f, 0}, underResearch);
    isAtDock ? PlaceAt({1, 1}, atDocks) : PlaceAt({0.5f, 0.5f}, {usualX, aboveMiddle});
}

void NotificationsUI::PlaceAt(const Vector2& anchor, const Vector2& position) {
    auto& rectangle = static_cast<RectTransform&>(*transform);
    rectangle.SetAnchors(anchor, anchor);
    rectangle.SetAnchoredPosition(position);
}

void NotificationsUI::SendNote(const ConsoleArguments& arguments) {
    Events().TriggerNotification(NotificationType::NONE, arguments.front().Text());
}

void NotificationsUI::OnNotificationTriggered(NotificationType notificationType, std::string text) {
    notificationQueue.push_back({notificationType, std::move(text)});
    TryShowNotification();
}

void NotificationsUI::TryShowNotification() {
    const auto& boat = Game().Player;
    if (notificationQueue.empty() || !boat || !boat->IsAlive) return;
    const auto slots = Slots();
    const auto slot = std::ranges::find(slots, nullptr);
    if (slot == slots.end()) return HideOldest();
    const Entry next = std::move(notificationQueue.front());
    notificationQueue.pop_front();
    Show(next, slot - slots.begin());
}

std::span<Ref<NotificationUI>> NotificationsUI::Slots() {
    const std::span all = notifications;
    return isAtResearch ? all.first(std::min<std::size_t>(all.size(), maxUnderResearch)) : all;
}

// Its end makes room for the next one.
void NotificationsUI::HideOldest() {
    const auto slots = Slots();
    const auto oldest = std::ranges::min_element(slots, {}, [](const auto& shown) { return shown->appearTime; });
    if (oldest != slots.end()) (*oldest)->Hide();
}

void NotificationsUI::Show(const Entry& entry, std::size_t slot) {
    const auto shown = ObjectPool::Take<NotificationUI>(notificationTemplate, object);
    notifications[slot] = shown;
    auto& rectangle = static_cast<RectTransform&>(*shown->transform);
    Tweens::KillAll(rectangle); // from before, when it went early
    const float row = static_cast<float>(slot);
    rectangle.SetAnchoredPosition({0, -notificationHeight * row - notificationPadY * (row + 1)});
    shown->Init(entry.notificationType, entry.str, HoldTime(), static_cast<int>(slot), &colorMap);
    PlaySound(entry.notificationType);
    TweenAnchoredX(rectangle, notificationExtendWidth + notificationPadX, slideInTimeSec).Ease(Easing::OUT_EXPONENTIAL);
    shown->OnHideComplete.Add(this, &NotificationsUI::OnNotificationHideComplete);
}

float NotificationsUI::HoldTime() const {
    if (holdTimes.empty()) return 0;
    const int duration = Settings().notificationDuration;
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
    if (now <= timeOfLastNotificationSFX + minTimeBetweenNotificationSFX) return;
    PlayInterfaceSound(notificationSFXReferences.GetOr(notificationType, defaultNotificationReference));
    timeOfLastNotificationSFX = now;
}

void NotificationsUI::OnNotificationHideComplete(Ref<NotificationUI> notification, int slot) {
    notification->OnHideComplete.Remove(this, &NotificationsUI::OnNotificationHideComplete);
    ObjectPool::Return(notification->object);
    notifications.at(slot) = nullptr;
    TryShowNotification();
}

void NotificationsUI::Describe(TypeBuilder<NotificationsUI>& type) {
    type.Base<Component>();
    type.Fields<&NotificationsUI::notificationSFXReferences, &NotificationsUI::defaultNotificationReference,
                &NotificationsUI::notificationHeight, &NotificationsUI::notificationExtendWidth,
                &NotificationsUI::notificationPadX, &NotificationsUI::notificationPadY, &NotificationsUI::aboveMiddle,
                &NotificationsUI::atDocks, &NotificationsUI::underResearch, &NotificationsUI::slideInTimeSec,
                &NotificationsUI::holdTimes, &NotificationsUI::maxNotifications, &NotificationsUI::maxUnderResearch,
                &NotificationsUI::minTimeBetweenNotificationSFX, &NotificationsUI::notificationTemplate,
                &NotificationsUI::colorMap>();
}

} // namespace murkwell
