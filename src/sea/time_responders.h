#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class ParticleSystem;
}

namespace murkwell {

// Shows an object at night.
class SceneTimeResponder final : public Component {
public:
    Ref<SceneObject> objectToToggle;
    bool onWhenNight = false; // or never

    static void Describe(TypeBuilder<SceneTimeResponder>& type);

private:
    void OnFrame() override;
};

// Shows an object while it is dark, at night or under heavy clouds.
class SceneDarknessResponder final : public Component {
public:
    Ref<SceneObject> objectToToggle;
    bool onWhenDark = false; // or never

    static void Describe(TypeBuilder<SceneDarknessResponder>& type);

private:
    void OnFrame() override;
};

// Lets particles fly during a part of the day, which may lie around midnight.
class TimeOfDayParticles final : public Component {
public:
    float particleStartTime = 0.27f;
    float particleEndTime = 0.6f;
    Ref<ParticleSystem> particles;

    static void Describe(TypeBuilder<TimeOfDayParticles>& type);

private:
    void OnFrame() override;
    bool IsTheirTime() const;
};

} // namespace murkwell
