#pragma once

#include <string>
#include <vector>

#include "abilities/ability_data.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MurkwellPlayerActionPress;
class SpatialItemData;
class SpatialItemInstance;

// A power of the boat. Abilities override Activate and Deactivate, and call these when they have done their own part;
// Activate expects isActive to be set by then.
class Ability : public Component {
public:
    Asset<murkwell::AbilityData> AbilityData;
    AssetReference<AudioClip> swapItemSFXReference;
    Event<int> ItemCountChanged; // for those that hold items
    bool isActive = false;
    bool Locked = false; // a world event works it

    Shared<MurkwellPlayerActionPress> CycleItemPrevAction;
    Shared<MurkwellPlayerActionPress> CycleItemNextAction;
    std::vector<Asset<SpatialItemData>> UniqueItemDatasUsedByAbility; // the kinds that it can use up now
    Asset<SpatialItemData> CurrentlySelectedItem;

    bool IsActive() const { return isActive; }

    virtual void Init();
    virtual void OnItemInventoryChanged(Asset<SpatialItemData> /*spatialItemData*/) {}
    virtual void RefreshItemCyclingCollection() {}
    virtual int GetItemCount() { return 0; }
    virtual bool Activate();
    virtual void Deactivate();

    void CycleItemPrev() { CycleItem(-1); }
    void CycleItemNext() { CycleItem(1); }
    virtual void CycleItem(int direction); // 0 after a change of the kinds
    bool GetOwnsAdvancedVersion() const;
    AssetReference<AudioClip> GetActivateSFX() const { return CurrentVersion().castSFX; }
    AssetReference<AudioClip> GetDeactivateSFX() const { return CurrentVersion().deactivateSFX; }
    void SaveAbilityState(bool state);

    static void Describe(TypeBuilder<Ability>& type);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

    const murkwell::AbilityData& CurrentVersion() const; // the advanced one, if the player has it
    static void PlaySound(const AssetReference<AudioClip>& sound, float volume = 1);
    // Of these items, in their order.
    static std::vector<Asset<SpatialItemData>> KindsOf(const std::vector<Shared<SpatialItemInstance>>& items);
    static void SortById(std::vector<Asset<SpatialItemData>>& kinds);
    void PointAt(const Asset<SpatialItemData>& kind); // selected by the next CycleItem(0)

private:
    bool IsCurrentlySelected() const;
    void RestoreToggleState();
    void MakeExitActions();
    void OnExitPressComplete();
    void MakeCycleActions();
    void OnPlayerAbilitySelected(Asset<murkwell::AbilityData> abilityData);
    void OnInputActionLayerChanged(ActionLayer layer);
    void OnRadialMenuShowingToggled(bool showing);

    Shared<MurkwellPlayerActionPress> exitAbilityAction;
    Shared<MurkwellPlayerActionPress> exitAbilityActionSecondary;
    bool isInit = false;
    bool isSelected = false; // in the radial menu
    int currentlySelectedItemIndex = 0;
    double timeOfLastRelease = 0;
};

} // namespace murkwell
