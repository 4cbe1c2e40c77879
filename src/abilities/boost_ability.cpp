/*
 * Speeds up the boat while the boost is on and pays for it with heat. Each frame runs either
 * Heat(), which raises or lowers rawBurnAmount and derives CurrentBurnProp from it, or, after
 * Overheat(), CoolDown() until the wait is over. CurrentBurnProp in turn drives the smoke, the
 * crackle and the achievement. Deactivate() takes back speed and sanity at once, while the heat
 * sinks over the frames that follow.
 */
#include "abilities/boost_ability.h"

#include <algorithm>

#include "abilities/ability_data.h"
#include "boat/boat_model_proxy.h"
#include "boat/player.h"
#include "boat/player_controller.h"
#include "boat/player_stats.h"
#include "core/custom_debug.h"
#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "dangers/player_sanity.h"
#include "engine/audio/audio_source.h"
#include "engine/cameras/impulse.h"
#include "engine/math/approach.h"
#include "engine/math/random.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "hold/grid_manager.h"
#include "platform/achievement_id.h"
#include "platform/achievement_manager.h"
#include "sound/audio_player.h"
#include "sound/vibration_manager.h"

namespace murkwell {
namespace {

constexpr float silence = 0.01f;

void ShakeUpwards(const Ref<ImpulseSource>& impulse) {
    if (impulse) impulse->FireWith(up);
}

} // namespace

void BoostAbility::OnCreated() {
    const auto& achievements = Game().AchievementManager;
    // False without an achievement manager, which EvaluateAchievement() later uses unchecked.
    shouldEvaluateAchievement =
        achievements && !achievements->GetAchievementState(MurkwellAchievementId::ABILITY_HASTE);
    Ability::OnCreated();
}

void BoostAbility::OnEnabled() { Listen(Events().OnBoatModelChanged, &BoostAbility::UpdateChimneyEmission); }

void BoostAbility::Init() {
    Ability::Init();
    // The listener from OnEnabled() covers later changes of the model; the one already there is
    // fetched here.
    UpdateChimneyEmission();
}

void BoostAbility::UpdateChimneyEmission() {
    if (const auto& model = Game().Player->BoatModelProxy) chimneySmoke = model->ChimneySmoke;
}

bool BoostAbility::Activate() {
    CustomDebug::EditorLog("[BoostAbility] Activate()");
    isActive = true;
    abilityHoldTime = 0;
    playerSanityRef->AbilitySanityValue = sanityValue;
    // Read once per boost: a gadget fitted while it runs counts from the next one.
    heatSinkModifier = Game().PlayerStats->GetGadgetModifierForType(GadgetEffect::HEAT_SINK).ToFloat();
    mainSFX->Play();
    crackleSFX->Play();
    Ability::Activate();
    if (useHasteVFX) ShakeUpwards(kickoffImpulse);
    return true;
}

void BoostAbility::Deactivate() {
    playerControllerRef->AbilitySpeedModifier = 1;
    playerSanityRef->AbilitySanityValue = 0;
    // The crackle plays on; FadeCrackle() lets it die away with the heat.
    mainSFX->Stop();
    Ability::Deactivate();
}

void BoostAbility::OnFrame() {
    // Heat() writes to the smoke unchecked. Until a boat model has provided one, heat and cooldown
    // stand still as well.
    if (!chimneySmoke) return;
    abilityHoldTime += Time::delta;
    isOnCooldown ? CoolDown() : Heat();
    if (shouldEvaluateAchievement) EvaluateAchievement();
    FadeCrackle();
}

// CurrentBurnProp keeps its last value, 1 or more, through the whole cooldown, since only Heat()
// writes it. It drops in the first frame after the wait.
void BoostAbility::CoolDown() {
    cooldownRemaining -= Time::delta;
    if (cooldownRemaining > 0) return;
    isOnCooldown = false;
    rawBurnAmount = 0;
}

void BoostAbility::Heat() {
    if (isActive) {
        // Both curves cover the first second: 0.4 seconds reads them at 0.4, 5 seconds still at 1.
        const float held = std::min(abilityHoldTime, 1.0f);
        if (!Game().VibrationManager->IsPlayingVibration()) {
            Shake(AbilityData->primaryVibration, false);
        }
        // With a gain of 10, curve and magnitude at 1 and a heat sink of 2, the heat grows by 5 a
        // second and reaches a cap of 50 after 10 seconds. The lower bound of 0.01 keeps a
        // modifier of 0 from dividing by zero.
        rawBurnAmount += Time::delta * Config().hasteHeatGain * burnAmount.Evaluate(held) * boostMagnitude /
                         std::max(heatSinkModifier, 0.01f);
        playerControllerRef->AbilitySpeedModifier = boostAmount.Evaluate(held) * boostMagnitude;
    } else {
        rawBurnAmount = std::max(rawBurnAmount - Time::delta * Config().hasteHeatLoss, 0.0f);
    }
    const float cap = Config().hasteHeatCap;
    // With a cap of 0 or less the heat reads 0 and the engine can't overheat.
    CurrentBurnProp = cap > 0 ? rawBurnAmount / cap : 0;
    // Squared, so that the smoke thickens late: half the heat gives a quarter of the emission.
    const float smoke = isActive ? std::min(CurrentBurnProp * CurrentBurnProp, 1.0f) : 0;
    chimneySmoke->emissionRate = smoke * chimneySmokeEmissionMax;
    if (CurrentBurnProp >= 1) Overheat();
}

void BoostAbility::Overheat() {
    if (useHasteVFX) ShakeUpwards(explodeImpulse);
    OnBurnExceeded.Raise();
    isOnCooldown = true;
    cooldownRemaining = Config().hasteHeatCooldown;
    if (!explosionClips.empty()) {
        Game().AudioPlayer->PlaySFX(Random::Pick(explosionClips), AudioLayer::SFX_PLAYER, 1, 1);
    }
    Shake(AbilityData->secondaryVibration);
    Grids().AddDamageToInventory(ItemType::EQUIPMENT, ItemSubtype::ENGINE);
}

void BoostAbility::EvaluateAchievement() {
    // The heat has to be held without a break; one frame below the threshold starts the count
    // again.
    if (CurrentBurnProp < achievementBurnThreshold) {
        currentAchievementBurnDuration = 0;
        return;
    }
    currentAchievementBurnDuration += Time::delta;
    if (currentAchievementBurnDuration < achievementBurnDuration) return;
    Game().AchievementManager->SetAchievementState(MurkwellAchievementId::ABILITY_HASTE, true);
    shouldEvaluateAchievement = false;
}

void BoostAbility::FadeCrackle() {
    if (CurrentBurnProp <= 0 && smoothedCrackleVolume <= silence) return;
    smoothedCrackleVolume =
        Approach(smoothedCrackleVolume, crackleSFXCurve.Evaluate(CurrentBurnProp), Time::delta * volumeBlendSpeed);
    // During a boost the source must go on playing even when almost silent, since only Activate()
    // starts it.
    if (!isActive && smoothedCrackleVolume <= silence) {
        smoothedCrackleVolume = 0;
        crackleSFX->Stop();
    }
    crackleSFX->volume = smoothedCrackleVolume;
}

void BoostAbility::Describe(TypeBuilder<BoostAbility>& type) {
    type.Base<Ability>();
    type.Fields<&BoostAbility::playerSanityRef, &BoostAbility::playerControllerRef, &BoostAbility::sanityValue,
                &BoostAbility::boostMagnitude, &BoostAbility::boostAmount, &BoostAbility::burnAmount,
                &BoostAbility::explosionClips, &BoostAbility::crackleSFX, &BoostAbility::mainSFX,
                &BoostAbility::crackleSFXCurve, &BoostAbility::volumeBlendSpeed, &BoostAbility::chimneySmokeEmissionMax,
                &BoostAbility::achievementBurnThreshold, &BoostAbility::achievementBurnDuration,
                &BoostAbility::kickoffImpulse, &BoostAbility::explodeImpulse>();
    type.Property<&BoostAbility::CurrentBurnProp>("CurrentBurnProp");
}

} // namespace murkwell
