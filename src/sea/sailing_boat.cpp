/*
 * Sets a boat's sails and tilt each frame from the waves where it lies; it needs a running game
 * with a WaveController.
 */
#include "sea/sailing_boat.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/sea.h"
#include "sea/wave_controller.h"

namespace murkwell {

void SailingBoat::OnFrame() {
    constexpr float gale = 0.15f; // how steep its waves are
    const WaveController& waves = *Game().WaveController;
    // A steepness of 0.06 gives a wind of 0.4: full sails, and 6.4 degrees of the default heel.
    // The reefed sails take over from 0.075.
    const float wind = std::min(waves.steepness / gale, 1.0f);
    fullSails->SetActive(wind < 0.5f);
    reefedSails->SetActive(wind >= 0.5f);
    const Vector3 upwards = Sea::Normal(Position(), waves.WaveFactorAt(Position()));
    // Measured in the parent's space, so that the boat's own tilt from the last frame doesn't feed
    // back into this one.
    const Vector3 lean = object->Parent()->transform->DirectionToLocal(upwards);
    const float pitch = glm::degrees(std::atan(lean.z / lean.y)), roll = glm::degrees(std::atan(lean.x / lean.y));
    transform->SetLocalEulerAngles({pitch, 0, heel * wind - roll});
}

void SailingBoat::Describe(TypeBuilder<SailingBoat>& type) {
    type.Base<Component>();
    type.Fields<&SailingBoat::fullSails, &SailingBoat::reefedSails, &SailingBoat::heel>();
}

} // namespace murkwell
