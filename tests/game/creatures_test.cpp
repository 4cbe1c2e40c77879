/*
 * Checks that animation data agrees with what the game needs from it. One test collects the method
 * names that the clips under a creature call and looks among them for the names that creature
 * waits for. Another asks animators in templates and timeline players in scenes for their
 * problems. The last compares the objects that each state switches with those that the first state
 * of the same controller switches. The tests read prototypes and scene content directly, and each
 * makes its Drive before it asks Assets for anything.
 */
#include "engine/animation/animator.h"
#include "engine/animation/timeline_player.h"
#include "engine/assets/object_template.h"
#include "engine/assets/scene_content.h"
#include "places/culling_brain.h"
#include "support/drive.h"

using namespace engine;

namespace {

// What the clips of all animators of an object call.
void AddNotices(const SceneObject& object, std::vector<std::string>& notices) {
    // Takes the animators of this object first and those of its children by recursion, so depth
    // does not matter. A name may be added several times, which does no harm, since the caller
    // only asks whether it is contained.
    for (const auto& component : object.Components()) {
        const auto* animator = dynamic_cast<const Animator*>(component.get());
        // The cast gives null for components of other kinds, and an animator without a controller
        // has no methods to list. Both must be passed over before the controller is used.
        if (!animator || !animator->Controller()) continue;
        for (const std::string& method : animator->Controller()->Methods()) notices.push_back(method);
    }
    for (const auto& child : object.Children()) AddNotices(*child, notices);
}

// The objects that a state shows or hides.
std::vector<std::string> SwitchedIn(const AnimatorState& state) {
    std::vector<std::string> objects;
    for (const ValueTrack& track : state.values) {
        // Tracks for other values are ignored. An object with two such tracks is listed twice.
        if (track.value == "active") objects.push_back(track.object);
    }
    return objects;
}

} // namespace

// Whoever waits for a notice that none of its clips raises never hits, never leaves and blocks those after it.
TEST(Creatures, ClipsTellWhatTheirCreaturesWaitFor) {
    // Shared by three rows below. The single tentacle among the events has a row of its own,
    // without the three sounds.
    const std::vector<std::string> tentacle = {"StartTrackingPlayer", "StopTrackingPlayer", "PlaySplashEffect",
                                               "TurnOffColliders",    "PlayEmergeSFX",      "PlayAttackSFX",
                                               "PlaySubmergeSFX",     "AttackFinished"};
    // Names are compared letter by letter: PlayEmergeSFX and PlaySFXEmerge are two different
    // notices, and each row must use the spelling of its own creature.
    const std::pair<const char*, std::vector<std::string>> creatures[] = {
        {"monsters/wanderer", {"AnimationComplete"}},
        {"monsters/pump/tumor", {"AnimationComplete", "FireSignal"}},
        {"monsters/pump/eye", {"AnimationComplete", "FireSignal"}},
        {"monsters/pump/tentacle", tentacle},
        {"monsters/pump/hunter", {"AnimationComplete", "FireSignal"}},
        {"monsters/sound/mouth", {"PlayPreAttackSFX", "PlayAttackSFX", "OnAttackComplete"}},
        {"monsters/open_sea/wreck",
         {"AnimationComplete", "PlaySFXEmerge", "PlaySFXSlamAttack", "PlaySFXSwipeAttack", "PlaySFXRetreat"}},
        {"monsters/sound/jellyfish", {"FireSignal"}},
        {"monsters/ice/hunter",
         {"OnHuntComplete", "OnJumpComplete", "OnFeedShouldRemoveFish", "OnFeedingComplete", "OnDespawnComplete",
          "OnSpawnCall", "OnSniff"}},
        {"world/ice/narwhal", {"NarwhalIceWallBreakStart", "AnimationComplete"}},
        {"monsters/cliffs/kettle_eel", {"AnimationComplete"}},
        {"monsters/smithies/smith", {"LungeStart", "AttackComplete"}},
        {"monsters/smithies/cinder", {"EnableParticleEmission", "OnDespawnComplete"}},
        {"monsters/knotwood/rooteye", {"OnPeekComplete", "OnEmergeComplete", "PlayEmergeSFX", "PlaySubmergeSFX"}},
        {"world/knotwood/mortar",
         {"MortarFire", "MortarHit", "StartTrap", "ResetTrap", "SetDestroyed", "StartMonsterAnimations", "StartBaitEat",
          "PlayEmergeSFX", "PlayEmergeCallSFX", "PlayTrappedSFX", "PlayEatingSFX", "PlayTriggerSFX", "PlayExplodeSFX",
          "PlayFireSFX", "OnAnimationComplete"}},
        {"world/knotwood/puffballs", {"OnExplode", "OnReset"}},
        {"events/objects/crocodile", {"AnimationComplete"}},
        {"events/objects/dolphin", {"FireSignal"}},
        {"events/objects/fog_ghost", {"AnimationComplete"}},
        {"events/objects/ghost_boat", {"AnimationComplete"}},
        {"events/objects/leviathan", {"DisableMovement", "DisableBoatModel", "KillPlayer", "RequestEventFinish"}},
        {"events/objects/leviathan_circle", {"AnimationComplete"}},
        {"events/objects/ray", {"AnimationComplete"}},
        {"events/objects/tentacle",
         {"StartTrackingPlayer", "StopTrackingPlayer", "PlaySplashEffect", "TurnOffColliders", "AttackFinished"}},
        {"events/objects/vine", {"AttackFinished"}},
        {"events/objects/ravens", {"OnRavenAttackBegin", "OnRavenAttackComplete"}},
        {"events/objects/tentacles", tentacle},
        {"events/objects/vines", tentacle},
    };
    Drive game;
    for (const auto& [address, awaited] : creatures) {
        const auto creature = Assets::Get<ObjectTemplate>(address);
        // Stops the whole test, because the next lines use the template. A missing notice further
        // down only marks a failure, and the remaining creatures are still checked.
        ASSERT_TRUE(creature) << address;
        std::vector<std::string> notices;
        AddNotices(creature->Prototype(), notices);
        // Works in one direction: clips may call more than the row lists, but each listed name
        // must come from at least one clip somewhere in the creature.
        for (const std::string& notice : awaited) EXPECT_THAT(notices, testing::Contains(notice)) << address;
    }
}

TEST(Animations, MoveAndCallWhatIsThere) {
    Drive game;
    for (const auto& source : Assets::GetAll<ObjectTemplate>()) {
        for (const auto& animator : source->Prototype().GetAllInChildren<Animator>(true)) {
            if (!animator->Controller()) continue;
            EXPECT_THAT(animator->Problems(), testing::IsEmpty()) << source->address;
        }
    }
    // Many timelines get their objects from the scene.
    for (const auto& scene : Assets::GetAll<SceneContent>()) {
        // Templates are known by address, but a player in a scene is reported by its own name.
        for (const auto& root : scene->objects) {
            for (const auto& player : root->GetAllInChildren<TimelinePlayer>(true))
                EXPECT_THAT(player->Problems(), testing::IsEmpty()) << player->Name();
        }
    }
}

// Far away they forget in which state they were, but not what it had switched on.
TEST(Animations, LeaveNothingSwitchedWhenTheyAreCulledInTheMiddle) {
    Drive game;
    for (const auto& source : Assets::GetAll<ObjectTemplate>()) {
        // Only animators at or below an object with a Cullable matter here; templates without one
        // are passed over.
        for (const auto& cullable : source->Prototype().GetAllInChildren<murkwell::Cullable>(true)) {
            for (const auto& animator : cullable->object->GetAllInChildren<Animator>(true)) {
                if (!animator->Controller()) continue;
                const auto& states = animator->Controller()->states;
                // The first state stands for the one an animator starts again in, so a controller
                // needs at least one state. If it switches A and B, a later state that switches
                // only A passes, while one that switches C fails, as nothing would set C back.
                const auto resets = SwitchedIn(states.front());
                for (const AnimatorState& state : states)
                    EXPECT_THAT(resets, testing::IsSupersetOf(SwitchedIn(state))) << source->address;
            }
        }
    }
}
