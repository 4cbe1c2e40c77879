#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/async/routine.h"
#include "engine/canvas/event_handlers.h"
#include "engine/canvas/rect_transform.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "ui/tooltips/tooltip_mode.h"

namespace murkwell {

class AbilityData;
class NonSpatialItemInstance;
class RecipeData;
class SpatialItemData;
class UpgradeData;

// Lies on something that has a tooltip, and asks for it while that is selected or pointed at. The classes below say
// what it tells of; whoever owns one fills it first.
class TooltipRequester : public Component,
                         public SelectHandler,
                         public DeselectHandler,
                         public PointerEnterHandler,
                         public PointerExitHandler {
public:
    bool forceTooltipIntoAnchoredPosition = false; // on phones: at its fixed place, not beside the focus frame
    Ref<RectTransform> overrideAttachPoint;        // the tooltip lies beside this one instead
    bool besidePanel = false;                      // or beside the whole panel, and leaves its other parts free

    void OnSelect(const CanvasEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnDeselect(const CanvasEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnForceDeselect(); // takes the tooltip away whosever it is

    static void Describe(TypeBuilder<TooltipRequester>& type);

protected:
    void OnCreated() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void Request();

private:
    void RequestClear();
    Routine CheckStillActivePostDeselect();
    bool KeepsTooltip() const;
};

class SpatialItemTooltipRequester final : public TooltipRequester {
public:
    Asset<murkwell::SpatialItemData> SpatialItemData;
    murkwell::TooltipMode TooltipMode = murkwell::TooltipMode::NONE;
    Asset<murkwell::RecipeData> RecipeData; // may be absent

    static void Describe(TypeBuilder<SpatialItemTooltipRequester>& type);
};

class NonSpatialItemTooltipRequester final : public TooltipRequester {
public:
    Shared<murkwell::NonSpatialItemInstance> NonSpatialItemInstance;

    static void Describe(TypeBuilder<NonSpatialItemTooltipRequester>& type);
};

class UpgradeTooltipRequester final : public TooltipRequester {
public:
    Asset<UpgradeData> upgradeData;

    static void Describe(TypeBuilder<UpgradeTooltipRequester>& type);
};

class TextTooltipRequester final : public TooltipRequester {
public:
    LocalisedString localizedTitleKey;
    LocalisedString localizedDescriptionKey;
    Colour titleTextColor{1, 1, 1, 1};
    Colour descriptionTextColor{1, 1, 1, 1};
    Asset<Sprite> icon; // not shown

    static void Describe(TypeBuilder<TextTooltipRequester>& type);
};

// Has no tooltip while the player holds an item.
class AbilityTooltipRequester final : public TooltipRequester {
public:
    Asset<AbilityData> abilityData;
    Asset<murkwell::RecipeData> RecipeData; // may be absent

    void OnSelect(const CanvasEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;

    static void Describe(TypeBuilder<AbilityTooltipRequester>& type);
};

} // namespace murkwell
