/*
 * Runs the panel in which an upgrade's materials are gathered and the upgrade is bought. Show
 * stores the upgrade, previews it and attaches the handlers; Hide ends the preview and detaches
 * them. Two things are kept current: OnStateChanged decides whether the button can be pressed, and
 * OnPlayerFundsChanged colours the price. A purchase passes its own checks before the upgrade is
 * added and the exit event is raised.
 */
#include "windows/upgrade_grid_panel.h"

#include "core/custom_debug.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/localisation/localised_text.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_manager.h"
#include "saves/save_data.h"
#include "texts/number_text.h"
#include "ui/basic_button_wrapper.h"
#include "ui/interface_sound.h"
#include "ui/slide_panel.h"
#include "ui/tooltips/tooltip_cost_section.h"
#include "ui/ui_controller.h"
#include "upgrades/upgrade_data.h"
#include "upgrades/upgrade_manager.h"

namespace murkwell {
namespace {

// A new hull takes the cargo over as it is, and brings overflow of its own.
const char* ReasonAgainst(const UpgradeData& upgradeData) {
    // Null means that nothing stands against the purchase, which holds at once for an upgrade that
    // is not a hull. Damage is reported ahead of overflow, so a player with both sees the damage
    // message first.
    if (!dynamic_cast<const HullUpgradeData*>(&upgradeData)) return nullptr;
    const SaveData& save = Record();
    if (save.GetNumberOfDamagedSlots() > 0) return "notification.upgrade-hull-damaged";
    return save.OverflowStorage().spatialItems.empty() ? nullptr : "notification.upgrade.items-in-overflow";
}

} // namespace

void UpgradeGridPanel::Show(Asset<UpgradeData> newUpgradeData) {
    QuestGridPanel::Show(newUpgradeData->gridConfig, true);
    upgradeData = std::move(newUpgradeData);
    // Needs upgradeData, so it may come only after the assignment above.
    OnStateChanged();
    bottomButton->OnClick.Add(this, &UpgradeGridPanel::OnPurchaseButtonClicked);
    Events().TriggerUpgradePreviewed(upgradeData);
    Events().OnPlayerFundsChanged.Add(this, &UpgradeGridPanel::OnPlayerFundsChanged);
    // Sets the price text at once, as the event speaks only when the funds change.
    OnPlayerFundsChanged(Record().Funds(), 0);
    localizedDescriptionField->SetReference(upgradeData->descriptionKey.With(NumbersOf(*upgradeData)));
}

void UpgradeGridPanel::Hide() {
    // An empty upgrade tells the listeners that nothing is previewed any more.
    Events().TriggerUpgradePreviewed({});
    Events().OnPlayerFundsChanged.Remove(this, &UpgradeGridPanel::OnPlayerFundsChanged);
    bottomButton->OnClick.Remove(this, &UpgradeGridPanel::OnPurchaseButtonClicked);
    bottomButton->SetInteractable(false);
    QuestGridPanel::Hide();
}

void UpgradeGridPanel::OnPlayerFundsChanged(Decimal total, Decimal /*change*/) {
    const Decimal& price = upgradeData->monetaryCost;
    // Exact money is enough: with a price of 200, funds of 200 give the normal text and 199 the
    // negative colour.
    const bool isAffordable = total >= price;
    bottomButton->localizedString->SetArguments(
        {isAffordable ? MoneyText(price) : MoneyText(price, MurkwellColorTypeEnum::NEGATIVE)});
    bottomButton->localizedString->Refresh();
}

void UpgradeGridPanel::OnStateChanged() {
    QuestGridPanel::OnStateChanged();
    // All three must hold: the grid is complete, no grid work is under way and the funds cover the
    // price.
    const bool canBuy =
        result == QuestGridResult::COMPLETE && !Grids().IsAtWork() && Record().Funds() >= upgradeData->monetaryCost;
    bottomButton->SetInteractable(canBuy);
    TooltipUpgradeCostIcon::ShowAll(*upgradeData, materialIconTemplate, materialIcons);
    CustomDebug::EditorLog("[UpgradeGridPanel] OnStateChanged(): " + Written(canBuy));
}

void UpgradeGridPanel::OnPurchaseButtonClicked() {
    // A click while the panel is not showing is dropped before anything is checked or bought.
    if (!SlidePanel->isShowing) return;
    if (const char* reason = ReasonAgainst(*upgradeData)) {
        return Screens().ShowNotification(NotificationType::ERROR, reason);
    }
    // Asked again at the click, because a change of funds alone rewrites the price text but not
    // the state of the button.
    if (Record().Funds() < upgradeData->monetaryCost) return;
    Game().UpgradeManager->AddUpgrade(upgradeData, false);
    PlayInterfaceSound(upgradeCompleteSFX);
    ExitEvent.Raise(static_cast<int>(QuestGridResult::COMPLETE));
}

void UpgradeGridPanel::Describe(TypeBuilder<UpgradeGridPanel>& type) {
    type.Base<QuestGridPanel>();
    type.Fields<&UpgradeGridPanel::upgradeCompleteSFX, &UpgradeGridPanel::bottomButton,
                &UpgradeGridPanel::localizedDescriptionField, &UpgradeGridPanel::materialIcons,
                &UpgradeGridPanel::materialIconTemplate>();
}

} // namespace murkwell
