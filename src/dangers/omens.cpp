#include "dangers/omens.h"

#include "boat/boat_place.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "engine/async/timed_calls.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "items/serializable_grid.h"
#include "saves/save_data.h"
#include "sound/audio_player.h"
#include "sound/fade_audio.h"
#include "sound/vibration_manager.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
void DistantSoundWorldEvent::Activate() {
    WorldEvent::Activate();
    const Vector2 direction = Normalized(Random::InDisc());
    const Vector3 boat = BoatTransform().Position();
    transform->SetPosition({boat.x + direction.x * distance, 0, boat.z + direction.y * distance});
    Game().AudioPlayer->PlaySFX(assetReference, Position(), 1, audioMixerGroup,
                                {.rolloff = AudioRolloff::LINEAR, .min = distance, .max = distance * 2}, false);
    Shake(vibrationData);
    RequestEventFinish();
}

void FallingOmen::Activate() {
    transform->SetPosition(BoatTransform().Position());
    spawnTime = Time::now;
}

void FallingOmen::OnFrame() {
    if (!finishRequested && Time::now > spawnTime + particles->duration) RequestEventFinish();
}

void SplashWorldEvent::Activate() {
    FallingOmen::Activate();
    Shake(splashStartVibration);
}

void ParasiteWorldEvent::Activate() {
    FallingOmen::Activate();
    Shake(InfectVibration);
}

void ParasiteWorldEvent::OnFrame() {
    if (!hasParasiteLanded && !finishRequested && Time::now > spawnTime + delayBeforeAddingParasite) {
        hasParasiteLanded = true;
        Grids().InfectRandomItemInInventory();
    }
    FallingOmen::OnFrame();
}

void WhaleSightingWorldEvent::OnCreated() { TimedCalls::Once({this, &WhaleSightingWorldEvent::Dive}, finishDelaySec); }

void WhaleSightingWorldEvent::Activate() {
    CustomDebug::EditorLog("[WhaleSightingWorldEvent] Activate()");
    transform->SetEulerAngles({0, BoatTransform().EulerAngles().y + 180, 0});
}

void WhaleSightingWorldEvent::Dive() {
    if (!finishRequested) EventFinished();
    Destroy(object);
}

void RavenWorldEvent::Activate() {
    CustomDebug::EditorLog("[RavenWorldEvent] Activate()");
    timeOfLastRavenAttack = Time::now;
    object->SetParent(BoatTransform().object);
}

void RavenWorldEvent::OnFrame() {
    if (finishRequested || Time::now <= timeOfLastRavenAttack + ravenAttackDelay) return;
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
    if (game.Player->IsDocked) {
        CustomDebug::EditorLog("[RavenWorldEvent] OnRavenAttackComplete() player is docked, ignoring");
        return;
    }
    SerializableGrid& hold = Hold();
    for (const auto& fish : hold.GetAllItemsOfType<FishItemInstance>(ItemType::GENERAL, ItemSubtype::FISH)) {
        const auto data = fish->GetItemData<SpatialItemData>();
        if (fish->IsAberrant() || data->GetSize() > stealableFishSizeThreshold) continue;
        hold.RemoveObjectFromGridData(fish, true);
        game.UI->ShowNotificationWithItemName(NotificationType::ITEM_REMOVED, "notification.raven-event-fish-lost",
                                              data->itemNameKey,
                                              game.LanguageManager->GetColor(MurkwellColorTypeEnum::NEUTRAL));
        return Shake(stealFishVibration);
    }
    RequestEventFinish();
}

void RavenWorldEvent::Leave() {
    swirlingRavenParticleSystem->Stop();
    FadeOut(*audioSource, finishDelaySec);
    TimedCalls::Once({this, &RavenWorldEvent::Vanish}, finishDelaySec);
}

void DistantSoundWorldEvent::Describe(TypeBuilder<DistantSoundWorldEvent>& type) {
    type.Base<WorldEvent>();
    type.Fields<&DistantSoundWorldEvent::assetReference, &DistantSoundWorldEvent::distance,
                &DistantSoundWorldEvent::audioMixerGroup, &DistantSoundWorldEvent::vibrationData>();
}
void FallingOmen::Describe(TypeBuilder<FallingOmen>& type) {
    type.Base<WorldEvent>();
    type.Fields<&FallingOmen::particles, &FallingOmen::spawnRadius>();
}
void SplashWorldEvent::Describe(TypeBuilder<SplashWorldEvent>& type) {
    type.Base<FallingOmen>();
    type.Fields<&SplashWorldEvent::splashStartVibration>();
}
void ParasiteWorldEvent::Describe(TypeBuilder<ParasiteWorldEvent>& type) {
    type.Base<FallingOmen>();
    type.Fields<&ParasiteWorldEvent::delayBeforeAddingParasite, &ParasiteWorldEvent::InfectVibration>();
}
void WhaleSightingWorldEvent::Describe(TypeBuilder<WhaleSightingWorldEvent>& type) {
    type.Base<WorldEvent>();
    type.Fields<&WhaleSightingWorldEvent::finishDelaySec>();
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
