/*
 * Colours the sea for the shaders in each frame. OnFrame() takes the strongest modifier at the
 * player's position, mixes its water with the defaults by its strength there, and writes the
 * result to the global shader values; with no modifier or no player the defaults go out unmixed.
 * The modifiers are collected on the first frame, so one created later counts only after
 * FindWaterPropertyModifiers() runs again.
 */
#include "sea/water_controller.h"

#include "boat/player.h"
#include "core/game_manager.h"
#include "engine/math/colours.h"
#include "engine/objects/scene.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/material.h"

namespace murkwell {
namespace {

void Show(const WaterProperty& water) {
    ShaderValues& shaders = GlobalShaderValues();
    shaders.SetFloat("_Depth", water.waterDepth);
    shaders.SetColour("_FoamColor", water.foamColor);
    shaders.SetColour("_ShallowColor", water.shallowColor);
    shaders.SetColour("_DeepColor", water.deepColor);
}

WaterProperty Mix(const WaterProperty& from, const WaterProperty& to, float share) {
    // The values stand in the order of WaterProperty's fields, so the two must change together.
    // Depths of 10 and 2 with a share of 0.25 give 8.
    return {std::lerp(from.waterDepth, to.waterDepth, share), Blend(from.foamColor, to.foamColor, share),
            Blend(from.shallowColor, to.shallowColor, share), Blend(from.deepColor, to.deepColor, share)};
}

} // namespace

void WaterController::FindWaterPropertyModifiers() {
    allWaterPropertyModifiers = Scenes::FindAll<WaterPropertyModifier>();
}

void WaterController::OnFrame() {
    const auto modifier = UpdateStrongestModifier();
    if (!modifier) return Show(defaultWaterProperties);
    // A modifier is found only when there is a player, so Player needs no test here.
    const float strength = modifier->GetProportionStrengthForPoint(Game().Player->Position());
    Show(Mix(defaultWaterProperties, modifier->waterProperty, strength));
}

// The shader values are global and would outlive this component with the last place's colours.
void WaterController::OnDisabled() { Show(defaultWaterProperties); }

Ref<WaterPropertyModifier> WaterController::UpdateStrongestModifier() const {
    const auto& game = GameManager::Instance;
    if (!game || !game->Player) return {};
    return StrongestModifierAt(game->Player->Position(), allWaterPropertyModifiers);
}

void WaterProperty::Describe(TypeBuilder<WaterProperty>& type) {
    type.Fields<&WaterProperty::waterDepth, &WaterProperty::foamColor, &WaterProperty::shallowColor,
                &WaterProperty::deepColor>();
}
void WaterPropertyModifier::Describe(TypeBuilder<WaterPropertyModifier>& type) {
    type.Base<PropertyModifier>();
    type.Fields<&WaterPropertyModifier::waterProperty>();
}
void WaterController::Describe(TypeBuilder<WaterController>& type) {
    type.Base<Component>();
    type.Fields<&WaterController::defaultWaterProperties>();
}

} // namespace murkwell
