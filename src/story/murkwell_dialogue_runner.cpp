#include "story/murkwell_dialogue_runner.h"

#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "engine/localisation/localisation.h"
#include "engine/reflection/type_builder.h"
#include "state/save_data.h"
#include "ui/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

void MurkwellDialogueRunner::OnCreated() { GameManager::Instance->DialogueRunner = this; }
void MurkwellDialogueRunner::OnDestroyed() { GameManager::Instance->DialogueRunner = nullptr; }

void MurkwellDialogueRunner::RepayDebt(const std::string& dockProgressType, Decimal amount) {
    if (dockProgressType != "GM_REPAYMENTS") return;
    GameManager& game = *GameManager::Instance;
    SaveData& save = *game.SaveData();
    if (amount == -1) amount = game.GameConfigData->rezazurAzerirDebt - save.RezazurAzerirRepayments();
    if (save.Funds() < amount) return;
    game.AddFunds(-amount);
    save.SetRezazurAzerirRepayments(save.RezazurAzerirRepayments() + amount);
    game.UI->ShowNotification(
        NotificationType::DEBT_REPAID, "notification.debt-adjusted",
        {"<color=#" + game.LanguageManager->GetColorCode(MurkwellColorTypeEnum::NEGATIVE) + ">-$" +
         FormatNumber(amount, "n2", Localisation::SelectedLocale()->numberFormat) + "</color>"});
}

void MurkwellDialogueRunner::Describe(TypeBuilder<MurkwellDialogueRunner>& type) {
    type.Base<engine::DialogueRunner>();
}

} // namespace murkwell
