#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/audio/audio_clip.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace engine {
class Image;
class LocalisedText;
class Text;
} // namespace engine

namespace murkwell {

class BasicButtonWrapper;
class DeployableItemData;
class GridObject;
class GridUI;
class HarvestPOI;
class SerializedCrabPotPOIData;
class SlidePanel;

// Shows what a placed crab pot has caught, how long the pot will last and how deep it lies. The player can empty it and
// take it along.
class OccasionalGridPanel final : public Component {
public:
    Ref<SceneObject> container;
    Ref<murkwell::SlidePanel> slidePanel;
    Ref<GridUI> gridUI;
    Ref<LocalisedText> deployableNameTextField, durabilityTextField;
    Ref<BasicButtonWrapper> takeAllButton, pickupButton;
    Ref<Image> durabilityBar;
    Ref<Image> depthBar; // as long as the pot lies deep
    Ref<Image> depthBarIcon;
    float depthBarFullHeight = 0; // at a depth of 1
    Ref<Text> depthBarText;
    float depthBarIconOffsetY = 0; // by which the bar ends earlier
    AssetReference<AudioClip> openSFX;

    void Show(Ref<HarvestPOI> harvestPOI);
    void Hide();
    void TryRepairCurrentCrabPot(); // the one that it shows
    void RefreshDurabilityUI();
    void RefreshButtonValidity();
    void EmptyDeployableIntoInventory();
    void RemoveDeployable();

    static void Describe(TypeBuilder<OccasionalGridPanel>& type);

private:
    void OnEnabled() override;

    void CountNewCatches();
    void ShowDepth();
    bool IsDeployed() const;
    void PickUp(const IntVector3& place); // into the hold
    void OnShowFinish();
    void OnHideStart();
    void OnHideFinish();
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
    void OnItemRemovedFromCursor();
    void OnTakeAllButtonClicked();
    void OnPickupButtonClicked();

    Ref<HarvestPOI> harvestPOI;
    Shared<SerializedCrabPotPOIData> placedPOIData; // none while it is closed
    Asset<DeployableItemData> deployableItemData;
};

} // namespace murkwell
