/*
 * Shows each shard whole or broken off, depending on whether the save record counts its dialogue
 * node as visited. It looks on being enabled and again after each completed dialogue.
 */
#include "ice/ice_shard_state_controller.h"

#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/mesh_renderer.h"
#include "saves/save_data.h"

namespace murkwell {

void IceShardStateController::OnEnabled() {
    if (!GameManager::Instance || !Game().SaveData()) return;
    Listen(Events().OnDialogueCompleted, &IceShardStateController::Refresh);
    Refresh();
}

void IceShardStateController::Refresh() {
    for (std::size_t index = 0; index < nodeNames.size(); ++index) {
        const bool isTaken = Record().visitedNodes.Contains(nodeNames[index]);
        // The blend shape is found by the shard's place in nodeNames, so reordering the names
        // alone would change the wrong shards. Weight 100 goes with the crystal, 0 with the stump.
        skinnedMeshRenderer->SetBlendShapeWeight(index, isTaken ? 0 : 100);
        iceShardStumps.at(index)->SetActive(isTaken);
        iceShardCrystals.at(index)->SetActive(!isTaken);
    }
}

void IceShardStateController::Describe(TypeBuilder<IceShardStateController>& type) {
    using Shards = IceShardStateController;
    type.Base<Component>();
    type.Fields<&Shards::nodeNames, &Shards::skinnedMeshRenderer, &Shards::iceShardStumps, &Shards::iceShardCrystals>();
}

} // namespace murkwell
