/*
 * Shows a dock's name only if the save record knows of a visit, and describes the fields of both
 * kinds of map label to the engine.
 */
#include "windows/map_labels.h"

#include "core/managers.h"
#include "docks/dock_data.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void DockLabel::OnEnabled() {
    // Asked only on enabling, so a first visit shows the next time the label is enabled.
    const bool isKnown = Record().GetHasVisitedDock(dockData->id);
    textField->SetEnabled(isKnown);
    if (isKnown) localizedStringEvent->SetReference(dockData->dockNameKey);
}

void DockLabel::Describe(TypeBuilder<DockLabel>& type) {
    type.Base<Component>();
    type.Fields<&DockLabel::dockData, &DockLabel::textField, &DockLabel::localizedStringEvent>();
}

void ZoneLabel::Describe(TypeBuilder<ZoneLabel>& type) {
    type.Base<Component>();
    type.Fields<&ZoneLabel::obscuredLabelKey, &ZoneLabel::localizedStringEvent>();
}

} // namespace murkwell
