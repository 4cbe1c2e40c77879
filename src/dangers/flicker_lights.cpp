/*
 * Takes over the boat's lights for the length of the event. Activate switches them on, locks them,
 * starts flicker and sound and sets a timer; DelayedEventFinish undoes the lock, puts the lights
 * out and ends the event.
 */
#include "dangers/flicker_lights.h"

#include "abilities/light_ability.h"
#include "abilities/player_ability_manager.h"
#include "boat/boat_model_proxy.h"
#include "boat/light_flicker_effect.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/world_event_data.h"
#include "engine/async/timed_calls.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"

namespace murkwell {

void FlickerLightsWorldEvent::Activate() {
    WorldEvent::Activate();
    lightAbility =
        Ref<LightAbility>(dynamic_cast<LightAbility*>(Abilities().GetAbilityForData(lightAbilityData).Get()));
    // The cast gives null if the ability found is not a light, and then there is nothing to
    // flicker.
    if (!lightAbility) return Vanish();
    if (!lightAbility->IsActive()) lightAbility->Activate(); // once more would put them out
    // Locked only once the lights are on, and unlocked before they go out, so neither switch of
    // the event's own meets the lock.
    lightAbility->Locked = true;
    const float seconds = worldEventData->durationSec;
    Game().Player->BoatModelProxy->LightFlickerEffect->BeginFlicker(flickerCurve, seconds, enableAfterFinish);
    Game().AudioPlayer->PlaySFX(flickerSFX, AudioLayer::SFX_PLAYER, flickerVolume);
    // The same duration as the flicker got, so both end together.
    TimedCalls::Once({this, &FlickerLightsWorldEvent::DelayedEventFinish}, seconds);
}

void FlickerLightsWorldEvent::DelayedEventFinish() {
    // Asked again, since the ability may have gone while the timer ran.
    if (lightAbility) {
        lightAbility->Locked = false;
        lightAbility->Deactivate();
    }
    Vanish();
}

void FlickerLightsWorldEvent::Describe(TypeBuilder<FlickerLightsWorldEvent>& type) {
    type.Base<WorldEvent>();
    type.Fields<&FlickerLightsWorldEvent::flickerCurve, &FlickerLightsWorldEvent::enableAfterFinish,
                &FlickerLightsWorldEvent::lightAbilityData, &FlickerLightsWorldEvent::flickerSFX,
                &FlickerLightsWorldEvent::flickerVolume>();
}

} // namespace murkwell
