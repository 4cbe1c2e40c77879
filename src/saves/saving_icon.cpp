/*
 * Fades the icon in when the save manager starts a save and out when it is done.
 */
#include "saves/saving_icon.h"

#include "core/game_manager.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_manager.h"

namespace murkwell {
namespace {

constexpr float iconFadeSeconds = 0.35f;

}

void SavingIcon::OnCreated() {
    canvasGroup->SetAlpha(0);
    Game().SaveManager->OnSaveStart.Add(this, &SavingIcon::ShowSpinner);
    Game().SaveManager->OnSaveComplete.Add(this, &SavingIcon::HideSpinner);
}

void SavingIcon::ShowSpinner() {
    // A fade-out from the save before may still be waiting, and would hide the icon during this
    // one.
    fadeTween.Kill();
    fadeTween = TweenAlpha(*canvasGroup, 1, iconFadeSeconds).Unscaled();
}

// With the delay the icon is gone about 1.35 seconds after the save.
void SavingIcon::HideSpinner() { fadeTween = TweenAlpha(*canvasGroup, 0, iconFadeSeconds).Delay(1).Unscaled(); }

void SavingIcon::Describe(TypeBuilder<SavingIcon>& type) {
    type.Base<Component>();
    type.Fields<&SavingIcon::canvasGroup>();
}

} // namespace murkwell
