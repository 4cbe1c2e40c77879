/*
 * Switches a dock's cameras and, for a dock that depends on the save, picks the entry that
 * supplies camera and destinations. That choice is made anew on each request, so the answer can
 * change while the boat is moored.
 */
#include "docks/dock.h"

#include "core/custom_debug.h"
#include "core/game_manager.h"
#include "docks/destination.h"
#include "docks/dock_data.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/objects/transform.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void Dock::EnableVCam() { dockVCam->SetEnabled(true); }
void Dock::DisableVCam() { dockVCam->SetEnabled(false); }

// Both calls are virtual: a conditional dock puts out all its cameras before it lights the one
// that counts now.
void Dock::RefreshVCams() {
    DisableVCam();
    EnableVCam();
}

ConditionalDockStruct ConditionalDock::GetConditionalDockData() const {
    const auto save = Game().SaveData();
    if (!conditionalData.Contains("default")) CustomDebug::LogError("[ConditionalDock] " + Name() + " has no default");
    ConditionalDockStruct chosen = conditionalData.GetOr("default", {});
    // There is no early exit, so a later match replaces an earlier one. If no mark is true and
    // "default" is missing, the result has no camera and no destinations.
    for (const auto& [mark, data] : conditionalData) {
        if (save->GetBoolVariable(mark, false)) chosen = data;
    }
    return chosen;
}

std::vector<Ref<BaseDestination>> ConditionalDock::GetDestinations() const {
    return GetConditionalDockData().destinations;
}

Ref<VirtualCamera> ConditionalDock::GetVCam() const { return GetConditionalDockData().cam; }

void ConditionalDock::EnableVCam() {
    if (const auto camera = GetVCam()) camera->SetEnabled(true);
}

void ConditionalDock::DisableVCam() {
    // Goes through every entry, as the one chosen now may not be the one whose camera was enabled.
    for (const auto& [mark, data] : conditionalData) {
        if (data.cam) data.cam->SetEnabled(false);
    }
}

void Dock::Describe(TypeBuilder<Dock>& type) {
    type.Base<Component>();
    type.Fields<&Dock::dockData, &Dock::dockVCam, &Dock::destinations, &Dock::boatActionsDestination,
                &Dock::lookAtTarget, &Dock::speakerVCams>();
}

void ConditionalDockStruct::Describe(TypeBuilder<ConditionalDockStruct>& type) {
    type.Fields<&ConditionalDockStruct::cam, &ConditionalDockStruct::destinations>();
}

void ConditionalDock::Describe(TypeBuilder<ConditionalDock>& type) {
    type.Base<Dock>();
    type.Fields<&ConditionalDock::conditionalData>();
}

} // namespace murkwell
