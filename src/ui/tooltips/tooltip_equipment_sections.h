/*
 * Declares the tooltip sections for equipment, which share the text and damage helpers of
 * TooltipSection. Each is filled through its own Init, and those that take an instance as a plain
 * pointer accept null for an item that exists only as data. Sections that list catchable types
 * share one base for the tags and the aberration bonus. The Ref fields are the scene parts that
 * the Init methods write to or switch on and off.
 */
#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/canvas/rect_transform.h"
#include "engine/localisation/localised_string.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/dictionary.h"
#include "engine/objects/shared.h"
#include "items/item_enums.h"
#include "ui/tooltips/tooltip_section.h"

namespace murkwell {

class EngineItemData;
class GadgetItemData;
class HarvestableTypeTagUI;
class HarvesterItemData;
class LightItemData;
class RodItemData;

// How long it takes to install, and whether it works.
class TooltipSectionEquipmentDetails final : public TooltipSection {
public:
    // Takes shared ownership, since Refresh reads the instance again whenever the player's damage
    // changes.
    void Init(const Shared<SpatialItemInstance>& instance);

    static void Describe(TypeBuilder<TooltipSectionEquipmentDetails>& type);

private:
    void OnEnabled() override;
    void Refresh();

    Ref<SceneObject> installTimeContainer;
    Ref<Text> installTimeTextField;
    Ref<Text> operationalStatusTextField;
    Ref<LocalisedText> operationalStatusLocalizedString;
    // Empty until Init; Refresh does nothing while it is.
    Shared<SpatialItemInstance> spatialItemInstance;
};

// Base of those that list what a piece of equipment catches.
class TooltipSectionWithTypes : public TooltipSection {
public:
    static void Describe(TypeBuilder<TooltipSectionWithTypes>& type);

protected:
    void ShowTypes(const std::vector<HarvestableType>& types, bool isAdvanced) const;
    void ShowAberrationBonus(const HarvesterItemData& item) const;

    // Protected, not private, because the rod section switches it off itself for a mystery.
    Ref<SceneObject> aberrationBonusContainer;

private:
    std::vector<Ref<RectTransform>> containersToAdjustHeightByRow; // two tags lie in a row
    float heightPerTagRow = 0;
    Ref<SceneObject> tagContainer;
    // Their number is the limit of types that can be shown at once.
    std::vector<Ref<HarvestableTypeTagUI>> tags;
    Ref<Text> aberrationBonusTextField;
};

class TooltipSectionRodDetails final : public TooltipSectionWithTypes {
public:
    // With a null instance the rod counts as undamaged. MYSTERY leaves only the types visible.
    void Init(const RodItemData& rod, const SpatialItemInstance* instance, TooltipMode mode);

    static void Describe(TypeBuilder<TooltipSectionRodDetails>& type);

private:
    Ref<Text> fishingSpeedValueTextField;
    Ref<SceneObject> fishingSpeedContainer;
};

// The salvage crane.
class TooltipSectionMurkwellDetails final : public TooltipSection {
public:
    void Init();

    static void Describe(TypeBuilder<TooltipSectionMurkwellDetails>& type);

private:
    Ref<HarvestableTypeTagUI> harvestableTypeTagUI;
};

class TooltipSectionEngineDetails final : public TooltipSection {
public:
    void Init(const EngineItemData& engine, const SpatialItemInstance* instance, TooltipMode mode);

    static void Describe(TypeBuilder<TooltipSectionEngineDetails>& type);

private:
    Ref<Text> speedTextField;
    Ref<SceneObject> speedContainer;
};

class TooltipSectionLightDetails final : public TooltipSection {
public:
    // Takes no mode, so lumens and range are written for every light it is given.
    void Init(const LightItemData& light, const SpatialItemInstance* instance);

    static void Describe(TypeBuilder<TooltipSectionLightDetails>& type);

private:
    Ref<Text> lumensTextField;
    Ref<Text> rangeTextField;
};

// What a gadget adds, and what all of its kind add together.
class TooltipSectionGadgetDetails final : public TooltipSection {
public:
    void Init(const GadgetItemData& gadget, const SpatialItemInstance* instance);

    static void Describe(TypeBuilder<TooltipSectionGadgetDetails>& type);

private:
    Ref<LocalisedText> localizedEffectNameField;
    Ref<Text> thisMagnitudeTextField;
    Ref<Text> totalMagnitudeTextField;
    // On only while the total exceeds what this gadget shows for itself.
    Ref<SceneObject> totalMagnitudeSection;
    // Needs an entry for each effect in use; Init logs an error for one that it cannot find.
    Dictionary<GadgetEffect, LocalisedString> gadgetEffectNames;
};

} // namespace murkwell
