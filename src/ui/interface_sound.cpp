/*
 * Plays a clip on the interface layer of the audio player, and silently does nothing when there is
 * no player or no sound is given.
 */
#include "ui/interface_sound.h"

#include "core/game_manager.h"
#include "sound/audio_player.h"

namespace murkwell {

void PlayInterfaceSound(const Asset<AudioClip>& sound) {
    const auto player = Game().AudioPlayer;
    if (player && sound) player->PlaySFX(sound, AudioLayer::SFX_UI);
}

void PlayInterfaceSound(const AssetReference<AudioClip>& sound) {
    const auto player = Game().AudioPlayer;
    if (player && sound.IsSet()) player->PlaySFX(sound, AudioLayer::SFX_UI);
}

} // namespace murkwell
