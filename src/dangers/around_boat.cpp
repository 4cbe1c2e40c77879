/*
 * Shared helpers for the dangers: they measure and place things from the boat, shake the
 * controller, fade sound and fog, and tint or turn a body. Nothing is kept between calls; what has
 * to be remembered, such as the last place in TurnAlongWay, belongs to the caller. BoatTransform
 * goes through Game().Player anew each time, so a player must exist before anything is measured
 * from the boat.
 */
#include "dangers/around_boat.h"

#include <glm/geometric.hpp>

#include "boat/player.h"
#include "core/game_manager.h"
#include "core/managers.h"
#include "dangers/vfx_volume_fader.h"
#include "engine/audio/audio_source.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/render/renderer.h"
#include "engine/tweens/tween.h"
#include "sound/vibration_manager.h"

namespace murkwell {

Transform& BoatTransform() { return *Game().Player->transform; }

float DistanceToBoat(const Component& thing) { return glm::distance(thing.Position(), BoatTransform().Position()); }

Vector3 PlaceBesideBoat(const Vector3& offset) {
    const Transform& boat = BoatTransform();
    // The offset counts along the boat's own axes, and its y is ignored. With the boat at x 10, z
    // 20, its right along x and its bow along z, an offset of 3 and 5 gives 13, 0, 25.
    const Vector3 place = boat.Position() + boat.Right() * offset.x + boat.Forward() * offset.z;
    return {place.x, 0, place.z};
}

void Shake(const Asset<VibrationData>& pattern, bool takesOver) {
    if (pattern) Game().VibrationManager->Vibrate(pattern, VibrationRegion::WholeBody, takesOver);
}

void FadeIn(AudioSource& source, float volume, float seconds) {
    TweenValue(source, &AudioSource::volume, volume, seconds).From(0);
}

void FadeOut(AudioSource& source, float seconds) { TweenValue(source, &AudioSource::volume, 0, seconds); }

void FadeOut(VFXVolumeFader& fader, float seconds) {
    // Set before the routine starts, so that it holds from the first step.
    fader.BlendDurationSec = seconds;
    fader.StartRoutine(fader.FadeOut());
}

void SetOnBody(const Renderer& body, std::string_view value, float amount) {
    for (const auto& part : body.object->GetAllInChildren<Renderer>(true)) {
        for (std::size_t index = 0; index < part->materials.size(); ++index) {
            part->OwnMaterial(index)->SetFloat(value, amount);
        }
    }
}

void TurnAlongWay(Transform& body, Vector3& lastPlace, float share) {
    const Vector3 way = body.Position() - lastPlace;
    lastPlace = body.Position();
    // A body that has hardly moved has no direction to look in, so it keeps its rotation.
    if (glm::length(way) > 1e-5f) body.SetRotation(Slerp(body.Rotation(), LookRotation(way), share));
}

} // namespace murkwell
