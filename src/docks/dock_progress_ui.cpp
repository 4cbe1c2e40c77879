#include "docks/dock_progress_ui.h"

#include <algorithm>

#include "core/game_config_data.h"
#include "core/game_manager.h"
#include "docks/dock_data.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"

namespace murkwell {

void DockProgressUI::OnEnabled() {
    progressImage->SetColour(GameManager::Instance->LanguageManager->GetColor(MurkwellColorTypeEnum::POSITIVE));
}

void DockProgressUI::Init(const DockData& dockData) {
    const auto save = GameManager::Instance->SaveData();
    const bool isInDebt = save->GetBoolVariable("gm-debt-introduced", false) &&
                          save->RezazurAzerirRepayments() < GameManager::Instance->GameConfigData->rezazurAzerirDebt;
    if (dockData.dockProgressType == DockProgressType::GM_REPAYMENTS && isInDebt) return ShowRepayments(dockData);
    Hide();
}

void DockProgressUI::ShowRepayments(const DockData& dockData) {
    const Decimal debt = GameManager::Instance->GameConfigData->rezazurAzerirDebt;
    const Decimal repaid = GameManager::Instance->SaveData()->RezazurAzerirRepayments();
    const Decimal remaining(std::clamp((debt - repaid).ToFloat(), 0.0f, debt.ToFloat()));
    const auto& numbers = Localisation::SelectedLocale()->numberFormat;
    progressValueLocalizeString->SetArguments({"$" + FormatNumber(remaining, "n2", numbers)});
    progressTitleLocalizeString->SetReference(LanguageManager::STRING_TABLE, dockData.progressTitleLocalizationKey);
    progressValueLocalizeString->SetReference(LanguageManager::STRING_TABLE, dockData.progressValueLocalizationKey);
    progressImage->SetFillAmount((repaid / debt).ToFloat());
    transitionEffect->SetEffectFactor(0);
    container->SetActive(true);
    transitionEffect->Show();
}

void DockProgressUI::Hide() { container->SetActive(false); }

void DockProgressUI::Describe(TypeBuilder<DockProgressUI>& type) {
    type.Base<Component>();
    type.Fields<&DockProgressUI::container, &DockProgressUI::progressTitleLocalizeString,
                &DockProgressUI::progressValueLocalizeString, &DockProgressUI::progressImage,
                &DockProgressUI::transitionEffect>();
}

} // namespace murkwell
