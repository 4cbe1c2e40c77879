/*
 * Small components that fit live game state into staged scenes: the world phase becomes a number
 * of lit objects and a rotation, a timeline's hour goes to the time proxy, and the player's boat
 * model is hung under a stage object.
 */
#include "story/cutscenes/stage_helpers.h"

#include <algorithm>

#include "boat/boat_model_proxy.h"
#include "boat/player.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sea/time_proxy.h"

namespace murkwell {

void LampGlasses::OnEnabled() { Listen(Events().OnWorldPhaseChanged, &LampGlasses::Refresh); }

void LampGlasses::Refresh() {
    const int count = Record().WorldPhase();
    int left = count;
    // With a phase of 2 and four glasses, left is 2, 1, 0 and -1 in turn, so the first two are
    // shown and the others hidden.
    for (const auto& glass : glasses) glass->SetActive(left-- > 0);
    // Turns back by one share of the circle for each glass after the first. With four glasses,
    // phase 1 gives 0 degrees and phase 2 gives -90.
    transform->SetLocalEulerAngles({0, static_cast<float>(1 - count) * 360 / static_cast<float>(glasses.size()), 0});
}

void LampGlasses::OnFieldsAnimated() {
    // The cap keeps a phase above the number of glasses within the list, and phase 0 gives -1,
    // which means that there is no glass to move.
    const int last = std::min(Record().WorldPhase(), static_cast<int>(glasses.size())) - 1;
    if (last < 0) return;
    Transform& glass = *glasses[static_cast<std::size_t>(last)]->transform;
    // The offset is turned by the glass's own rotation, so it slides along the way it faces.
    glass.SetLocalPosition(glass.LocalRotation() * Vector3(0, 0, lastDistance));
}

void StageClock::SetTimeOfDay(float time) {
    // The day is kept and only its fraction chosen: on day 12 a time of 0.25 gives 12.25.
    Scenes::FindFirst<SaveDataTimeProxy>()->SetTimeAndDay(Decimal(static_cast<float>(Clock().Day) + time));
}

void StageClock::ShowTimeOfDay(float time) { Scenes::FindFirst<SaveDataTimeProxy>()->stagedTime = time; }

// The model itself is moved and not copied, so the player's proxy still refers to it.
void BoatOnStage::OnFirstFrame() { Game().Player->BoatModelProxy->object->SetParent(object, false); }

void LampGlasses::Describe(TypeBuilder<LampGlasses>& type) {
    type.Base<Component>();
    type.Fields<&LampGlasses::glasses, &LampGlasses::lastDistance>();
}
void StageClock::Describe(TypeBuilder<StageClock>& type) {
    type.Base<Component>();
    type.Method<&StageClock::SetTimeOfDay>("SetTimeOfDay");
    type.Method<&StageClock::ShowTimeOfDay>("ShowTimeOfDay");
}
void BoatOnStage::Describe(TypeBuilder<BoatOnStage>& type) { type.Base<Component>(); }

} // namespace murkwell
