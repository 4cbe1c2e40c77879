#include "ui/tabbed_panel_container.h"

#include "engine/reflection/type_builder.h"

namespace murkwell {

void TabbedPanelContainer::Init() {}
void TabbedPanelContainer::OnEnabled() {}
void TabbedPanelContainer::OnDisabled() {}
void TabbedPanelContainer::OnDestroyed() {}
void TabbedPanelContainer::ShowStart() {}
void TabbedPanelContainer::ShowFinish() {}
void TabbedPanelContainer::HideStart() {}
void TabbedPanelContainer::HideFinish() {}
void TabbedPanelContainer::ShowNewPanel(int, bool) {}
void TabbedPanelContainer::SetTabImage(int, const Asset<Sprite>&) {}
void TabbedPanelContainer::SetHasFocus(bool focus) { hasFocus = focus; }
void TabbedPanelContainer::EnableTabShortcuts() {}
void TabbedPanelContainer::DisableTabShortcuts() {}
void TabbedPanelContainer::OnGridChangedActiveStatus(bool) {}
void TabbedPanelContainer::SwitchToSide() {}
void TabbedPanelContainer::ToggleSwitchIcon(bool) {}
void TabbedPanelContainer::OnSideBecomeActive() {}

void TabbedPanelContainer::Describe(TypeBuilder<TabbedPanelContainer>& type) { type.Base<Component>(); }

} // namespace murkwell
