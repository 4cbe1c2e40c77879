/*
 * Switches objects and particles by the clock: each component asks Clock() afresh in OnFrame() and
 * acts only where the present state differs from the wanted one.
 */
#include "sea/time_responders.h"

#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "sea/time_controller.h"

namespace murkwell {
namespace {

void Show(SceneObject& object, bool isWanted) {
    if (object.IsActiveSelf() != isWanted) object.SetActive(isWanted);
}

} // namespace

// With onWhenNight off the object is hidden in each frame, even if something else has shown it.
void SceneTimeResponder::OnFrame() { Show(*objectToToggle, onWhenNight && !Clock().IsDaytime); }

void SceneDarknessResponder::OnFrame() { Show(*objectToToggle, onWhenDark && Clock().SceneLightness == 1); }

void TimeOfDayParticles::OnFrame() {
    if (IsTheirTime() == particles->IsPlaying()) return;
    particles->IsPlaying() ? particles->Stop() : particles->Play();
}

bool TimeOfDayParticles::IsTheirTime() const {
    const float time = Clock().Time();
    const bool hasBegun = time > particleStartTime, isBeforeEnd = time < particleEndTime;
    // A start later than the end means a span over midnight. From 0.8 to 0.2, 0.9 has begun and
    // 0.1 is before the end, so either test is enough; 0.5 fails both. The two limits themselves
    // lie outside.
    return particleStartTime > particleEndTime ? hasBegun || isBeforeEnd : hasBegun && isBeforeEnd;
}

void SceneTimeResponder::Describe(TypeBuilder<SceneTimeResponder>& type) {
    type.Base<Component>();
    type.Fields<&SceneTimeResponder::objectToToggle, &SceneTimeResponder::onWhenNight>();
}
void SceneDarknessResponder::Describe(TypeBuilder<SceneDarknessResponder>& type) {
    type.Base<Component>();
    type.Fields<&SceneDarknessResponder::objectToToggle, &SceneDarknessResponder::onWhenDark>();
}
void TimeOfDayParticles::Describe(TypeBuilder<TimeOfDayParticles>& type) {
    type.Base<Component>();
    type.Fields<&TimeOfDayParticles::particleStartTime, &TimeOfDayParticles::particleEndTime,
                &TimeOfDayParticles::particles>();
}

} // namespace murkwell
