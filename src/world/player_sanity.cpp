/*
 * Keeps the player's sanity between 0 and 1 and writes every change through to the save. The value
 * is read from there once, on creation; afterwards ChangeSanity and the console both go through
 * SetSanity, which clamps and stores it.
 */
#include "world/player_sanity.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "state/save_data.h"

namespace murkwell {

void PlayerSanity::OnCreated() { sanity = GameManager::Instance->SaveData()->Sanity(); }

void PlayerSanity::OnFirstFrame() {
    Console::Add("player.sanity", {this, &PlayerSanity::HandleConsole}, 0, 1, "Sets player's sanity value 0-1");
}
// The command is bound to this object, so it must not outlive it.
void PlayerSanity::OnDestroyed() { Console::Remove("player.sanity"); }

void PlayerSanity::OnFrame() {}

void PlayerSanity::ChangeSanity(float changeAmount) { SetSanity(sanity + changeAmount); }

void PlayerSanity::SetSanity(float value) {
    // Overshoot is lost: 0.9 changed by 0.3 gives 1, not 1.2.
    sanity = std::clamp(value, 0.0f, 1.0f);
    GameManager::Instance->SaveData()->SetSanity(sanity);
}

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
