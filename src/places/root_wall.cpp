/*
 * Switches a wall of roots between shown and hidden at random intervals. OnFrame counts down a
 * wait, lets TryChangeState decide on a flip, and draws the next wait whether or not there was
 * one. The flag isShowing holds the state, and the animator is told of each change.
 */
#include "places/root_wall.h"

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/animation/animator.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "sound/audio_player.h"

namespace murkwell {

// Passes the flag on at each enabling, since otherwise only a flip in TryChangeState does so.
void TSRootWall::OnEnabled() { animator->SetBool("isShowing", isShowing); }

void TSRootWall::OnFrame() {
    timeUntilNextStateCheck -= Time::delta;
    if (timeUntilNextStateCheck > 0) return;
    TryChangeState();
    DrawNextCheck();
}

void TSRootWall::DrawNextCheck() {
    timeUntilNextStateCheck = Random::Range(minTimeBetweenChecks, maxTimeBetweenChecks);
}

void TSRootWall::TryChangeState() {
    if (!Game().Player) return;
    const float distance = DistanceToBoat(*this);
    // Sinking only needs the boat within maxPlayerDistance, while rising must also pass CanRise.
    // With distances of 10 and 40, a boat at 5 metres lets shown roots sink but no hidden ones
    // rise.
    if (distance > maxPlayerDistance || (!isShowing && !CanRise(distance))) return;
    isShowing = !isShowing;
    animator->SetBool("isShowing", isShowing);
    if (const auto& sounds = Game().AudioPlayer) {
        sounds->PlaySFX(isShowing ? emergeClip : submergeClip, Position(), 1, audioMixerGroup,
                        {AudioRolloff::LINEAR, sfxCloseDistance, sfxFarDistance}, false);
    }
}

bool TSRootWall::CanRise(float distance) const {
    // Relies on TryChangeState having checked that there is a player.
    const float sanity = Game().Player->Sanity->CurrentSanity();
    return sanity <= playerSanityThreshold && distance >= minPlayerDistance;
}

void TSRootWall::Describe(TypeBuilder<TSRootWall>& type) {
    type.Base<Component>();
    type.Fields<&TSRootWall::emergeClip, &TSRootWall::submergeClip, &TSRootWall::animator, &TSRootWall::audioMixerGroup,
                &TSRootWall::minTimeBetweenChecks, &TSRootWall::maxTimeBetweenChecks, &TSRootWall::minPlayerDistance,
                &TSRootWall::maxPlayerDistance, &TSRootWall::playerSanityThreshold, &TSRootWall::sfxCloseDistance,
                &TSRootWall::sfxFarDistance>();
    type.Property<&TSRootWall::isShowing>("isShowing");
}

} // namespace murkwell
