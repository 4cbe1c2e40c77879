#pragma once

#include <string>
#include <system_error>

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "ui/notification_ui.h"

namespace murkwell {

// Tells where the picture lies that was taken, or why there is none. The other notices are out of sight then, and time
// stands still.
class PhotoNoticeUI final : public Component {
public:
    static void Describe(TypeBuilder<PhotoNoticeUI>& type);

private:
    void OnEnabled() override;
    void OnPhotoSaved(std::error_code error, std::string path);
    void Hide();

    Ref<NotificationUI> notice;
    float holdTimeSec = 0;
    NotificationUI::ColorMap colorMap;
};

} // namespace murkwell
