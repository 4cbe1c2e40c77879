#pragma once

#include <vector>

#include "engine/canvas/selectable.h"
#include "ui/tabbed_panel.h"

namespace murkwell {

class ControllerFocusGrabber;
class QuestEntryUI;

// Some quests of the journal. Its tab tells when one of them has news.
class QuestTabbedPanel final : public TabbedPanel {
public:
    void ShowStart() override;
    void HideFinish() override;

    static void Describe(TypeBuilder<QuestTabbedPanel>& type);

private:
    void OnEnabled() override { RefreshUnseenIcon(); }
    void RefreshUnseenIcon();
    void ChooseDefault();

    std::vector<Ref<QuestEntryUI>> quests;
    Ref<SceneObject> unseenItemIcon;
    Ref<SceneObject> emptyHint; // shown while there are none
    Ref<ControllerFocusGrabber> mainControllerFocusGrabber;
    Ref<Selectable> defaultSelectable; // from the first show on
};

} // namespace murkwell
