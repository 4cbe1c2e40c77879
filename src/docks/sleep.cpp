// Sleep lasts until six in the morning, or later for whoever goes to bed late.
#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/destination_screens.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_player_action.h"
#include "sea/time_controller.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_options.h"

namespace murkwell {
namespace {

constexpr float wakingTime = 0.25f; // of a day
constexpr float daysPerHour = 0.041666668f;
constexpr float shortestSleep = 5; // hours, which restore most of the nerves

float HoursOfSleep(float timeOfDay) {
    const float morning = (timeOfDay >= wakingTime ? 1 : 0) + wakingTime;
    return std::max((morning - timeOfDay) / daysPerHour, shortestSleep);
}

bool IsDay(float timeOfDay) { return timeOfDay >= wakingTime && timeOfDay < 0.75f; }

} // namespace

// The scrim over a sleeper has the only button that wakes him up.
void RestDestinationUI::OnEnabled() {
    leaveAction->showInControlArea = false;
    for (const auto& action : {leaveAction, leaveActionSecondary}) action->SetPromptString("prompt.wake-up");
    BaseDestinationUI::OnEnabled();
}

void RestDestinationUI::ShowMainUI() {
    TimeController& time = Clock();
    // The last night has no morning.
    if (time.IsTimeFrozen()) return Ask("popup.no-sleep", {{"prompt.confirm", 0, true, true}});
    if (!isSure && IsDay(time.Time())) {
        return Ask("popup.confirm-sleep", {{"prompt.cancel", 0, true, true}, {"prompt.confirm", 1, true}});
    }
    isSure = false;
    inputDelaySec = 0;
    BaseDestinationUI::ShowMainUI();
    time.ForcefullyPassTime(HoursOfSleep(time.Time()), "feedback.pass-time-rest", TimePassageMode::SLEEP);
    Events().OnTimeForcefullyPassingChanged.Add(this, &RestDestinationUI::OnTimeForcefullyPassingChanged);
}

void RestDestinationUI::Ask(const std::string& text, std::vector<DialogButtonOptions> answers) {
    hasInput = false; // the question has it
    const DialogOptions question{.text = text, .buttonOptions = std::move(answers)};
    Game().DialogManager->ShowDialog(question, {this, &RestDestinationUI::OnAnswered});
}

void RestDestinationUI::OnAnswered(const DialogButtonOptions& answer) {
    hasInput = true;
    isSure = answer.id == 1;
    isSure ? Open() : BaseDestinationUI::OnLeavePressComplete();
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
