#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/text/text.h"
#include "engine/tweens/tween.h"
#include "input/action_layer.h"

namespace engine {
class LocalisedText;
}

namespace murkwell {

class AbilityBarUI;
class AbilityData;
class AbilityRadialWedge;
class BasicButtonWrapper;
class ControlPromptEntryUI;
class ControlPromptIcon;
class MurkwellPlayerActionPress;

// The wheel of all abilities. What the player points at is selected at once; meanwhile the game runs slowly.
class AbilityRadial final : public Component {
public:
    void ShowRadial();
    void HideRadial();
    void ToggleRadial() { isShowing ? HideRadial() : ShowRadial(); }
    void ChangeCurrentIndex(int newIndex);

    static void Describe(TypeBuilder<AbilityRadial>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;

    void OnShowPressBegin();
    void OnShowPressEnd();
    void OnInputActionLayerChanged(ActionLayer layer);
    void OnInputChanged();
    void OnOpened();
    void ShowControls();

    bool FindPointedAngle(float& degrees) const; // clockwise from the top; false in the middle
    Vector2 WayToPointer() const;                // from the middle, in pixels
    bool IsPointingAt(float distance) const;     // in pixels from the middle
    AbilityRadialWedge& WedgeAt(int index) const;
    int IndexAt(float degrees) const;
    void ShowUnknown();
    void ShowDetails(const Asset<AbilityData>& ability);
    void ShowHindrance(const LocalisedString& reason); // none when it can be used
    void SetTexts(const LocalisedString& title, const LocalisedString& description);

    Ref<AbilityBarUI> abilityBarUI;
    Ref<SceneObject> selectionWedge;
    Ref<Image> selectionWedgeImage;
    std::vector<Ref<AbilityRadialWedge>> abilityWedges; // clockwise from the top
    Ref<RectTransform> container;
    Ref<LocalisedText> localizedTitleField;
    Ref<LocalisedText> localizedDescriptionField;
    Ref<ControlPromptIcon> radialPrompt;
    Ref<ControlPromptEntryUI> radialButton; // does the same for pointers
    LocalisedString unknownAbilityNameKey;
    LocalisedString unknownAbilityDescriptionKey;
    LocalisedString onCooldownKey;
    LocalisedString missingEquipmentKey;
    Ref<Image> cooldownRadialFill;
    Ref<LocalisedText> invalidAbilityLocalizedString;
    Ref<Text> invalidAbilityTextField;
    AssetReference<AudioClip> openSFX, closeSFX, selectSFX;
    float controllerDeadzoneMagnitude = 0.5f;
    Ref<BasicButtonWrapper> closeAbilityRadialButton;
    Ref<SceneObject> stickHint; // says what points at a wedge

    Shared<MurkwellPlayerActionPress> showRadialAction;
    int prevIndex = 0;
    int currentIndex = 0;
    int numAbilitiesEnabled = 0;
    float wedgeWidthHelper = 0;  // degrees
    float mouseDeadzoneSize = 0; // pixels
    Tween scaleTween;
    bool isShowing = false;
    bool staysOpen = false; // when the control is let go
};

} // namespace murkwell
