#pragma once

#include <string>
#include <vector>

#include "boat/zone_enum.h"
#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/canvas/selectable.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/tweens/tween.h"
#include "input/murkwell_player_action.h"
#include "items/item_data.h"

namespace murkwell {

class BasicButtonWrapper;
class ControlPromptIcon;
class EncyclopediaPage;
class HarvestableTypeTagUI;

// The book of all fish, in which the player leafs, jumps to regions by tabs, and lists only some kinds. Its layouts say
// how many pages lie side by side. It opens where it was closed, or at a fish that has just been discovered.
class FishCatalogue : public Component {
public:
    std::vector<Asset<FishItemData>> allFish;         // a species is numbered by its place here
    std::vector<Asset<FishItemData>> currentFishList; // those that the filter lets through
    int currentIndex = 0;                             // there, of the first species shown
    int totalPageCount = 0;                           // of openings, when two pages lie side by side
    int discoveredCount = 0;                          // among those listed

    void OnPrevPageActionPressed() { Turn(-1); }
    void OnNextPageActionPressed() { Turn(1); }
    void OnZoneButtonClicked(int i);
    void OnHarvestTypeButtonClicked(HarvestableType htype);
    void OnPageLinkRequested(Asset<FishItemData> fishItemData);

    static void Describe(TypeBuilder<FishCatalogue>& type);

protected:
    virtual std::vector<Ref<EncyclopediaPage>> Pages() const { return {leftPage}; }
    virtual float ZoneButtonPitch() const = 0; // from one tab to the next
    virtual void Trace(const std::string& message) const = 0;
    virtual void ShowWays(bool back, bool ahead);
    void OnCreated() override;

    Ref<EncyclopediaPage> leftPage;
    Ref<ControlPromptIcon> prevPageControlPromptIcon;
    Ref<ControlPromptIcon> nextPageControlPromptIcon;

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void GoOnFrom(const FishCatalogue& other);

    Shared<MurkwellPlayerActionPress> MakePageAction(const char* prompt, const Shared<InputAction>& control,
                                                     const Ref<ControlPromptIcon>& icon,
                                                     void (FishCatalogue::*pressed)());
    void AddFirstExpansion();
    void SetZoneButtonPositions();
    void SlideIn(const BasicButtonWrapper& button, float direction, int place);
    void Turn(int direction);
    Routine SelectFirstZoneButton();

    void ResetHarvestableTypesFilter();
    void RefreshHarvestTypeButtons();
    void FilterFishList();
    bool IsFiltered() const { return filteredTypes.size() != harvestTypes.size(); }
    bool IsWanted(HarvestableType type) const;

    void RefreshUI();
    void ShowCounts();
    void ShowPages();
    void RefreshZoneButtonPopoutPosition();
    int GetZoneButtonIndexByFishData(const FishItemData& fish) const; // -1 when none leads there
    int FirstFishBehind(int tab) const;                               // its place in the list, or -1
    int FishCount() const { return static_cast<int>(currentFishList.size()); }
    int PagesAtOnce() const { return static_cast<int>(Pages().size()); }

    static inline Ref<FishCatalogue> lastOpened; // fingers have a layout of their own

    std::vector<AssetReference<AudioClip>> turnSFX;
    Ref<LocalisedText> pageCountLocalizedText;
    Ref<LocalisedText> discoveryCountLocalizedText;
    Ref<SceneObject> prevPageGroup;
    Ref<SceneObject> nextPageGroup;
    float zoneButtonWidthIdle = 0;
    float zoneButtonWidthSelected = 0;
    std::vector<Ref<BasicButtonWrapper>> zoneButtons; // of the zones, then of hidden fish and of aberrations
    std::vector<Ref<BasicButtonWrapper>> harvestTypeButtons;
    std::vector<Ref<HarvestableTypeTagUI>> harvestTypeTags;
    Ref<BasicButtonWrapper> iceHarvestTypeButton;
    Ref<HarvestableTypeTagUI> iceHarvestTypeTag;
    Ref<BasicButtonWrapper> dlc1ZoneButton;
    ColourBlock harvestTypeActiveColorBlock;
    ColourBlock harvestTypeInactiveColorBlock;

    // In the order of their buttons.
    std::vector<ZoneEnum> zones{ZoneEnum::THE_MARROWS,    ZoneEnum::GALE_CLIFFS,  ZoneEnum::STELLAR_BASIN,
                                ZoneEnum::TWISTED_STRAND, ZoneEnum::DEVILS_SPINE, ZoneEnum::OPEN_OCEAN};
    std::vector<HarvestableType> harvestTypes{
        HarvestableType::COASTAL, HarvestableType::SHALLOW,  HarvestableType::OCEANIC,  HarvestableType::ABYSSAL,
        HarvestableType::HADAL,   HarvestableType::MANGROVE, HarvestableType::VOLCANIC, HarvestableType::CRAB};
    std::vector<HarvestableType> filteredTypes; // all of them when there is no filter
    int numZoneButtons = 5;                     // the last zone's tab
    int exoticTabIndex = 6;
    int aberrationTabIndex = 7;
    Shared<MurkwellPlayerActionPress> prevPageAction;
    Shared<MurkwellPlayerActionPress> nextPageAction;
    std::vector<Tween> slides;
};

} // namespace murkwell
