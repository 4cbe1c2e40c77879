#include "story/cutscenes/stage_helpers.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "sea/time_controller.h"
#include "sea/time_proxy.h"

namespace murkwell {

void LampGlasses::OnEnabled() { Listen(Events().OnWorldPhaseChanged, &LampGlasses::Refresh); }

void LampGlasses::Refresh() {
    int left = Save().WorldPhase();
    for (const auto& glass : glasses) glass->SetActive(left-- > 0);
}

void StageClock::SetTimeOfDay(float time) {
    Scenes::FindFirst<SaveDataTimeProxy>()->SetTimeAndDay(Decimal(static_cast<float>(Clock().Day) + time));
}

void LampGlasses::Describe(TypeBuilder<LampGlasses>& type) {
    type.Base<Component>();
    type.Fields<&LampGlasses::glasses>();
}
void StageClock::Describe(TypeBuilder<StageClock>& type) {
    type.Base<Component>();
    type.Method<&StageClock::SetTimeOfDay>("SetTimeOfDay");
}

} // namespace murkwell
