#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/events/event.h"
#include "engine/math/dictionary.h"
#include "engine/text/text.h"
#include "engine/tweens/tween.h"
#include "ui/ui_enums.h"

namespace murkwell {

// A line of news that is uncovered, stays a while and fades. It can be used again.
class NotificationUI final : public Component {
public:
    using ColorMap = Dictionary<NotificationType, MurkwellColorTypeEnum>;

    Ref<Text> textField;
    Ref<CanvasGroup> canvasGroup;
    float uncoverTimeSec = 0;
    float fadeOutTimeSec = 0;
    Ref<SceneObject> textCover; // a bar over the text
    Ref<Image> textCoverImage;
    Ref<Image> backgroundImage;

    Event<Ref<NotificationUI>, int> OnHideComplete; // with its slot
    float appearTime = 0;                           // scaled seconds
    bool isAnimatingOut = false;

    // Types without a role have the template's colours.
    void Init(NotificationType notificationType, const std::string& notificationString, float newHoldTimeSec, int slot,
              const ColorMap* colorMap);
    void SetUseUnscaledTime(bool unscaled);
    void Hide();

    static void Describe(TypeBuilder<NotificationUI>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void Uncover();
    void TakeColour(NotificationType notificationType, const ColorMap* colorMap);

    float holdTimeSec = 0; // that is left
    int index = 0;
    bool useUnscaledTime = false;
    Tween textCoverTween;
    Colour coverColour; // of the template
    Colour backgroundColour;
};

} // namespace murkwell
