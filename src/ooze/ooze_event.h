#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace engine {
class Animator;
}

namespace murkwell {

class AbilityData;
class AnimationEvents;

// Something that lives in ooze for a while.
class OozeEvent : public Component {
public:
    Event<Ref<OozeEvent>> OnOozeEventComplete; // it is gone

    virtual void RequestEventFinish() { finishRequested = true; }

    static void Describe(TypeBuilder<OozeEvent>& type);

protected:
    void OnCreated() override;
    virtual void OnBanish() = 0;
    virtual void Finish(); // tells it and goes
    void Log(const char* text) const;

    Asset<AbilityData> banishAbility;
    bool finishRequested = false;

private:
    void OnBanishToggled(bool isActive);
};

// One whose clips tell when it has come, when it vanishes and when it is gone.
class AnimatedOozeEvent : public OozeEvent {
public:
    static void Describe(TypeBuilder<AnimatedOozeEvent>& type);

protected:
    void OnCreated() override;

    virtual void OnSpawnComplete() {}
    virtual void OnSignal() = 0;     // the moment at which it bursts or vanishes
    void Leave(const char* trigger); // by that clip
    bool HasOutlived() const;

    Ref<Animator> animator;
    Ref<AnimationEvents> animationEvent;
    float lifetimeMinSec = 0;
    float lifetimeMaxSec = 0;
    float lifetimeSec = 0;
    double spawnTime = 0;
    bool isLeaving = false;

private:
    void OnClipComplete() { isLeaving ? Finish() : OnSpawnComplete(); }
};

} // namespace murkwell
