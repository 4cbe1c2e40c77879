// Sleep lasts until six in the morning.
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/destination_screens.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_player_action.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

constexpr float wakingTime = 0.25f; // of a day

float HoursOfSleep(float timeOfDay) {
    const float morning = (timeOfDay >= wakingTime ? 1 : 0) + wakingTime;
    return (morning - timeOfDay) / TimeController::oneHour;
}

} // namespace

// The scrim over a sleeper has the only button that wakes him up.
void RestDestinationUI::OnEnabled() {
    leaveAction->showInControlArea = false;
    for (const auto& action : {leaveAction, leaveActionSecondary}) action->SetPromptString("prompt.wake-up");
    BaseDestinationUI::OnEnabled();
}

void RestDestinationUI::ShowMainUI() {
    TimeController& time = Clock();
    inputDelaySec = 0;
    BaseDestinationUI::ShowMainUI();
    time.ForcefullyPassTime(HoursOfSleep(time.Time()), "feedback.pass-time-rest", TimePassageMode::SLEEP);
    Events().OnTimeForcefullyPassingChanged.Add(this, &RestDestinationUI::OnTimeForcefullyPassingChanged);
}

void RestDestinationUI::OnTimeForcefullyPassingChanged(bool isPassing, std::string reasonKey, TimePassageMode) {
    CustomDebug::EditorLog("[RestDestinationUI] OnTimeForcefullyPassingChanged(" + Written(isPassing) + ", " +
                           reasonKey + ")");
    if (isPassing) return;
    Events().OnTimeForcefullyPassingChanged.Remove(this, &RestDestinationUI::OnTimeForcefullyPassingChanged);
    BaseDestinationUI::OnLeavePressComplete();
    Events().TriggerGameWindowToggled(false);
}

// The end of the sleep closes the screen, unless the player leaves before it has begun.
void RestDestinationUI::OnLeavePressComplete() {
    Clock().StopForcefullyPassingTime();
    if (isOpen) BaseDestinationUI::OnLeavePressComplete();
}

void RestDestinationUI::Describe(TypeBuilder<RestDestinationUI>& type) { type.Base<BaseDestinationUI>(); }

} // namespace murkwell
