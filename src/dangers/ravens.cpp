/*
 * Sends ravens at the boat on a timer and takes a fish at the end of a swoop. The frame step only
 * starts the animation; the sound and the theft sit in two methods registered by name, for the
 * animation to call at the right moments. The event asks to finish after its number of swoops, or
 * sooner when a swoop finds nothing to steal. Leaving stops the particles, fades the sound and
 * removes the event after a delay.
 */
#include "dangers/ravens.h"

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/animation/animator.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio_source.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "items/serializable_grid.h"
#include "sound/audio_player.h"
#include "sound/fade_audio.h"
#include "sound/vibration_data.h"
#include "sound/vibration_manager.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

void RavenWorldEvent::Activate() {
    CustomDebug::EditorLog("[RavenWorldEvent] Activate()");
    // Counting from now gives the player one full delay before the first swoop.
    timeOfLastRavenAttack = Time::now;
    object->SetParent(BoatTransform().object);
}

void RavenWorldEvent::OnFrame() {
    if (finishRequested || Time::now <= timeOfLastRavenAttack + ravenAttackDelay) return;
    // A swoop counts when it starts, so the finish is requested before the last one has reached
    // its theft. With a delay of 4 and 3 attacks, swoops start shortly after 4, 8 and 12 seconds,
    // and the request comes with the third.
    ++numAttacksMade;
    timeOfLastRavenAttack = Time::now;
    ravenAnimator->SetTrigger("attack");
    if (numAttacksMade >= numAttacksToMake) RequestEventFinish();
}

void RavenWorldEvent::OnRavenAttackBegin() {
    if (!attackSFX.empty()) Game().AudioPlayer->PlaySFX(Random::Pick(attackSFX), AudioLayer::SFX_WORLD);
}

void RavenWorldEvent::OnRavenAttackComplete() {
    CustomDebug::EditorLog("[RavenWorldEvent] OnRavenAttackComplete()");
    const GameManager& game = Game();
    // At a dock the swoop takes nothing, and it does not end the event either: the timer goes on.
    if (game.Player->IsDocked) {
        CustomDebug::EditorLog("[RavenWorldEvent] OnRavenAttackComplete() player is docked, ignoring");
        return;
    }
    SerializableGrid& hold = Hold();
    for (const auto& fish : hold.GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH)) {
        const auto data = fish->GetItemData<SpatialItemData>();
        // Aberrant fish are left alone whatever their size. A fish of exactly the threshold size
        // can still be taken.
        if (fish->IsAberrant() || data->GetSize() > stealableFishSizeThreshold) continue;
        hold.RemoveObjectFromGridData(fish, true);
        game.UI->ShowNotificationWithItemName(NotificationType::ITEM_REMOVED, "notification.raven-event-fish-lost",
                                              data->itemNameKey, ColourOf(MurkwellColorTypeEnum::NEUTRAL));
        // One swoop takes one fish, and returning here also stops the loop once the hold has
        // changed.
        return Shake(stealFishVibration);
    }
    RequestEventFinish();
}

void RavenWorldEvent::Leave() {
    swirlingRavenParticleSystem->Stop();
    // The fade lasts as long as the wait for Vanish, so the sound is not cut off.
    FadeOut(*audioSource, finishDelaySec);
    TimedCalls::Once({this, &RavenWorldEvent::Vanish}, finishDelaySec);
}

void RavenWorldEvent::Describe(TypeBuilder<RavenWorldEvent>& type) {
    type.Base<WorldEvent>();
    type.Fields<&RavenWorldEvent::swirlingRavenParticleSystem, &RavenWorldEvent::finishDelaySec,
                &RavenWorldEvent::ravenAnimator, &RavenWorldEvent::audioSource, &RavenWorldEvent::ravenAttackDelay,
                &RavenWorldEvent::numAttacksToMake, &RavenWorldEvent::attackSFX,
                &RavenWorldEvent::stealableFishSizeThreshold, &RavenWorldEvent::stealFishVibration>();
    type.Method<&RavenWorldEvent::OnRavenAttackBegin>("OnRavenAttackBegin");
    type.Method<&RavenWorldEvent::OnRavenAttackComplete>("OnRavenAttackComplete");
}

} // namespace murkwell
