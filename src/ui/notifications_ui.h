#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/audio/audio_clip.h"
#include "engine/console/console.h"
#include "ui/notification_ui.h"

namespace murkwell {

// Shows the news of play, a few lines at a time. What finds no place waits until the oldest line has gone.
class NotificationsUI final : public Component {
public:
    Dictionary<NotificationType, AssetReference<AudioClip>> notificationSFXReferences;
    AssetReference<AudioClip> defaultNotificationReference;
    float notificationHeight = 0; // canvas units
    float notificationExtendWidth = 0;
    float notificationPadX = 0;
    float notificationPadY = 0;
    float slideInTimeSec = 0;
    std::vector<float> holdTimes; // by the player's setting
    int maxNotifications = 0;
    float minTimeBetweenNotificationSFX = 0;
    Asset<ObjectTemplate> notificationTemplate;
    NotificationUI::ColorMap colorMap;

    // Of the lowest line that shows, in pixels above the screen's lower edge; infinite without one.
    float LowerEdge() const;

    static void Describe(TypeBuilder<NotificationsUI>& type);

private:
    struct Entry {
        NotificationType notificationType;
        std::string str;
    };

    void OnCreated() override;
    void OnEnabled() override;

    void OnNotificationTriggered(NotificationType notificationType, std::string text);
    void FindPlace();
    void SendNote(const ConsoleArguments& arguments);
    void TryShowNotification();
    void HideOldest();
    void Show(const Entry& entry, std::size_t slot);
    float HoldTime() const; // seconds
    void PlaySound(NotificationType notificationType);
    void OnNotificationHideComplete(Ref<NotificationUI> notification, int slot);

    std::vector<Ref<NotificationUI>> notifications; // by slot, from the top
    std::deque<Entry> notificationQueue;
    float timeOfLastNotificationSFX = 0;
};

} // namespace murkwell
