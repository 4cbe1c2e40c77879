/*
 * Carries out the changes that a WorldStateChangerConfig lists: scene objects switched on or off,
 * or a boolean written to the save. Do() sets a fixed value and doesn't flip one, so a
 * configuration restored from the save can run it again with the same result.
 */
#include "places/world_state_action.h"

#include "core/custom_debug.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void GameObjectToggleWorldStateAction::Do() {
    CustomDebug::EditorLog("[GameObjectToggleWorldStateAction] Do()");
    for (const auto& toggled : gameObjects) {
        // Empty references in the list are passed over.
        if (toggled) toggled->SetActive(enabledIfMet);
    }
}

void BooleanSetWorldStateAction::Do() {
    CustomDebug::EditorLog("[BooleanSetWorldStateAction] Do()");
    Record().SetBoolVariable(boolName, enabledIfMet);
}

void WorldStateAction::Describe(TypeBuilder<WorldStateAction>&) {}
void GameObjectToggleWorldStateAction::Describe(TypeBuilder<GameObjectToggleWorldStateAction>& type) {
    type.Base<WorldStateAction>();
    type.Fields<&GameObjectToggleWorldStateAction::gameObjects, &GameObjectToggleWorldStateAction::enabledIfMet>();
}
void BooleanSetWorldStateAction::Describe(TypeBuilder<BooleanSetWorldStateAction>& type) {
    type.Base<WorldStateAction>();
    type.Fields<&BooleanSetWorldStateAction::boolName, &BooleanSetWorldStateAction::enabledIfMet>();
}

} // namespace murkwell
