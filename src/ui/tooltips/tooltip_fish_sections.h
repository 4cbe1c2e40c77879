#pragma once

#include "core/prelude.h"
#include "ui/tooltips/tooltip_section.h"

namespace murkwell {

class FishItemData;
class FishItemInstance;
class HarvestableTypeTagUI;

// How large and how fresh a fish is, and where it lives.
class TooltipSectionFishDetails final : public TooltipSection {
public:
    void Init(const FishItemInstance& fish);

    static void Describe(TypeBuilder<TooltipSectionFishDetails>& type);

private:
    void ShowFreshness(const FishItemInstance& fish) const;
    void ShowSize(const FishItemInstance& fish, const FishItemData& data) const;

    Ref<Text> sizeString;
    Ref<Text> freshnessString;
    Ref<SceneObject> catchDepthContainer;
    Ref<Text> catchDepthString;
    Ref<SceneObject> harvestableTypeContainer;
    Ref<HarvestableTypeTagUI> harvestableTypeTagUI;
    bool showFreshnessRaw = false;
};

// What catches a fish that the player still looks for.
class TooltipSectionFishHarvestDetails final : public TooltipSection {
public:
    void Init(const FishItemData& fish);

    static void Describe(TypeBuilder<TooltipSectionFishHarvestDetails>& type);

private:
    Ref<SceneObject> harvestableTypeContainer;
    Ref<HarvestableTypeTagUI> harvestableTypeTagUI;
    Ref<SceneObject> rodIcon;
    Ref<SceneObject> potIcon;
    Ref<SceneObject> netIcon;
};

} // namespace murkwell
