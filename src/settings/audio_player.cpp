/*
 * Puts the component into the game manager on creation, so that other code can reach it there.
 */
#include "settings/audio_player.h"

#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AudioPlayer::OnCreated() { GameManager::Instance->AudioPlayer = this; }

void AudioPlayer::Describe(TypeBuilder<AudioPlayer>& type) { type.Base<Component>(); }

} // namespace murkwell
