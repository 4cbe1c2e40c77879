/*
 * Shows what an upgrade or recipe costs: a row with one icon for each material, and the price in
 * money. Materials are counted in the grid that the cost names, and the price is compared with the
 * funds in the record. The row is built afresh on each call, so icons of an earlier cost do not
 * pile up.
 */
#include "ui/tooltips/tooltip_cost_section.h"

#include <algorithm>

#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "story/completed_grid_condition.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"
#include "upgrades/upgrade_cost.h"

namespace murkwell {

float TooltipUpgradeCostIcon::ShowAll(const IUpgradeCost& cost, const Asset<ObjectTemplate>& icon,
                                      const Ref<SceneObject>& row) {
    DestroyChildrenNow(*row);
    const auto grid = Record().GetGridByKey(cost.GetGridKey());
    int laidIn = 0;
    int wanted = 0;
    for (const auto& material : cost.GetItemCost()) {
        // Without a grid for the key, nothing is laid in yet and each material counts as 0.
        const int counted = grid ? material->CountItems(*grid) : 0;
        Instantiate<TooltipUpgradeCostIcon>(icon, row)->Init(*material, counted);
        // Capped so that a surplus of one material can't make up for a lack of another. With 5
        // needed of each of two, and 8 and 2 laid in, the share is (5 + 2) / 10, or 0.7. The first
        // icon still gets the full 8.
        laidIn += std::min(counted, material->count);
        wanted += material->count;
    }
    // A cost without materials gives 0 / 1, so 0 and no division by zero.
    return static_cast<float>(laidIn) / static_cast<float>(std::max(wanted, 1));
}

void TooltipUpgradeCostIcon::Init(const ItemCountCondition& material, int laidIn) {
    const Colour colour =
        ColourOf(laidIn < material.count ? MurkwellColorTypeEnum::NEGATIVE : MurkwellColorTypeEnum::NEUTRAL);
    image->SetSprite(material.item->itemTypeIcon);
    image->SetColour(colour);
    textField->SetText(std::to_string(laidIn) + "/" + std::to_string(material.count));
    textField->SetColour(colour);
}

void TooltipUpgradeCostIcon::Describe(TypeBuilder<TooltipUpgradeCostIcon>& type) {
    type.Base<Component>();
    type.Fields<&TooltipUpgradeCostIcon::image, &TooltipUpgradeCostIcon::textField>();
}

void TooltipSectionUpgradeCost::Init(const IUpgradeCost& cost) {
    TooltipUpgradeCostIcon::ShowAll(cost, upgradeCostIconPrefab, upgradeCostContainer);
    const Decimal price = cost.GetMonetaryCost();
    // The flag is set when the money falls short; funds equal to the price are enough.
    WriteValue(monetaryCostText, MoneyText(price), Record().Funds() < price);
}

void TooltipSectionUpgradeCost::Describe(TypeBuilder<TooltipSectionUpgradeCost>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionUpgradeCost::monetaryCostText, &TooltipSectionUpgradeCost::upgradeCostContainer,
                &TooltipSectionUpgradeCost::upgradeCostIconPrefab>();
}

} // namespace murkwell
