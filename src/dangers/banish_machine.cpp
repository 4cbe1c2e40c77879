/*
 * Keeps the machine in step with the expiry time in the save. The dialogue command writes a new
 * expiry and switches it on, the first frame switches it on again if a loaded expiry still lies
 * ahead, and OnFrame switches it off once that time has passed. Objects, sound and the game event
 * change together in ToggleBanishMachine.
 */
#include "dangers/banish_machine.h"

#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/audio/audio_source.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sound/fade_audio.h"
#include "story/murkwell_dialogue_runner.h"

namespace murkwell {

void BanishMachine::OnFirstFrame() {
    Runner().AddCommand("ActivateBanishMachine", this, &BanishMachine::ActivateBanishMachine);
    if (Clock().TimeAndDay() < Record().BanishMachineExpiry()) ToggleBanishMachine(true);
}

void BanishMachine::OnFrame() {
    // The flag makes this happen once; without it the event would be raised in each frame after
    // the expiry.
    if (isBanishMachineActive && Clock().TimeAndDay() > Record().BanishMachineExpiry()) ToggleBanishMachine(false);
}

void BanishMachine::ActivateBanishMachine() {
    // Counted from now, not added to what is left: on day 10.5 with a duration of 2 it becomes
    // 12.5, even if the old expiry was 12.
    Record().SetBanishMachineExpiry(Clock().TimeAndDay() + Config().banishMachineDurationDays);
    ToggleBanishMachine(true);
}

void BanishMachine::ToggleBanishMachine(bool enabled) {
    isBanishMachineActive = enabled;
    for (const auto& shown : toggleObjects) shown->SetActive(enabled);
    Events().TriggerBanishMachineToggled(enabled);
    // A fade still under way would go on lowering the volume of a machine just switched on, and
    // stop its sound at the end.
    fade.Kill();
    if (enabled) {
        audioSource->volume = volumeMax;
        return audioSource->Play();
    }
    fade = FadeOut(*audioSource, volumeFadeTime);
    fade.OnCompleted(audioSource.Get(), &AudioSource::Stop);
}

void BanishMachine::Describe(TypeBuilder<BanishMachine>& type) {
    type.Base<Component>();
    type.Fields<&BanishMachine::toggleObjects, &BanishMachine::audioSource, &BanishMachine::volumeMax,
                &BanishMachine::volumeFadeTime>();
    type.Property<&BanishMachine::isBanishMachineActive>("isBanishMachineActive");
}

} // namespace murkwell
