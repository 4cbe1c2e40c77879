/*
 * Shows the clock as labels, as a turning picture, and as a scrim while hours are passed. The
 * labels and the picture ask the clock each frame, though the labels renew their text only when it
 * is due. The scrim waits for the event of a forced passage instead; its cancel button stops that
 * passage through the clock, whose event then hides the scrim again.
 */
#include "sea/time_display.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "input/control_prompt_icon.h"
#include "input/murkwell_input_manager.h"
#include "input/murkwell_player_action.h"
#include "sea/time_controller.h"
#include "texts/language_manager.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {
namespace {

// Days count from 1.
void ShowDay(LocalisedText& text, int& shownDay) {
    // Spares the text from being set again in every frame of the same day.
    if (Clock().Day == shownDay) return;
    shownDay = Clock().Day;
    text.SetArguments({std::to_string(shownDay + 1)});
    text.SetReference(LanguageManager::STRING_TABLE, "day-and-date.dayonly");
    text.SetEnabled(true);
}

} // namespace

void TimeLabel::OnCreated() { localizedTextField->onTextArrived.Add(this, &TimeLabel::UpdateDayString); }

void TimeLabel::OnFrame() {
    timeUntilUpdate -= engine::Time::delta;
    // The day is compared before ShowDay makes prevDay equal to it. Afterwards the change would go
    // unnoticed, and the old time could stand beside the new day.
    if (timeUntilUpdate <= 0 || Clock().Day != prevDay) {
        timeUntilUpdate = timeBetweenUpdatesSec;
        formatedTimeValue = Clock().GetTimeFormatted(Clock().Time());
        UpdateString();
    }
    ShowDay(*localizedTextField, prevDay);
}

// Day and time are renewed at different moments, so each is kept, and the label is put together
// from both whenever one changes.
void TimeLabel::UpdateDayString(std::string dayString) {
    formattedDayValue = std::move(dayString);
    UpdateString();
}

void TimeLabel::UpdateString() { textField->SetText(formattedDayValue + " " + formatedTimeValue); }

void DayLabel::OnFrame() { ShowDay(*localizedTextField, prevDay); }

void TimeOfDayUI::OnFrame() {
    const Vector3 angles = image->transform->EulerAngles();
    // At 0.25, six in the morning, the picture stands at -90 degrees.
    image->transform->SetEulerAngles({angles.x, angles.y, Clock().Time() * -360});
}

void TimePassScrimUI::OnCreated() {
    Events().OnTimeForcefullyPassingChanged.Add(this, &TimePassScrimUI::OnTimeForcefullyPassingChanged);
    container->SetActive(false);
}

void TimePassScrimUI::OnTimeForcefullyPassingChanged(bool passing, std::string reasonKey, TimePassageMode mode) {
    isPassing = passing;
    container->SetActive(passing);
    // Removed in every case, because a new passage may begin during an old one, and Add would then
    // come twice for the same button.
    cancelButtonWrapper->OnClick.Remove(this, &TimePassScrimUI::OnCancelButtonPressed);
    if (!passing) return;

    text->SetReference(LanguageManager::STRING_TABLE, reasonKey);
    const bool canCancel = mode == TimePassageMode::SLEEP;
    cancelButtonObject->SetActive(canCancel);
    if (!canCancel) return;
    const auto& controls = *Input().Controls;
    cancelButtonPrompt->Init({}, controls.GetPlayerAction(MurkwellControlEnum::BACK));
    cancelButtonWrapper->OnClick.Add(this, &TimePassScrimUI::OnCancelButtonPressed);
}

void TimePassScrimUI::OnCancelButtonPressed() { Clock().StopForcefullyPassingTime(); }

void TimePassScrimUI::OnFrame() {
    // With 1.5 of 6 hours left, the image is filled to 1 - 0.25 = 0.75.
    if (isPassing) progressImage->SetFillAmount(1 - Clock().GetProportionForcefullyPassedTimeRemaining());
}

void TimeLabel::Describe(TypeBuilder<TimeLabel>& type) {
    type.Base<Component>();
    type.Fields<&TimeLabel::textField, &TimeLabel::localizedTextField, &TimeLabel::timeBetweenUpdatesSec>();
}
void DayLabel::Describe(TypeBuilder<DayLabel>& type) {
    type.Base<Component>();
    type.Fields<&DayLabel::localizedTextField>();
}
void TimeOfDayUI::Describe(TypeBuilder<TimeOfDayUI>& type) {
    type.Base<Component>();
    type.Fields<&TimeOfDayUI::image>();
}
void TimePassScrimUI::Describe(TypeBuilder<TimePassScrimUI>& type) {
    type.Base<Component>();
    type.Fields<&TimePassScrimUI::container, &TimePassScrimUI::progressImage, &TimePassScrimUI::text,
                &TimePassScrimUI::cancelButtonObject, &TimePassScrimUI::cancelButtonPrompt,
                &TimePassScrimUI::cancelButtonWrapper>();
}

} // namespace murkwell
