/*
 * Shows or hides one canvas group whenever OnUIDebugToggled fires, from the moment the component
 * is created.
 */
#include "ui/ui_debug_responder.h"

#include "core/application_events.h"
#include "core/custom_debug.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void UIDebugResponder::OnCreated() {
    ApplicationEvents::Instance->OnUIDebugToggled.Add(this, &UIDebugResponder::OnUIDebugToggled);
}

void UIDebugResponder::OnUIDebugToggled(bool visible) {
    CustomDebug::EditorLog("[UIDebugResponder] OnUIDebugToggled(" + Written(visible) + ")");
    // Only the alpha changes, 1 for shown and 0 for hidden; no object is switched off here.
    canvasGroup->SetAlpha(visible ? 1 : 0);
}

void UIDebugResponder::Describe(TypeBuilder<UIDebugResponder>& type) {
    type.Base<Component>();
    type.Fields<&UIDebugResponder::canvasGroup>();
}

} // namespace murkwell
