/*
 * Passes on calls made by method name: two raise events for whoever listens, and the third
 * destroys the object.
 */
#include "places/animation_events.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AnimationEvents::DestroySelf() { Destroy(object); }

void AnimationEvents::Describe(TypeBuilder<AnimationEvents>& type) {
    type.Base<Component>();
    type.Fields<&AnimationEvents::OnComplete, &AnimationEvents::OnSignalFired>();
    // Clips reach these methods by the names given here, so both must change together.
    type.Method<&AnimationEvents::AnimationComplete>("AnimationComplete");
    type.Method<&AnimationEvents::FireSignal>("FireSignal");
    type.Method<&AnimationEvents::DestroySelf>("DestroySelf");
}

} // namespace murkwell
