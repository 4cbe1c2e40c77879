#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/assets/object_template.h"
#include "engine/canvas/image.h"
#include "ui/tooltips/tooltip_section.h"

namespace murkwell {

class IUpgradeCost;
class ItemCountCondition;

// How much of one material there is, and how much is needed.
class TooltipUpgradeCostIcon final : public Component {
public:
    Ref<Image> image;
    Ref<Text> textField;

    // One for each material, by how much of it is laid in, in place of what the row shows. Returns the share laid in of
    // all of them.
    static float ShowAll(const IUpgradeCost& cost, const Asset<ObjectTemplate>& icon, const Ref<SceneObject>& row);

    static void Describe(TypeBuilder<TooltipUpgradeCostIcon>& type);

private:
    void Init(const ItemCountCondition& material, int laidIn);
};

// What an upgrade or a recipe takes.
class TooltipSectionUpgradeCost final : public TooltipSection {
public:
    void Init(const IUpgradeCost& cost);

    static void Describe(TypeBuilder<TooltipSectionUpgradeCost>& type);

private:
    Ref<Text> monetaryCostText;
    Ref<SceneObject> upgradeCostContainer;
    Asset<ObjectTemplate> upgradeCostIconPrefab;
};

} // namespace murkwell
