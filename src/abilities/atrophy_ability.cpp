/*
 * Finds the closest fishing spot with fish in stock and hands it to the harvester in atrophy mode.
 * Activate does the search and the start in one go, but the harvest outlives it: the looping sound
 * and the two effects run on until OnHarvestModeToggled hears that harvesting has changed. Drain
 * subscribes to that event, and the handler unsubscribes itself when harvest mode ends.
 */
#include "abilities/atrophy_ability.h"

#include <glm/geometric.hpp>

#include "abilities/ability_data.h"
#include "boat/player.h"
#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/camera_target_group.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "fishing/harvest_poi.h"
#include "fishing/harvester.h"
#include "places/particle_ends.h"
#include "platform/achievement_id.h"
#include "platform/achievement_manager.h"
#include "sound/vibration_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr std::size_t mostHits = 100;
const Quaternion noRotation{1, 0, 0, 0};

// Crab pots are left out, and the stock must hold at least one whole fish: 0.8 is not enough. The
// stock is tested for null before it is asked anything.
bool CanBeDrained(const HarvestPOI& spot) {
    const auto& stock = spot.harvestPOIData;
    return !spot.IsCrabPotPOI() && stock && stock->GetHarvestableItemSubType() == ItemSubtype::FISH &&
           stock->GetActiveFirstHarvestableItem() && stock->GetStockCount(false) >= 1;
}

// Accepts null. An effect without a SafeParticleDestroyer is left alone.
void Retire(const Ref<SceneObject>& effect) {
    const auto ending = effect ? effect->Get<SafeParticleDestroyer>() : nullptr;
    if (ending) ending->Destroy();
}

} // namespace

bool AtrophyAbility::Activate() {
    CustomDebug::EditorLog("[AtrophyAbility] Activate()");
    const auto spot = FindNearestSpot();
    if (spot) {
        isActive = true;
        Drain(spot);
    } else {
        Screens().ShowNotification(NotificationType::ERROR, "notification.atrophy-failed");
    }
    // The base class runs its start and end even if no spot was found; only the result tells the
    // caller which it was.
    Ability::Activate();
    Deactivate();
    return bool(spot);
}

Ref<HarvestPOI> AtrophyAbility::FindNearestSpot() {
    Physics::OverlapSphere(Position(), radius, hitLayerMask, atrophyHits);
    if (atrophyHits.empty()) CustomDebug::EditorLog("[AtrophyAbility] Activate() no hits.");
    // Cut before the distances are compared, so the search covers at most 100 colliders.
    if (atrophyHits.size() > mostHits) atrophyHits.resize(mostHits);
    Ref<HarvestPOI> nearest;
    float least = 0;
    for (const auto& hit : atrophyHits) {
        // The collider may sit on a child of the spot. A spot with several colliders turns up
        // several times, which is harmless, as an equal distance does not replace the nearest.
        const auto spot = hit->object->GetInParents<HarvestPOI>();
        if (!spot || !CanBeDrained(*spot)) continue;
        const float distance = glm::distance(spot->Position(), Position());
        // The test of nearest lets the first spot in whatever its distance, since least starts at
        // 0. Spots at 12, 9 and 9 metres give the second one.
        if (nearest && distance >= least) continue;
        nearest = spot;
        least = distance;
    }
    return nearest;
}

void AtrophyAbility::Drain(const Ref<HarvestPOI>& spot) {
    const GameManager& game = Game();
    vCamTargetGroup->Clear();
    vCamTargetGroup->Add(game.Player->transform);
    vCamTargetGroup->Add(spot->transform);
    // Must precede the new effects, or those of an earlier use would be overwritten and nobody
    // could end them.
    RetireEffects();
    playerVfx = Instantiate(playerVfxTemplate, Position(), noRotation);
    spotVfx = Instantiate(spotVfxTemplate, spot->Position(), noRotation);

    Harvester& harvester = *game.Player->Harvester;
    // The spot and the mode are set before the harvester is enabled, so it starts with both in
    // place.
    harvester.CurrentHarvestPOI = spot;
    harvester.IsAtrophyMode = true;
    harvester.SetEnabled(true);
    // Added after SetEnabled, because the handler retires the effects on either value: a toggle
    // raised inside that call would end the ones just made.
    Events().OnHarvestModeToggled.Add(this, &AtrophyAbility::OnHarvestModeToggled);

    game.Player->Sanity->ChangeSanity(sanityLossOnActivate);
    ToggleLoopAudio(true);
    Shake(AbilityData->primaryVibration);
    if (glm::distance(spot->Position(), Position()) >= achievementDistance) {
        game.AchievementManager->SetAchievementState(MurkwellAchievementId::ABILITY_ATROPHY, true);
    }
}

void AtrophyAbility::ToggleLoopAudio(bool isOn) {
    // Stops a fade out that is still running, whose Stop would otherwise silence a loop that has
    // just been started again.
    loopFade.Kill();
    if (isOn) loopAudioSource->Play();
    loopFade = TweenValue(*loopAudioSource, &AudioSource::volume, isOn ? loopAudioMaxVolume : 0, loopAudioFadeDuration);
    // The source stops only once it has faded to 0, so the loop is not cut off.
    if (!isOn) loopFade.OnCompleted(loopAudioSource.Get(), &AudioSource::Stop);
}

void AtrophyAbility::OnHarvestModeToggled(bool showing) {
    if (!showing) {
        Events().OnHarvestModeToggled.Remove(this, &AtrophyAbility::OnHarvestModeToggled);
        ToggleLoopAudio(false);
    }
    // Runs for both values, while the sound and the subscription end only when harvest mode does.
    RetireEffects();
}

void AtrophyAbility::RetireEffects() {
    // The field is emptied as its effect is retired, so calling this again does nothing.
    Retire(std::exchange(playerVfx, nullptr));
    Retire(std::exchange(spotVfx, nullptr));
}

void AtrophyAbility::Describe(TypeBuilder<AtrophyAbility>& type) {
    type.Base<Ability>();
    type.Fields<&AtrophyAbility::vCamTargetGroup, &AtrophyAbility::radius, &AtrophyAbility::achievementDistance,
                &AtrophyAbility::hitLayerMask, &AtrophyAbility::playerVfxTemplate, &AtrophyAbility::spotVfxTemplate,
                &AtrophyAbility::sanityLossOnActivate, &AtrophyAbility::loopAudioSource,
                &AtrophyAbility::loopAudioMaxVolume, &AtrophyAbility::loopAudioFadeDuration>();
}

} // namespace murkwell
