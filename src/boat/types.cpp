/*
 * Registers the boat's component and data types with the engine's type registry in a single call.
 * Classes such as PlayerStats and ZoneCollider bring a static Describe that names their base and
 * their fields. A new concrete type of this folder needs its header above and a line in
 * AddBoatTypes.
 */
#include "boat/types.h"

#include "boat/boat_loss.h"
#include "boat/boat_model_proxy.h"
#include "boat/boat_sub_model_toggler.h"
#include "boat/bow_spray.h"
#include "boat/camera_helpers.h"
#include "boat/clamp_angle.h"
#include "boat/engine_smoke.h"
#include "boat/free_look_input_provider.h"
#include "boat/light_flicker_effect.h"
#include "boat/net.h"
#include "boat/player.h"
#include "boat/player_camera.h"
#include "boat/player_collider.h"
#include "boat/player_color_customizer.h"
#include "boat/player_controller.h"
#include "boat/player_detection_collider.h"
#include "boat/player_detector.h"
#include "boat/player_freeze_position_hack.h"
#include "boat/player_light.h"
#include "boat/player_stats.h"
#include "boat/player_teleport.h"
#include "boat/player_zone_detector.h"
#include "boat/steering_animator.h"
#include "boat/zone_collider.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AddBoatTypes() {
    Types::Add<AnimationImpulseListener>();
    Types::Add<BoatLoss>();
    Types::Add<BoatModelProxy>();
    Types::Add<BoatSubModelConfig>();
    Types::Add<BoatSubModelToggler>();
    Types::Add<BowSpray>();
    Types::Add<EngineSmoke>();
    Types::Add<CameraSetFollowPlayer>();
    Types::Add<ClampAngle>();
    // The two concrete lights are added, but their shared base PlayerLight is not; it appears only
    // as the base in their descriptions.
    Types::Add<FixedPlayerLight>();
    Types::Add<FreeLookInputProvider>();
    Types::Add<LightFlickerEffect>();
    Types::Add<Net>();
    Types::Add<Player>();
    Types::Add<PlayerCamera>();
    Types::Add<PlayerCollider>();
    Types::Add<PlayerColorCustomizer>();
    Types::Add<PlayerController>();
    Types::Add<PlayerCustomizationData>();
    Types::Add<PlayerDetectionCollider>();
    Types::Add<PlayerDetector>();
    Types::Add<PlayerFreezePositionHack>();
    Types::Add<PlayerStats>();
    Types::Add<PlayerTeleport>();
    // Its template base ZoneDetector is abstract and has no entry; the description names Component
    // as the base directly.
    Types::Add<PlayerZoneDetector>();
    Types::Add<SteeringAnimator>();
    Types::Add<VCamLookAtPlayer>();
    Types::Add<VariablePlayerLight>();
    // Zone itself is not added either, only this subclass.
    Types::Add<ZoneCollider>();
}

} // namespace murkwell
