#pragma once

#include "engine/math/curve.h"
#include "engine/math/gradient.h"
#include "engine/render/foam.h"
#include "engine/render/mesh.h"
#include "engine/render/particle_settings.h"
#include "engine/render/renderer.h"

namespace engine {

// Smoke, rain, spray: many small pictures that live for a short time. All can be changed while it plays; the start
// values count for the particles that begin later.
class ParticleSystem final : public Renderer {
public:
    float duration = 5; // seconds of one round
    bool isLooping = true;
    bool playsWhenEnabled = true;
    float speedFactor = 1;  // of its time
    bool isInWorld = false; // particles stay behind when the object moves
    int maxParticles = 1000;

    bool isEmitting = true;  // else only Emit makes particles
    float emissionRate = 10; // a second
    EmissionShape shape;

    FloatRange startLifetime{5, 5}; // seconds
    float startLifetimeMultiplier = 1;
    FloatRange startSpeed{5, 5};    // metres a second
    float carriedAlong = 0;         // the share of its source's movement with which a particle in the world begins
    FloatRange startSize{1, 1};     // metres
    FloatRange startHeight{0, 0};   // 0 is as high as wide
    FloatRange startRotation{0, 0}; // degrees
    Colour startColour;

    float gravity = 0;       // as a share of the world's
    float noiseStrength = 0; // metres a second that it drives them about
    float noiseSize = 1;     // metres from one whirl to the next
    Gradient colourOverLife; // both from 0 to 1, and multiplied with the start values
    Curve sizeOverLife;
    std::vector<SubEmitter> subEmitters;

    Asset<Sprite> picture; // a soft disc without one
    ParticleFacing facing = ParticleFacing::CAMERA;
    bool isFoam = false; // no pictures: they whiten the faces of the sea

    ParticleSystem();

    void Play();          // a playing system goes on
    void Stop();          // those that live play out
    void Clear();         // takes away those that live
    void Emit(int count); // at once, also while it is stopped
    bool IsPlaying() const { return isPlaying; }
    float MaxStartLifetime() const { return startLifetime.max * startLifetimeMultiplier; }

    int ParticleCount() const { return static_cast<int>(particles.size()); }
    float RemainingLife(int particle) const { return particles.at(particle).remainingLife; }
    void SetRemainingLife(int particle, float seconds) { particles.at(particle).remainingLife = seconds; }

    const Mesh* Shape(const View& view) override;
    glm::mat4 Placement() const override { return glm::mat4(1); }
    const Texture* Picture() const override;
    const Material& UsualMaterial() const override { return PlainSpriteMaterial(); }

    static void RunFrame(); // the frame's step
    static void AddFoam(std::vector<Foam>& foam);

    static void Describe(TypeBuilder<ParticleSystem>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    struct Particle {
        Vector3 position;
        Vector3 velocity;
        Vector2 size;
        float rotation;
        Colour colour;
        float life;
        float remainingLife;

        float Age() const { return life - remainingLife; }
    };

    void OnEnabled() override;
    void OnDisabled() override;
    void Advance(float seconds);
    void FollowSource(float seconds);
    void EmitInTime(float seconds);
    void Move(Particle& particle, float seconds) const;
    void EndOldOnes();
    void EmitAt(const Vector3& place); // in the world
    void Begin(const Vector3& place, const Vector3& direction);
    float Chance(); // from 0 to 1
    float Draw(const FloatRange& range) { return range.min + (range.max - range.min) * Chance(); }
    struct Start {
        Vector3 place;
        Vector3 direction;
    };
    Start DrawStart();
    struct Sides {
        Vector3 toRight;
        Vector3 toTop;

        Sides Turned(float degrees) const;
    };
    struct Look {
        Vector3 place; // in the world
        Vector2 size;
        Colour colour;
    };
    float ScaleAt(float lived) const; // from 0 to 1
    Look LookOf(const Particle& particle) const;
    Sides SidesOf(const Particle& particle, const Vector3& place, const View& view) const;
    void AddPicture(const Particle& particle, const View& view);
    void AddSmoke(const Particle& particle, const View& view);

    std::vector<Particle> particles;
    Mesh mesh;
    bool isPlaying = false;
    float played = 0; // seconds of this round
    float owed = 0;   // particles that are due
    Vector3 sourcePosition{0, 0, 0};
    Vector3 sourceVelocity{0, 0, 0};
    int seed;
    int draws = 0;
};

} // namespace engine
