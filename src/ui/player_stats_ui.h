#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "items/item_enums.h"
#include "ui/harvestable_type_tag_ui.h"

namespace murkwell {

class SpatialItemData;

// Shows what the equipment makes of the boat, and what would change if the held piece were put where it is now.
class PlayerStatsUI final : public Component {
public:
    std::string _BoatSpeed, _BoatSpeedProjectedChange;
    std::string _FishingSpeed, _FishingSpeedProjectedChange;
    std::string _LightPower, _LightPowerProjectedChange;
    std::string _AberrationBonus, _AberrationBonusProjectedChange;

    void ToggleKeyTooltip();
    void ShowKeyTooltip() { SetKeyTooltipVisibility(true); }
    void HideKeyTooltip() { SetKeyTooltipVisibility(false); }
    void SetKeyTooltipVisibility(bool visible);
    void RefreshUI();

    static void Describe(TypeBuilder<PlayerStatsUI>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;

    void OnPlayerStatsChanged();
    void OnCanInstallHoveredItemChanged(bool canInstall, bool freeOfDamage);
    void OnItemHoveredChanged() { SetKeyTooltipVisibility(false); }
    void ForgetProjection();
    void Project(const SpatialItemData& item, bool works, float sign); // sign: 1 puts it in, -1 takes it out

    void RefreshTags();
    void WriteTexts();
    static void Show(const Ref<LocalisedText>& field, const std::string& value, const std::string& change);

    // Each has the value and its change as arguments.
    Ref<LocalisedText> boatSpeedTextField;
    Ref<LocalisedText> fishingSpeedTextField;
    Ref<LocalisedText> lightPowerTextField;
    Ref<LocalisedText> aberrationBonusTextField;
    std::vector<Ref<SceneObject>> aberrationBonusObjects;
    Dictionary<HarvestableType, Ref<HarvestableTypeTagUI>> harvestableTypeTags;
    Ref<SceneObject> keyTooltip;     // says what the tags mean
    Ref<Image> tooltipControlPrompt; // may be absent
    Asset<Sprite> openTooltipPromptIcon;
    Asset<Sprite> closeTooltipPromptIcon;

    float boatSpeedProjectedChange = 0; // knots, before research
    float fishingSpeedProjectedChange = 0;
    float lightPowerProjectedChange = 0; // lumens
    float aberrationBonusProjectedChange = 0;
};

} // namespace murkwell
