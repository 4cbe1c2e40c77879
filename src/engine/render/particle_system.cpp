/*
 * Moves particles on the processor and turns them into quads, streaks, puffs of smoke or patches
 * of foam. Each frame, RunFrame advances the enabled systems: living particles move, those at
 * their end are removed and may start particles of other systems, and new ones are emitted last.
 * Shape then builds a mesh for one view from the same list; foam has none and is gathered by
 * AddFoam instead. With isInWorld, particles are kept in world space, and otherwise in the
 * object's space, so that whatever needs world places must convert them first.
 */
#include "engine/render/particle_system.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>
#include <utility>

#include "engine/math/approach.h"
#include "engine/math/noise.h"
#include "engine/objects/enabled_list.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/physics/physics.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/billboards.h"
#include "engine/render/environment.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

constexpr float deepestFoam = -2; // what dives takes its wake along

// OnEnabled and OnDisabled keep this list; RunFrame and AddFoam reach the systems through it.
EnabledList<ParticleSystem> systems;

// Made at the first call and shared from then on.
const Texture& SoftDisc() {
    static const Texture disc = [] {
        constexpr int size = 64;
        Texture made;
        made.SetSize(size, size);
        for (int y = 0; y < size; ++y) {
            for (int x = 0; x < size; ++x) {
                // From 0 in the middle to 1 at the edge; the 0.5 measures from the middle of each
                // texel.
                const float away = glm::length(Vector2(x, y) + 0.5f - size / 2.0f) / (size / 2.0f);
                const float left = std::max(1 - away, 0.0f);
                // A smooth step without a visible rim: halfway out, left is 0.5 and the opacity
                // 0.25 * 2 = 0.5. The corners have none.
                made.SetTexel(x, y, {1, 1, 1, left * left * (3 - 2 * left)});
            }
        }
        return made;
    }();
    return disc;
}

// Swirls that stand still in space.
Vector3 Whirl(const Vector3& at) {
    // No part of the push depends on the place along its own axis, so the swirls don't herd
    // particles together. The 17 and 31 keep the three parts from being alike.
    return Vector3(Noise(at.y, at.z), Noise(at.z + 17, at.x), Noise(at.x + 31, at.y)) * 2.0f - 1.0f;
}

// Smoke takes up the speed of the wind little by little.
constexpr float inertia = 1.5f; // seconds
// After 1.5 seconds, smoke has 63 % of the wind's speed.
float SpeedInWind(float seconds) { return Environment::wind * (1 - std::exp(-seconds / inertia)); }
// The sum of SpeedInWind over time. In a wind of 10, smoke has gone 15 - 1.5 * 6.32 = 5.5 after
// 1.5 seconds.
float WayInWind(float seconds) { return Environment::wind * seconds - inertia * SpeedInWind(seconds); }

// What comes close to the eye shrinks, so that none hides the view.
float ShareSeen(float metresAway) { return glm::smoothstep(3.0f, 8.0f, metresAway); }

// The share of its width that a picture keeps. Up to a quarter of its distance it isn't shrunk at
// all, nor is a wider one shrunk below that. At 4 metres, a width of 2 would keep 0.1 by
// ShareSeen, but gets 1 / 2 and is drawn 1 wide.
float ShareOfPicture(float width, const Vector3& place, const View& view) {
    const float away = glm::distance(place, view.position), small = away / 4;
    return view.IsFlat() || width <= small ? 1 : std::max(ShareSeen(away), small / width);
}

Colour Product(const Colour& a, const Colour& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

} // namespace

ParticleSystem::ParticleSystem() {
    static int made = 0;
    // Each system gets its own number, so that its draws differ from those of others.
    seed = ++made;
    castsShadow = false;
}

// The game's own source of chance stays as it is, whatever effects play.
float ParticleSystem::Chance() { return Speckle(seed, ++draws); }

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    systems.Add(*this);
    if (playsWhenEnabled) Play();
}

// Particles go as well, so that none from before hang in the air when it is enabled again.
void ParticleSystem::OnDisabled() {
    Renderer::OnDisabled();
    systems.Remove(*this);
    Stop();
    Clear();
}

// Does nothing while it plays. After its end it starts anew, and particles that still live stay.
void ParticleSystem::Play() {
    if (isPlaying || !IsActiveAndEnabled()) return;
    isPlaying = true;
    played = owed = 0;
}

// Only ends the emission: Advance goes on until the last particle is gone.
void ParticleSystem::Stop() { isPlaying = false; }

void ParticleSystem::Clear() {
    particles.clear();
    MarkReshaped();
}

void ParticleSystem::RunFrame() {
    systems.ForEach([](ParticleSystem& system) { system.Advance(Time::delta * system.speedFactor); });
}

void ParticleSystem::Advance(float seconds) {
    if (!isPlaying && particles.empty()) return;
    if (isInWorld && carriedAlong != 0) FollowSource(seconds);
    // New particles come after this step, so they are first shown where they began, with their
    // whole life left. Old ones are removed before that, which makes room below maxParticles.
    for (Particle& particle : particles) Move(particle, seconds);
    EndOldOnes();
    if (isPlaying) EmitInTime(seconds);
    MarkReshaped();
}

// Bodies move in steps of their own, so that single frames tell little of their speed.
void ParticleSystem::FollowSource(float seconds) {
    constexpr float fastest = 40; // metres a second: beyond, it was put elsewhere
    // The place is remembered even if the way is too long, so that a jump counts for one frame
    // only.
    Vector3 way = Position() - std::exchange(sourcePosition, Position());
    // In a frame of 0.02 seconds, more than 0.8 metres is a jump, and the former speed stays.
    if (glm::length(way) > fastest * seconds) return;
    if (facing == ParticleFacing::SMOKE) { // waves that lift the source lift the air, too
        for (Particle& particle : particles) particle.position.y += way.y * carriedAlong;
        // The lift has been passed on directly, so it mustn't count as speed for new smoke too.
        way.y = 0;
    }
    if (seconds > 0) sourceVelocity = Approach(sourceVelocity, way / seconds, seconds * 10);
}

void ParticleSystem::EmitInTime(float seconds) {
    // A system that doesn't loop emits only up to its end: with 0.01 seconds left, a frame of 0.02
    // counts half.
    const float left = isLooping ? seconds : std::clamp(duration - played, 0.0f, seconds);
    played += seconds;
    // Fractions are carried over. A rate of 50 owes 0.8 after 0.016 seconds and emits nothing; the
    // next frame makes it 1.6, which emits one and leaves 0.6. Time runs on even while isEmitting
    // is off.
    if (isEmitting) owed += std::max(emissionRate, 0.0f) * left;
    const float due = std::floor(owed + 0.001f); // sums of fractions fall a little short
    owed -= due;
    Emit(static_cast<int>(due));
    if (!isLooping && played >= duration) isPlaying = false;
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
    particle.remainingLife -= seconds;
    if (gravity != 0) particle.velocity += Physics::gravity * (gravity * seconds);
    particle.position += particle.velocity * seconds;
    if (noiseStrength == 0 || !IsVisible()) return; // swirls are costly
    // Shifts the place and not the velocity, so that swirls don't build up speed. The least size
    // prevents a division by 0.
    particle.position += Whirl(particle.position / std::max(noiseSize, 0.01f)) * (noiseStrength * seconds);
}

// Sorts out the dead first and emits afterwards: a sub-emitter may lead back to this same system,
// whose list mustn't grow while it is being erased from.
void ParticleSystem::EndOldOnes() {
    static std::vector<Vector3> ends; // of all systems, for no longer than this call
    const auto isOver = [&](const Particle& particle) {
        if (particle.remainingLife > 0) return false;
        // In world space, as the other system may keep its particles in another one.
        if (!subEmitters.empty()) ends.push_back(isInWorld ? particle.position : transform->ToWorld(particle.position));
        return true;
    };
    std::erase_if(particles, isOver);
    for (const SubEmitter& emitter : subEmitters) {
        for (const Vector3& end : ends) {
            // Each end is drawn for anew with every sub-emitter and gives at most one particle.
            if (emitter.system && Chance() < emitter.chance) emitter.system->EmitAt(end);
        }
    }
    ends.clear();
}

// What goes beyond maxParticles is dropped in Begin, not made up for later.
void ParticleSystem::Emit(int count) {
    for (int made = 0; made < count; ++made) {
        const Start start = DrawStart();
        if (isInWorld) {
            Begin(transform->ToWorld(start.place), transform->DirectionToWorld(start.direction));
        } else {
            Begin(start.place, start.direction);
        }
    }
}

// Takes a place in world space. The shape gives only the direction; the place it draws is ignored.
void ParticleSystem::EmitAt(const Vector3& place) {
    const Vector3 direction = DrawStart().direction;
    if (isInWorld) {
        Begin(place, transform->DirectionToWorld(direction));
    } else {
        Begin(transform->ToLocal(place), direction);
    }
}

void ParticleSystem::Begin(const Vector3& place, const Vector3& direction) {
    if (!IsActiveAndEnabled() || ParticleCount() >= maxParticles) return;
    const float life = Draw(startLifetime) * startLifetimeMultiplier;
    const float width = Draw(startSize);
    // Without a height of its own, a particle is square.
    const float height = startHeight.max > 0 ? Draw(startHeight) : width;
    const Vector3 velocity = direction * Draw(startSpeed) + sourceVelocity * carriedAlong;
    particles.push_back({.position = place,
                         .velocity = velocity,
                         .size = {width, height},
                         .rotation = Draw(startRotation),
                         .colour = startColour,
                         .life = life,
                         .remainingLife = life});
}

ParticleSystem::Start ParticleSystem::DrawStart() {
    const float turn = Chance() * glm::two_pi<float>();
    const Vector3 around{std::sin(turn), 0, std::cos(turn)};
    const float inner = 1 - std::clamp(shape.thickness, 0.0f, 1.0f);
    const float share = Chance(); // of the area or the room between the inner and the outer edge
    // The root spreads particles evenly over the area: at full thickness, a share of 0.25 gives
    // 0.5, as a quarter of a disc lies within half its radius. A thickness of 0 always gives 1,
    // the edge.
    const float fromMiddle = std::sqrt(inner * inner + (1 - inner * inner) * share);
    switch (shape.form) {
        case EmissionForm::SPHERE: {
            // Even heights give even spread over a sphere's surface, since slices of equal height
            // have equal area.
            const float height = Chance() * 2 - 1;
            const Vector3 outwards = around * std::sqrt(1 - height * height) + up * height;
            // The cube root does for the volume what the square root does for an area: 0.125 gives
            // 0.5.
            const float away = std::cbrt(inner * inner * inner + (1 - inner * inner * inner) * share);
            return {shape.position + outwards * (away * shape.radius), outwards};
        }
        case EmissionForm::CIRCLE:
            return {shape.position + around * (fromMiddle * shape.radius), around};
        case EmissionForm::CONE: {
            // Upright in the middle and tilted most at the edge: at 25 degrees, a particle halfway
            // out leans 12.5.
            const float tilt = glm::radians(shape.angle) * fromMiddle;
            return {shape.position + around * (fromMiddle * shape.radius),
                    up * std::cos(tilt) + around * std::sin(tilt)};
        }
        default:
            return {shape.position + (Vector3(Chance(), Chance(), Chance()) - 0.5f) * shape.size, up};
    }
}

Bounds ParticleSystem::FindWorldBounds() const {
    if (particles.empty()) return {Position(), {}};
    Vector3 low = particles.front().position, high = low;
    float largest = 0;
    for (const Particle& particle : particles) {
        low = glm::min(low, particle.position);
        high = glm::max(high, particle.position);
        // The whole size and not half of it, for turned corners reach further: those of a square
        // of width 1 lie 0.71 from its middle.
        largest = std::max({largest, particle.size.x, particle.size.y});
    }
    const Bounds around = Bounds::Between(low, high);
    Bounds world = isInWorld ? around : around.Moved(transform->LocalToWorld());
    // The drift is added only when smoke is drawn, so the places here lack it. The longest life
    // gives the longest way.
    if (facing == ParticleFacing::SMOKE) largest += WayInWind(MaxStartLifetime());
    world.extents += largest;
    return world;
}

// Null means that this system brings no picture of its own. The soft disc stands in only for
// sprites whose material has no texture either.
const Texture* ParticleSystem::Picture() const {
    if (picture) return picture.Get();
    const Material& material = MaterialOf(0);
    return material.shader == "sprite" && !material.FindTexture("_MainTex") ? &SoftDisc() : nullptr;
}

// Built anew for each view, since the quads face its eye. The same mesh is filled again each time,
// so a result holds only until the next call.
const Mesh* ParticleSystem::Shape(const View& view) {
    if (particles.empty() || isFoam) return nullptr;
    StartQuads(mesh);
    for (const Particle& particle : particles) {
        facing == ParticleFacing::SMOKE ? AddSmoke(particle, view) : AddPicture(particle, view);
    }
    mesh.Update();
    return &mesh;
}

ParticleSystem::Sides ParticleSystem::SidesOf(const Particle& particle, const Vector3& place, const View& view) const {
    if (facing == ParticleFacing::SKY) return {right, forward};
    if (facing == ParticleFacing::MOVEMENT || facing == ParticleFacing::STREAK) {
        const Vector3 way = isInWorld ? particle.velocity : transform->DirectionToWorld(particle.velocity);
        const Vector3 across = glm::cross(way, place - view.position);
        // The product is 0 for a particle that stands still or heads straight for the eye. It then
        // faces the camera like others.
        if (glm::dot(across, across) > 0) return {glm::normalize(across), glm::normalize(way)};
    }
    // Transposing a rotation reverses it, so the first two columns are the camera's right and top
    // in the world. Vector3 drops the shift that ends up in the fourth place.
    const glm::mat4 sides = glm::transpose(view.worldToCamera);
    return {Vector3(sides[0]), Vector3(sides[1])};
}

// Clockwise as the eye sees it: at 90 degrees, the top points to the right and the right side
// down.
ParticleSystem::Sides ParticleSystem::Sides::Turned(float degrees) const {
    const float cosine = std::cos(glm::radians(degrees)), sine = std::sin(glm::radians(degrees));
    return {toRight * cosine - toTop * sine, toTop * cosine + toRight * sine};
}

float ParticleSystem::ScaleAt(float lived) const {
    return sizeOverLife.Keys().empty() ? 1 : sizeOverLife.Evaluate(lived);
}

ParticleSystem::Look ParticleSystem::LookOf(const Particle& particle) const {
    // From 0 at the start to 1 at the end: with 1 of 4 seconds left, it is 0.75. A life of 0
    // counts as over, without a division.
    const float lived = particle.life > 0 ? std::clamp(1 - particle.remainingLife / particle.life, 0.0f, 1.0f) : 1;
    return {isInWorld ? particle.position : transform->ToWorld(particle.position), particle.size * ScaleAt(lived),
            Product(particle.colour, colourOverLife.Evaluate(lived))};
}

void ParticleSystem::AddPicture(const Particle& particle, const View& view) {
    const auto [place, size, colour] = LookOf(particle);
    const auto [toRight, toTop] = SidesOf(particle, place, view);
    // Reaches back against the movement by its whole height. Streaks are neither turned nor shrunk
    // near the eye.
    if (facing == ParticleFacing::STREAK)
        return AddStreak(mesh, place, toRight * (size.x / 2), toTop * -size.y, colour);
    const Sides turned = Sides{toRight, toTop}.Turned(particle.rotation);
    const Vector2 half = size * (ShareOfPicture(size.x, place, view) / 2);
    AddQuad(mesh, place, turned.toRight * half.x, turned.toTop * half.y, colour);
}

void ParticleSystem::AddSmoke(const Particle& particle, const View& view) {
    const auto [start, size, colour] = LookOf(particle);
    const Vector3 place = start + Environment::downwind * WayInWind(particle.Age());
    const float share = ShareSeen(glm::distance(place, view.position));
    if (size.x * share <= 0) return;
    // At a speed of 2, torn is 0.02 * 8 = 0.16; the limit of 0.9 is reached at about 3.6.
    const float speed = SpeedInWind(particle.Age()), torn = std::min(0.02f * speed * speed * speed, 0.9f);
    const auto half = [&](const Vector3& side) {
        // Only the part of a side that runs with the wind is drawn out, so puffs grow longer but
        // not wider across it.
        return (side + Environment::downwind * (glm::dot(side, Environment::downwind) * torn)) *
               (0.6f * size.x * share);
    };
    const auto [toRight, toTop] = SidesOf(particle, place, view).Turned(particle.rotation);
    AddBall(mesh, place, half(toRight), half(toTop), colour);
}

// Adds to the list without emptying it. Foam lies flat on the water, so a patch keeps x, z, half
// the width and the opacity, and the rest of the colour is dropped.
void ParticleSystem::AddFoam(std::vector<Foam>& foam) {
    systems.ForEach([&](const ParticleSystem& system) {
        if (!system.isFoam) return;
        for (const Particle& particle : system.particles) {
            const auto [place, size, colour] = system.LookOf(particle);
            if (size.x > 0 && place.y > deepestFoam) foam.push_back({{place.x, place.z}, size.x / 2, colour.a});
        }
    });
}

void ParticleSystem::Describe(TypeBuilder<ParticleSystem>& type) {
    type.Base<Renderer>();
    type.Fields<&ParticleSystem::duration, &ParticleSystem::isLooping, &ParticleSystem::playsWhenEnabled,
                &ParticleSystem::speedFactor, &ParticleSystem::isInWorld, &ParticleSystem::maxParticles,
                &ParticleSystem::isEmitting, &ParticleSystem::emissionRate, &ParticleSystem::shape,
                &ParticleSystem::startLifetime, &ParticleSystem::startLifetimeMultiplier, &ParticleSystem::startSpeed,
                &ParticleSystem::carriedAlong, &ParticleSystem::startSize, &ParticleSystem::startHeight,
                &ParticleSystem::startRotation, &ParticleSystem::startColour, &ParticleSystem::gravity,
                &ParticleSystem::noiseStrength, &ParticleSystem::noiseSize, &ParticleSystem::colourOverLife,
                &ParticleSystem::sizeOverLife, &ParticleSystem::subEmitters, &ParticleSystem::picture,
                &ParticleSystem::facing, &ParticleSystem::isFoam>();
    type.Method<&ParticleSystem::Play>("Play");
    type.Method<&ParticleSystem::Stop>("Stop");
    type.Method<&ParticleSystem::Clear>("Clear");
    type.Method<&ParticleSystem::Emit>("Emit");
    type.Property<&ParticleSystem::ParticleCount>("ParticleCount");
}

} // namespace engine
