/*
 * Moves the boat to a tagged object in the scene as a one-off ability. Init looks up the
 * destination once and keeps it; Activate hands its position to the player's teleport, together
 * with the sanity change and the ability's data, and ends the ability in the same call.
 */
#include "abilities/teleport_ability.h"

#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "boat/player_teleport.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/scene.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "platform/achievement_id.h"
#include "platform/achievement_manager.h"

namespace murkwell {

// If several objects carry the tag, the first one found counts. If there is none, the reference
// stays empty and Activate refuses.
void TeleportAbility::Init() {
    Ability::Init();
    if (teleportVCam) teleportVCam->SetEnabled(false);
    const auto places = Scenes::FindTagged("TeleportDestination");
    if (places.empty()) return CustomDebug::EditorLogError("[TeleportAbility] There is no TeleportDestination");
    teleportDestinationObject = places.front();
}

bool TeleportAbility::Activate() {
    CustomDebug::EditorLog("[TeleportAbility] Activate()");
    // Returns before any state has changed, so a refused activation needs no undoing.
    if (!teleportDestinationObject) return false;
    const GameManager& game = Game();
    const Vector3 destination = teleportDestinationObject->transform->Position();
    isActive = true;
    game.Player->PlayerTeleport->Teleport(destination, sanityChange, AbilityData);
    if (glm::distance(destination, game.Player->Position()) > achievementDistance) {
        game.AchievementManager->SetAchievementState(MurkwellAchievementId::ABILITY_MANIFEST, true);
    }
    // Start and end follow each other directly, so no second press is needed to finish.
    Ability::Activate();
    Deactivate();
    return true;
}

// The destination isn't listed, since Init finds it by its tag.
void TeleportAbility::Describe(TypeBuilder<TeleportAbility>& type) {
    type.Base<Ability>();
    type.Fields<&TeleportAbility::teleportVCam, &TeleportAbility::sanityChange,
                &TeleportAbility::achievementDistance>();
}

} // namespace murkwell
