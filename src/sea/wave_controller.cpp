/*
 * Holds the shape of the sea's waves and answers how high, rough and deep the water is at a place.
 * A query samples the mask of the world, lowered by that of the extra region if there is one,
 * turns the opacity into a share of the steepness, and asks WaveDisplacement for the height.
 * SendToShaders() copies the same shape to Environment, so it must follow each change made here,
 * or the drawn sea and the one that carries things part. OnEnabled() has to come before any
 * sampling, as it fetches the world's size.
 */
#include "sea/wave_controller.h"

#include <algorithm>

#include "boat/player.h"
#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/shared_numbers.h"
#include "sea/additional_wave_mask.h"
#include "sea/wave_displacement.h"

namespace murkwell {
namespace {

// Channel by channel, so the region can make the sea shallower or calmer than the world's mask
// says, but not deeper or rougher.
Colour LowerOf(const Colour& a, const Colour& b) {
    return {std::min(a.r, b.r), std::min(a.g, b.g), std::min(a.b, b.b), std::min(a.a, b.a)};
}

// The centre falls on 0.5: with a size of 1000, a place 250 further along x gets 0.75, and one 500
// back gets 0.
Vector2 PlaceIn(float size, const Vector3& position, const Vector3& centre) {
    return {(position.x - centre.x) / size + 0.5f, (position.z - centre.z) / size + 0.5f};
}

} // namespace

void WaveController::OnCreated() { SendToShaders(); }

void WaveController::OnEnabled() {
    if (!GameManager::Instance) return;
    // WaveRider and WeatherController find the waves through this pointer and do without them
    // while it is null.
    Game().WaveController = this;
    cachedWorldSize = Config().worldSize;
    GlobalShaderValues().SetKeyword("_DLC1_WAVEMASK", true);
}

void WaveController::OnFirstFrame() {
    Console::Add(this, {{"wave.steep", &WaveController::SetSteepness, 1, 1, "Sets wave steepness"},
                        {"wave.length", &WaveController::SetWavelength, 1, 1, "Sets wave length"},
                        {"wave.speed", &WaveController::SetSpeed, 1, 1, "Sets wave speed"},
                        {"wave.directions", &WaveController::SetDirections, 4, 4, "Sets wave directions"}});
}

void WaveController::OnDisabled() {
    if (GameManager::Instance) Game().WaveController = nullptr;
}

Colour WaveController::SampleMasks(const Vector3& position) const {
    const Colour world = waveHeightMask->Sample(GetSamplePositionByWorldPosition(position));
    if (!DLC1BiomeWaveMask) return world;
    const AdditionalWaveMask& region = *DLC1BiomeWaveMask;
    return LowerOf(world, region.waveHeightMask->Sample(PlaceIn(region.bounds, position, region.Position())));
}

float WaveController::SampleWaveSteepnessAtPosition(const Vector3& samplePos) const { return SampleMasks(samplePos).a; }
float WaveController::SampleWaterDepthAtPosition(const Vector3& samplePos) const { return SampleMasks(samplePos).g; }

float WaveController::SampleWaveSteepnessAtPlayerPosition() const {
    return SampleWaveSteepnessAtPosition(Game().Player->Position());
}
float WaveController::SampleWaterDepthAtPlayerPosition() const {
    return SampleWaterDepthAtPosition(Game().Player->Position());
}

Vector2 WaveController::GetSamplePositionByWorldPosition(const Vector3& position) const {
    return PlaceIn(cachedWorldSize, position, {0, 0, 0});
}

float WaveController::WaveFactorAt(const Vector3& position) const {
    // An opacity of 1 / wavesByOpacity or more gives the full share, a weaker one a part of it in
    // proportion.
    return std::clamp(wavesByOpacity * SampleWaveSteepnessAtPosition(position), 0.0f, 1.0f);
}

float WaveController::HeightAt(const Vector3& position, float waveFactor) const {
    return WaveDisplacement::GetWaveDisplacement(position, steepness * waveFactor, wavelength, speed, waveDirections).y;
}

void WaveController::SendToShaders() const {
    Environment::waveSteepness = steepness;
    Environment::wavelength = wavelength;
    Environment::waveSpeed = speed;
    const auto& turns = waveDirections;
    Environment::waveDirections = {turns[0], turns[1], turns[2], turns[3]};
}

void WaveController::SetSteepness(const ConsoleArguments& arguments) {
    // Holds until a weather change next writes its own steepness here and to Environment.
    steepness = arguments.front().Float();
    SendToShaders();
}
void WaveController::SetWavelength(const ConsoleArguments& arguments) {
    wavelength = arguments.front().Float();
    SendToShaders();
}
void WaveController::SetSpeed(const ConsoleArguments& arguments) {
    speed = arguments.front().Float();
    SendToShaders();
}
void WaveController::SetDirections(const ConsoleArguments& arguments) {
    std::array<float, 4> directions;
    // The command is registered for exactly four arguments, as many as the array holds; more would
    // be written past its end.
    std::ranges::transform(arguments, directions.begin(), &ConsoleArgument::Float);
    waveDirections = directions;
    SendToShaders();
}

void WaveController::Describe(TypeBuilder<WaveController>& type) {
    type.Base<Component>();
    type.Fields<&WaveController::waveHeightMask, &WaveController::steepness, &WaveController::wavelength,
                &WaveController::speed, &WaveController::waveDirections, &WaveController::DLC1BiomeWaveMask>();
}

void AdditionalWaveMask::OnFirstFrame() {
    // The same centre and size that SampleMasks() works with; they are sent once, so the mask must
    // not move or change size afterwards.
    GlobalShaderValues().SetVector(shaderPositionVariableName, {Position(), 0});
    GlobalShaderValues().SetFloat(shaderBoundsVariableName, bounds);
}

void AdditionalWaveMask::Describe(TypeBuilder<AdditionalWaveMask>& type) {
    type.Base<Component>();
    type.Fields<&AdditionalWaveMask::bounds, &AdditionalWaveMask::waveHeightMask,
                &AdditionalWaveMask::shaderPositionVariableName, &AdditionalWaveMask::shaderBoundsVariableName>();
}

} // namespace murkwell
