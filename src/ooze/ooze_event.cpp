/*
 * Carries the shared life of things in ooze: OozeEvent reacts to banishing and ends by raising its
 * event and destroying its object, and AnimatedOozeEvent adds a random lifetime and the clip
 * events. Derived classes decide when to call Leave; the next completed clip then leads to Finish
 * instead of OnSpawnComplete.
 */
#include "ooze/ooze_event.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/animation/animator.h"
#include "engine/math/random.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "places/animation_events.h"

namespace murkwell {

void OozeEvent::OnCreated() { Abilities().OnToggled(banishAbility).Add(this, &OozeEvent::OnBanishToggled); }

void OozeEvent::OnBanishToggled(bool isActive) {
    if (isActive) OnBanish();
}

void OozeEvent::Finish() {
    // Raised first, so that listeners get a reference to an object not yet destroyed.
    OnOozeEventComplete.Raise(this);
    Destroy(object);
}

void OozeEvent::Log(const char* text) const { CustomDebug::EditorLog("[" + std::string(Type().name) + "] " + text); }

void AnimatedOozeEvent::OnCreated() {
    // Needed for the banish listener, which the base adds.
    OozeEvent::OnCreated();
    lifetimeSec = Random::Range(lifetimeMinSec, lifetimeMaxSec);
    spawnTime = Time::now;
    animationEvent->OnComplete.Add(this, &AnimatedOozeEvent::OnClipComplete);
    animationEvent->OnSignalFired.Add(this, &AnimatedOozeEvent::OnSignal);
}

void AnimatedOozeEvent::Leave(const char* trigger) {
    isLeaving = true;
    animator->SetTrigger(trigger);
}

// Spawned at 100 with a lifetime of 12, it is true from just after 112; it reports this and ends
// nothing by itself.
bool AnimatedOozeEvent::HasOutlived() const { return Time::now > spawnTime + lifetimeSec; }

void OozeEvent::Describe(TypeBuilder<OozeEvent>& type) {
    type.Base<Component>();
    type.Fields<&OozeEvent::banishAbility>();
}
void AnimatedOozeEvent::Describe(TypeBuilder<AnimatedOozeEvent>& type) {
    type.Base<OozeEvent>();
    type.Fields<&AnimatedOozeEvent::animator, &AnimatedOozeEvent::animationEvent, &AnimatedOozeEvent::lifetimeMinSec,
                &AnimatedOozeEvent::lifetimeMaxSec>();
    type.Property<&AnimatedOozeEvent::isLeaving>("isLeaving");
}

} // namespace murkwell
