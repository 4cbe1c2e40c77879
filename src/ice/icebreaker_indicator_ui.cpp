/*
 * Switches one image on or off as the save record says whether the icebreaker is equipped.
 */
#include "ice/icebreaker_indicator_ui.h"

#include "core/game_events.h"
#include "core/managers.h"
#include "engine/canvas/image.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void IcebreakerIndicatorUI::OnEnabled() {
    Listen(Events().OnIcebreakerEquipChanged, &IcebreakerIndicatorUI::Refresh);
    // Listening tells only of later changes, so the present state has to be fetched once here.
    Refresh();
}

void IcebreakerIndicatorUI::Refresh() { image->object->SetActive(Record().GetIsIcebreakerEquipped()); }

void IcebreakerIndicatorUI::Describe(TypeBuilder<IcebreakerIndicatorUI>& type) {
    type.Base<Component>();
    type.Fields<&IcebreakerIndicatorUI::image>();
}

} // namespace murkwell
