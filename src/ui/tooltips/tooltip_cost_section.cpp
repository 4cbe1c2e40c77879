#include "ui/tooltips/tooltip_cost_section.h"

#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "story/completed_grid_condition.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"
#include "upgrades/upgrade_cost.h"

namespace murkwell {

void TooltipUpgradeCostIcon::Init(const ItemData& item, int counted, int required) {
    const Colour colour = GameManager::Instance->LanguageManager->GetColor(
        counted < required ? MurkwellColorTypeEnum::NEGATIVE : MurkwellColorTypeEnum::NEUTRAL);
    image->SetSprite(item.itemTypeIcon);
    image->SetColour(colour);
    textField->SetText(std::to_string(counted) + "/" + std::to_string(required));
    textField->SetColour(colour);
}

void TooltipUpgradeCostIcon::Describe(TypeBuilder<TooltipUpgradeCostIcon>& type) {
    type.Base<Component>();
    type.Fields<&TooltipUpgradeCostIcon::image, &TooltipUpgradeCostIcon::textField>();
}

void TooltipSectionUpgradeCost::Init(const IUpgradeCost& cost) {
    DestroyChildrenNow(*upgradeCostContainer);
    const auto save = GameManager::Instance->SaveData();
    const auto grid = save->GetGridByKey(cost.GetGridKey());
    for (const auto& condition : cost.GetItemCost()) {
        const int counted = grid ? condition->CountItems(*grid) : 0;
        Instantiate<TooltipUpgradeCostIcon>(upgradeCostIconPrefab, upgradeCostContainer)
            ->Init(*condition->item, counted, condition->count);
    }
    const Decimal price = cost.GetMonetaryCost();
    monetaryCostText->object->Parent()->SetActive(price > 0); // with its label
    WriteValue(monetaryCostText, MoneyText(price), save->Funds() < price);
}

void TooltipSectionUpgradeCost::Describe(TypeBuilder<TooltipSectionUpgradeCost>& type) {
    type.Base<TooltipSection>();
    type.Fields<&TooltipSectionUpgradeCost::monetaryCostText, &TooltipSectionUpgradeCost::upgradeCostContainer,
                &TooltipSectionUpgradeCost::upgradeCostIconPrefab>();
}

} // namespace murkwell
