/*
 * Plays one sound when the boat docks and another when it casts off, and switches a docking loop
 * on and off when told to.
 */
#include "sound/docking_audio.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "docks/dock.h"
#include "engine/audio/audio_source.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"
#include "start/game_scene_initializer.h"

namespace murkwell {

void DockingAudio::OnEnabled() { Listen(Events().OnPlayerDockedToggled, &DockingAudio::OnPlayerDockedToggled); }

// A boat that the game puts back in its place makes no sound.
void DockingAudio::OnPlayerDockedToggled(Ref<Dock> dock) {
    const auto& scene = GameSceneInitializer::Instance;
    if (!scene || !scene->IsDone()) return;
    // An empty dock means that the boat has cast off.
    Game().AudioPlayer->PlaySFX(dock ? dockingCompleteSFX : undockingSFX, AudioLayer::SFX_PLAYER);
}

void DockingAudio::ToggleDockingLoop(bool play) {
    // Nothing happens if the loop is already in the state asked for, so repeated calls with true
    // don't start it from the beginning.
    if (play == loopAudioSource->IsPlaying()) return;
    play ? loopAudioSource->Play() : loopAudioSource->Stop();
}

void DockingAudio::Describe(TypeBuilder<DockingAudio>& type) {
    type.Base<Component>();
    type.Fields<&DockingAudio::loopAudioSource, &DockingAudio::undockingSFX, &DockingAudio::dockingCompleteSFX>();
}

} // namespace murkwell
