/*
 * Runs one notification line from Init to the end of its fade. Init resets everything that an
 * earlier showing left behind, then a cover shrinks off the text while OnFrame counts the hold
 * time down. At zero it calls Hide, and the finished fade raises OnHideComplete with the slot, so
 * that the owner can take the object back.
 */
#include "ui/notification_ui.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/transform_tweens.h"
#include "texts/language_manager.h"

namespace murkwell {

void NotificationUI::OnCreated() {
    // The template's colours are read before any Init paints over them, since a reused line may
    // need them again.
    coverColour = textCoverImage->GetColour();
    backgroundColour = backgroundImage->GetColour();
}

void NotificationUI::Init(NotificationType notificationType, const std::string& notificationString,
                          float newHoldTimeSec, int slot, const ColorMap* colorMap) {
    textField->SetText(notificationString);
    holdTimeSec = newHoldTimeSec;
    index = slot;
    appearTime = static_cast<float>(Time::now);
    // An earlier showing ends with this flag set and alpha at 0; left so, the line would be
    // invisible and never count down.
    isAnimatingOut = false;
    canvasGroup->SetAlpha(1);
    TakeColour(notificationType, colorMap);
    Uncover();
}

void NotificationUI::TakeColour(NotificationType notificationType, const ColorMap* colorMap) {
    if (!colorMap) {
        CustomDebug::LogError("[NotificationUI] ColorMap has become null, unable to show notification in color");
    }
    // Without a map, or without an entry for the type, role stays null and both images get their
    // stored colours.
    const auto* role = colorMap ? colorMap->Find(notificationType) : nullptr;
    const auto& languages = Game().LanguageManager;
    textCoverImage->SetColour(role ? languages->GetColor(*role) : coverColour);
    backgroundImage->SetColour(role ? languages->GetColor(*role) : backgroundColour);
}

void NotificationUI::Uncover() {
    textCover->SetActive(true);
    textCoverTween.Kill();
    // Only x goes to 0, so the bar narrows at full height.
    textCoverTween = TweenScale(*textCover->transform, {0, 1, 1}, uncoverTimeSec).From({1, 1, 1});
    textCoverTween.Unscaled(useUnscaledTime).OnCompleted(this, [this] { textCover->SetActive(false); });
}

void NotificationUI::OnFrame() {
    if (isAnimatingOut) return;
    holdTimeSec -= useUnscaledTime ? Time::unscaledDelta : Time::delta;
    if (holdTimeSec <= 0) Hide();
}

void NotificationUI::SetUseUnscaledTime(bool unscaled) {
    useUnscaledTime = unscaled;
    textCoverTween.Unscaled(unscaled);
}

void NotificationUI::Hide() {
    // Later calls during the fade return here, so one showing starts one fade.
    if (std::exchange(isAnimatingOut, true)) return;
    TweenAlpha(*canvasGroup, 0, fadeOutTimeSec).Unscaled(useUnscaledTime).OnCompleted(this, [this] {
        OnHideComplete.Raise(this, index);
    });
}

void NotificationUI::Describe(TypeBuilder<NotificationUI>& type) {
    type.Base<Component>();
    type.Fields<&NotificationUI::textField, &NotificationUI::canvasGroup, &NotificationUI::uncoverTimeSec,
                &NotificationUI::fadeOutTimeSec, &NotificationUI::textCover, &NotificationUI::textCoverImage,
                &NotificationUI::backgroundImage, &NotificationUI::useUnscaledTime>();
}

} // namespace murkwell
