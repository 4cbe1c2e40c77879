/*
 * Shows how much of the debt is repaid, or hides the whole container. Init decides between the
 * two, and a change of language writes the amount again.
 */
#include "docks/dock_progress_ui.h"

#include "core/managers.h"
#include "docks/dock_data.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/debt.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "texts/number_text.h"

namespace murkwell {

void DockProgressUI::OnEnabled() { Listen(Localisation::onLocaleChanged, &DockProgressUI::WriteRemainingDebt); }

void DockProgressUI::Init(const DockData& dockData) {
    // Three things must hold: the dock shows repayments, the save says the debt was introduced,
    // and something is still owed. A debt of 0 therefore hides the display instead of showing a
    // full bar.
    const bool isInDebt = Record().GetBoolVariable("gm-debt-introduced", false) && RemainingDebt() > 0;
    if (dockData.dockProgressType == DockProgressType::GM_REPAYMENTS && isInDebt) return ShowRepayments(dockData);
    Hide();
}

void DockProgressUI::ShowRepayments(const DockData& dockData) {
    WriteRemainingDebt();
    progressTitleLocalizeString->SetReference(LanguageManager::STRING_TABLE, dockData.progressTitleLocalizationKey);
    progressValueLocalizeString->SetReference(LanguageManager::STRING_TABLE, dockData.progressValueLocalizationKey);
    progressImage->SetFillAmount(RepaidShareOfDebt().ToFloat());
    // The effect is set to its start while the container is still inactive, so it does not appear
    // for a moment in its former state.
    transitionEffect->SetEffectFactor(0);
    container->SetActive(true);
    transitionEffect->Show();
}

void DockProgressUI::WriteRemainingDebt() {
    // The amount goes in as finished text, so it has to be made again for a new language and not
    // merely refreshed.
    progressValueLocalizeString->SetArguments({MoneyText(RemainingDebt())});
    progressValueLocalizeString->Refresh();
}

void DockProgressUI::Hide() { container->SetActive(false); }

void DockProgressUI::Describe(TypeBuilder<DockProgressUI>& type) {
    type.Base<Component>();
    type.Fields<&DockProgressUI::container, &DockProgressUI::progressTitleLocalizeString,
                &DockProgressUI::progressValueLocalizeString, &DockProgressUI::progressImage,
                &DockProgressUI::transitionEffect>();
}

} // namespace murkwell
