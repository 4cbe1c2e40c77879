#pragma once

#include <string>
#include <vector>

#include "abilities/ability_data.h"
#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class Animator;
class LocalisedText;
} // namespace engine

namespace murkwell {

class BasicButtonWrapper;
class ControlPromptIcon;
class HarvestableItemData;
class HarvestableTypeTagUI;
class HarvestPOI;
class MapStampConfig;
class MurkwellPlayerActionPress;
class SpyglassMapStamp;
struct SerializedMapStamp;

// What the player sees through the spyglass: what lives at the spot in the middle, and all that he has marked on the
// map. With the advanced one he marks spots from here.
class SpyglassUI final : public Component {
public:
    bool isAbilityActive = false;

    bool IsSpyglassActive() const { return isAbilityActive; }
    void SetFocusedHarvestPOI(Ref<HarvestPOI> spot); // or none
    void RefreshUI();
    // Also tells who has missed its events.
    static bool IsInUse();

    static void Describe(TypeBuilder<SpyglassUI>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;

    void OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active);
    void OnPlayerAbilitiesChanged(Asset<AbilityData> ability);
    void RefreshPromptStyle();

    void ShowItem(const HarvestableItemData& item);
    void ScaleByDistance();
    void ShowConflictingStamp(bool show);

    // Marks.
    bool CanBePinned() const;
    void OfferPin(bool offer);
    void OnPressTogglePin();
    void RefreshPinImage();
    void AddStamps();
    void RemoveAllStamps();
    void AddMapStamp(const SerializedMapStamp& stamp);
    Ref<SpyglassMapStamp> AddHarvestPOIMarker(const std::string& id); // none for an unknown spot
    void RemoveHarvestPOIMarker(const std::string& id);
    Ref<SpyglassMapStamp> FindMarker(const std::string& id) const;

    Ref<SceneObject> container; // lies over the spot
    Ref<SceneObject> advancedBehaviourContainer;
    Ref<ControlPromptIcon> pinPrompt;
    Ref<Image> togglePinImage;
    Asset<Sprite> pinImage;
    Asset<Sprite> unpinImage;
    Ref<SceneObject> crosshairContainer;
    Ref<Image> crosshairXImage;
    Ref<Image> crosshairYImage;
    Asset<Sprite> basicCrosshairImage;
    Asset<Sprite> advancedCrosshairImage;
    Ref<LocalisedText> itemNameString;
    Ref<Image> itemImage;
    Ref<Image> invalidEquipmentImage;
    Asset<Sprite> hiddenItemSprite;
    Ref<HarvestableTypeTagUI> harvestableTypeTagUI;
    Asset<AbilityData> spyglassAbilityData;
    Asset<AbilityData> advancedSpyglassAbilityData;
    Ref<Animator> animator;
    LocalisedString obscuredString; // the name of what was never caught
    float scaleMin = 1;             // at farThreshold and beyond
    float scaleMax = 1;
    float closeThreshold = 0; // metres
    float farThreshold = 0;
    Ref<CanvasGroup> stampCanvasGroup;
    Ref<SceneObject> stampContainer;
    Asset<ObjectTemplate> stampTemplate;
    Asset<MapStampConfig> config;
    AssetReference<AudioClip> advancedSpyglassAddMarker;
    AssetReference<AudioClip> advancedSpyglassRemoveMarker;
    Ref<BasicButtonWrapper> AddMarkerButton; // for fingers
    Ref<Image> AddMarkerButtonIcon;
    Ref<LocalisedText> localizedButtonText;
    LocalisedString placeMapPinTag;
    LocalisedString removeMapPinTag;

    Shared<MurkwellPlayerActionPress> togglePinAction;
    std::vector<Ref<SpyglassMapStamp>> instantiatedStamps;
    Ref<HarvestPOI> focusedHarvestPOI;
    std::string focusedHarvestPOIID; // empty when none is
    bool hasAdvancedSpyglass = false;
    bool isHarvestPOICurrentlyPinned = false;
    Ref<SpyglassMapStamp> conflictingStamp; // hidden, since the spot's own view is in its place
};

} // namespace murkwell
