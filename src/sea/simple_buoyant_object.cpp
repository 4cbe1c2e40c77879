/*
 * Keeps things near the height of the waves by measuring the water only now and then, and moving
 * towards the last measured height in every frame. Both components leave this to a
 * WaveHeightFollower, which has to Look once at the start, as its target is 0 until then.
 */
#include "sea/simple_buoyant_object.h"

#include "core/game_manager.h"
#include "engine/math/approach.h"
#include "engine/objects/time.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "sea/wave_controller.h"

namespace murkwell {

void WaveHeightFollower::Look(const Vector3& position, float objectDepth) {
    const auto& waves = Game().WaveController;
    // Without waves the old target stays and the seconds aren't reset, so once the interval is
    // over, Follow tries again each frame.
    if (!waves) return;
    targetYPos = waves->HeightAt(position) + objectDepth;
    secondsSinceLook = 0;
}

float WaveHeightFollower::Follow(const Vector3& position, float objectDepth, float secondsBetweenLooks) {
    secondsSinceLook += Time::delta;
    if (secondsSinceLook > secondsBetweenLooks) Look(position, objectDepth);
    return Approach(position.y, targetYPos, Time::delta);
}

void SimpleBuoyantObject::OnCreated() {
    // x and z are kept from here on, so a move made by anything else is undone in the next frame.
    transformHelper = Position();
    follower.Look(transformHelper, objectDepth);
}

void SimpleBuoyantObject::OnFrame() {
    transformHelper.y = follower.Follow(transformHelper, objectDepth, timeBetweenUpdatingWaveSteepnessSec);
    transform->SetPosition(transformHelper);
}

void SimpleBuoyantObject::Describe(TypeBuilder<SimpleBuoyantObject>& type) {
    type.Base<Component>();
    type.Fields<&SimpleBuoyantObject::timeBetweenUpdatingWaveSteepnessSec, &SimpleBuoyantObject::objectDepth>();
}

void DynamicSimpleBuoyantObject::OnCreated() { follower.Look(Position(), objectDepth); }

void DynamicSimpleBuoyantObject::OnFrame() {
    // Read anew each frame, so that only the height is overwritten and moves by others last.
    Vector3 position = Position();
    position.y = follower.Follow(position, objectDepth, timeBetweenUpdatingWaveSteepnessSec);
    transform->SetPosition(position);
}

void DynamicSimpleBuoyantObject::Describe(TypeBuilder<DynamicSimpleBuoyantObject>& type) {
    type.Base<Component>();
    type.Fields<&DynamicSimpleBuoyantObject::timeBetweenUpdatingWaveSteepnessSec,
                &DynamicSimpleBuoyantObject::objectDepth>();
}

} // namespace murkwell
