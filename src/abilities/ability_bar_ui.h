#pragma once

#include <limits>
#include <vector>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class AbilityData;
class AbilityIcon;
class ControlPromptEntryUI;
class ControlPromptIcon;
class MurkwellPlayerActionBase;
class MurkwellPlayerActionHold;
class MurkwellPlayerActionHoldDelegate;
class MurkwellPlayerActionPress;

// Shows the selected ability and lets the player use it: with a press, by holding the control for a while, or as long
// as he holds it. It alone keeps abilities from being used too often.
class AbilityBarUI final : public Component {
public:
    Asset<AbilityData> CurrentAbilityData; // the selected one; none at first
    bool IsCastingForbidden = false;

    void Init(); // before the first selection
    Shared<MurkwellPlayerActionBase> GetCurrentAbilityAction() const;

    static void Describe(TypeBuilder<AbilityBarUI>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    void OnPlayerAbilitySelected(Asset<AbilityData> abilityData);
    void OfferCurrentAction();
    void CheckAbilityCooldown();
    void CheckAbilityItems();
    void RefreshAbilityAvailability();
    void RefreshAttentionCallout();

    bool VerifyAbilityCast();
    void OnCurrentPressComplete();
    void OnCurrentPressBegin();
    void OnCurrentPressEnd();
    void EndWhatNobodyHolds();

    void Show(bool show);
    void OnInputActionLayerChanged();
    void OnRadialMenuShowingToggled(bool showing);
    void OnSpyglassToggled(bool enabled);
    bool ShouldShow() const;
    void OnFinaleCutsceneStarted() { IsCastingForbidden = true; }

    std::vector<Ref<SceneObject>> containers;
    Ref<AbilityIcon> currentAbilityIcon;
    Ref<ControlPromptIcon> currentPrompt;
    Ref<ControlPromptEntryUI> currentButton; // does the same for pointers
    float refreshDelaySec = 0.25f;           // of real time
    Ref<SceneObject> attentionCallout;
    std::vector<Ref<SceneObject>> holdObjects;
    Ref<Image> holdFillImage;

    Shared<MurkwellPlayerActionPress> currentAbilityActionPress;
    Shared<MurkwellPlayerActionHold> currentAbilityActionHold;
    Shared<MurkwellPlayerActionHoldDelegate> currentAbilityActionHoldDelegate;
    bool isShowing = false;
    bool isHoldAbility = false;
    bool hasRequiredItems = false;
    bool isCurrentAbilityOffCooldown = true;
    double timeOfLastRefresh = -std::numeric_limits<double>::infinity(); // real seconds
};

} // namespace murkwell
