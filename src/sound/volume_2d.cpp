/*
 * Sets the volume of a sound each frame by its distance from the player or the main camera, and
 * can stop the sound while it is out of reach. OnFrame measures, VolumeAt turns the distance into
 * a volume and Toggle stops or resumes. AudioPauseConfig stands apart and hands its flag to its
 * sources once.
 */
#include "sound/volume_2d.h"

#include <algorithm>

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/cameras/camera.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void Volume2D::OnCreated() {
    if (!audioSource) audioSource = object->Get<AudioSource>();
}

void Volume2D::OnFirstFrame() {
    if (!usePlayerDistance) listenerTransform = Camera::Main()->transform;
}

void Volume2D::OnFrame() {
    if (!listenerTransform) {
        // The player may appear later than this component, so the search is repeated each frame;
        // until then the volume stays as it was.
        const auto& player = Game().Player;
        if (usePlayerDistance && player) listenerTransform = player->transform;
        return;
    }
    const float distance = glm::distance(Position(), listenerTransform->Position());
    audioSource->volume = VolumeAt(distance);
    if (smartToggle) Toggle(distance <= closeDist + attenuationDistance);
}

// With both distances at 50, a close volume of 1 and a far volume of 0.2, a distance of 75 gives a
// share of 0.5 and a volume of 0.6. Beyond 100 it is 0, not the far volume.
float Volume2D::VolumeAt(float distance) const {
    if (distance < closeDist) return closeVolume;
    if (distance > closeDist + attenuationDistance) return 0;
    // Without a range only a distance equal to closeDist gets here, and the division would be 0 by
    // 0.
    const float share =
        attenuationDistance == 0 ? 0 : std::clamp((distance - closeDist) / attenuationDistance, 0.0f, 1.0f);
    return closeVolume + share * (farVolume - closeVolume);
}

void Volume2D::Toggle(bool shouldBePlaying) {
    if (shouldBePlaying == audioSource->IsPlaying()) return;
    if (!shouldBePlaying) {
        audioSource->Stop();
        // Only a sound that was stopped here is started again; one that ended by itself or never
        // played stays silent when the listener returns.
        hasStoppedAutomatically = true;
    } else if (hasStoppedAutomatically) {
        audioSource->Play();
        hasStoppedAutomatically = false;
    }
}

void AudioPauseConfig::OnFirstFrame() {
    for (const auto& source : audioSource) source->ignoresListenerPause = ignorePause;
}

void Volume2D::Describe(TypeBuilder<Volume2D>& type) {
    type.Base<Component>();
    type.Fields<&Volume2D::audioSource, &Volume2D::closeDist, &Volume2D::attenuationDistance, &Volume2D::closeVolume,
                &Volume2D::farVolume, &Volume2D::usePlayerDistance, &Volume2D::smartToggle>();
}

void AudioPauseConfig::Describe(TypeBuilder<AudioPauseConfig>& type) {
    type.Base<Component>();
    type.Fields<&AudioPauseConfig::ignorePause, &AudioPauseConfig::audioSource>();
}

} // namespace murkwell
