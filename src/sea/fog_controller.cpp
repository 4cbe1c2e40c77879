/*
 * Works out the fog for each frame from the time of day and the strongest modifier at the player's
 * place, and writes it to the global Environment. The defaults are read first and then blended
 * towards the local values by the modifier's strength. A separate requester writes the centre and
 * amount of cleared fog to the same Environment.
 */
#include "sea/fog_controller.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/math/colours.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "sea/time_controller.h"

namespace murkwell {

void FogController::OnFirstFrame() {
    // Clears what an earlier scene may have left, as Environment is static and outlives the
    // scene's objects.
    Environment::fogRemoved = 0;
    // Modifiers are gathered once; OnFrame does not search the scene again.
    allFogPropertyModifiers = Scenes::FindAll<FogPropertyModifier>();
}

void FogController::OnFrame() {
    Fog fog = DefaultFog();
    if (const auto modifier = UpdateStrongestModifier()) {
        const float time = timeController->Time();
        const FogProperty& local = modifier->fogProperty;
        // A modifier comes back only if there is a player, so the player needs no check here.
        const float strength = modifier->GetProportionStrengthForPoint(Game().Player->Position());
        // A default density of 0.02 and a local one of 0.06 at strength 0.25 give 0.03.
        fog.density = std::lerp(fog.density, local.fogDensityOverDay.Evaluate(time), strength);
        fog.height = std::lerp(fog.height, local.fogHeight, strength);
        fog.colour = Blend(fog.colour, local.fogColorOverDay.Evaluate(time), strength);
    }
    Show(fog);
}

void FogController::OnDisabled() {
    // Leaves the default fog behind instead of a local blend. DefaultFog reads the time
    // controller, which may already be gone by now.
    if (timeController) Show(DefaultFog());
}

Ref<FogPropertyModifier> FogController::UpdateStrongestModifier() const {
    const auto& game = GameManager::Instance;
    // With no game or no player there is no place to judge, and the empty result leaves the
    // default fog as it is.
    if (!game || !game->Player) return {};
    return StrongestModifierAt(game->Player->Position(), allFogPropertyModifiers);
}

FogController::Fog FogController::DefaultFog() const {
    const float time = timeController->Time();
    return {defaultFogDensityOverDay.Evaluate(time), defaultFogHeight, defaultFogColorOverDay.Evaluate(time)};
}

void FogController::Show(const Fog& fog) {
    Environment::fogDensity = fog.density;
    Environment::fogHeight = fog.height;
    Environment::fogColour = fog.colour;
}

void FogController::ToggleFog() {
    ShaderValues& shaders = GlobalShaderValues();
    // The keyword itself is the state, so nothing in the controller has to be kept in step with
    // it. Density, height and colour go on being written meanwhile.
    shaders.SetKeyword("_FOGOFF", !shaders.HasKeyword("_FOGOFF"));
}

void FogClearRequester::OnLateFrame() {
    // Written anew each late frame, so the cleared place follows this object as it moves.
    Environment::fogCentre = {Position(), 0};
    Environment::fogRemoved = fogClearAmount;
}
// Only the amount is reset; the centre keeps its last value.
void FogClearRequester::OnDisabled() { Environment::fogRemoved = 0; }

void FogProperty::Describe(TypeBuilder<FogProperty>& type) {
    type.Fields<&FogProperty::fogDensityOverDay, &FogProperty::fogHeight, &FogProperty::fogColorOverDay>();
}
void FogPropertyModifier::Describe(TypeBuilder<FogPropertyModifier>& type) {
    type.Base<PropertyModifier>();
    type.Fields<&FogPropertyModifier::fogProperty>();
}
void FogController::Describe(TypeBuilder<FogController>& type) {
    type.Base<Component>();
    type.Fields<&FogController::defaultFogDensityOverDay, &FogController::defaultFogColorOverDay,
                &FogController::defaultFogHeight, &FogController::timeController>();
    type.Method<&FogController::ToggleFog>("ToggleFog");
}
void FogClearRequester::Describe(TypeBuilder<FogClearRequester>& type) {
    type.Base<Component>();
    type.Fields<&FogClearRequester::fogClearAmount>();
}

} // namespace murkwell
