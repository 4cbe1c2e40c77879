#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "input/control_prompt_mode.h"
#include "input/murkwell_player_action_set.h"

namespace murkwell {

class ControlPromptEntryUI;
class OnScreenControlManager;

// Lists what the player can do now, with a row for each action of the live layer that asks for one. With fingers there
// are no rows.
class ControlPromptUI final : public Component {
public:
    std::vector<Ref<ControlPromptEntryUI>> controlPrompts;

    void RefreshControlPromptUI(Shared<MurkwellPlayerActionSet> set);

    static void Describe(TypeBuilder<ControlPromptUI>& type);

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnInputChanged() { isForAnotherDevice = true; }

    bool IsWanted(const MurkwellPlayerActionBase& action) const;
    void AddRow(const Shared<MurkwellPlayerActionBase>& action);
    void ReturnRows();

    Ref<SceneObject> controlPromptEntryContainer;
    Asset<ObjectTemplate> controlPromptEntryPrefab;
    Asset<ObjectTemplate> controlPromptEntryLongPrefab; // for BOTTOM_RIGHT
    ControlPromptMode controlPromptMode = ControlPromptMode::NONE;
    Ref<murkwell::OnScreenControlManager> onScreenControlManager; // may be absent
    Shared<MurkwellPlayerActionSet> _activeActionSet;
    bool isForAnotherDevice = false;
};

} // namespace murkwell
