/*
 * Moves the player's sanity a little each frame and keeps the save record in step with it. The
 * value is read from the record on creation; after that the frame step, outside changes and the
 * console go through one setter, which clamps and records. The rate comes from the zones around
 * the boat, abilities and the time of day, or from sleep alone.
 */
#include "dangers/player_sanity.h"

#include <algorithm>

#include "boat/player.h"
#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "dangers/sanity_modifier_detector.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"

namespace murkwell {

void PlayerSanity::OnCreated() { sanity = Record().Sanity(); }

void PlayerSanity::OnFirstFrame() {
    Console::Add(this, {{"player.sanity", &PlayerSanity::HandleConsole, 0, 1, "Sets player's sanity value 0-1"}});
}

void PlayerSanity::OnFrame() {
    const TimeController& clock = Clock();
    const bool ignoresClock = PlayerRef->SanityModifierDetector->IgnoreTimescale;
    // A zone that ignores the timescale keeps sanity moving while the clock stands. It also fixes
    // the pace at 1, so a faster clock does not speed up the change there.
    if (!ignoresClock && !clock.IsTimePassing()) return;
    RateOfChange = FindRateOfChange();
    const float pace = ignoresClock ? 1 : clock.GetTimePassageModifier();
    SetSanity(sanity + RateOfChange * engine::Time::delta * pace);
}

// Sleep replaces zones, ability and time of day instead of adding to them. Research softens losses
// only: zones of 0.01 and a night of -0.03 give -0.02 with a global factor of 1, and research of
// 0.25 makes that -0.015. A gain passes unchanged.
float PlayerSanity::FindRateOfChange() const {
    const GameConfigData& config = Config();
    float rate = config.sleepingSanityModifier;
    if (Clock().CurrentTimePassageMode != TimePassageMode::SLEEP) {
        rate = PlayerRef->SanityModifierDetector->GetTotalModifierValue() + AbilitySanityValue +
               (Clock().IsDaytime ? config.daySanityModifier : config.nightSanityModifier);
    }
    rate *= config.globalSanityModifier;
    return rate < 0 ? rate * (1 - Game().PlayerStats->ResearchedSanityModifier) : rate;
}

void PlayerSanity::ChangeSanity(float changeAmount) { SetSanity(sanity + changeAmount); }

void PlayerSanity::SetSanity(float value) {
    sanity = std::clamp(value, 0.0f, 1.0f);
    Record().SetSanity(sanity);
}

// Without an argument it only logs. A number goes through the setter, so 3 ends up as 1.
void PlayerSanity::HandleConsole(const ConsoleArguments& arguments) {
    if (!arguments.empty()) return SetSanity(arguments.front().Float());
    CustomDebug::EditorLog("Current sanity is: " + Decimal(sanity).ToText() + " with a rate of change of " +
                           Decimal(RateOfChange).ToText() + ".");
}

void PlayerSanity::Describe(TypeBuilder<PlayerSanity>& type) {
    type.Base<Component>();
    type.Property<&PlayerSanity::CurrentSanity>("CurrentSanity");
}

} // namespace murkwell
