#include "docks/base_destination_ui.h"

#include "core/application_events.h"
#include "docks/destination.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void BaseDestinationUI::Show(Ref<BaseDestination>) {
    ApplicationEvents::Instance->TriggerUIWindowToggled(windowType, true);
    hasFinishedLoading = true;
}

void BaseDestinationUI::Hide() { hasFinishedLoading = false; }

void BaseDestinationUI::Describe(TypeBuilder<BaseDestinationUI>& type) {
    type.Base<Component>();
    type.Fields<&BaseDestinationUI::windowType>();
}

} // namespace murkwell
