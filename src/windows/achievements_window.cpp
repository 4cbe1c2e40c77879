/*
 * Fills a popup with one entry per achievement when the game services ask for it. The window
 * rebuilds its entries before it opens, and an entry hides the texts of a secret achievement until
 * it is earned. No entry is reused from one opening to the next, so what was earned meanwhile
 * shows the next time.
 */
#include "windows/achievements_window.h"

#include <algorithm>

#include "core/game_manager.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/selectable.h"
#include "engine/localisation/localised_text.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/game_services.h"
#include "platform/achievement_data.h"
#include "platform/achievement_manager.h"
#include "ui/controller_focus_grabber.h"

namespace murkwell {

void AchievementEntryUI::Show(const AchievementData& achievement, bool isEarned) {
    const bool isSecret = achievement.hidden && !isEarned;
    titleText->SetReference(isSecret ? hiddenTitle : achievement.Title());
    descriptionText->SetReference(isSecret ? hiddenDescription : achievement.Text());
    // An entry that isn't earned keeps the template's colour. Nothing sets that colour back, so
    // Show is meant for a fresh entry.
    if (isEarned) picture->SetColour(earnedColour);
}

void AchievementEntryUI::Describe(TypeBuilder<AchievementEntryUI>& type) {
    type.Base<Component>();
    type.Fields<&AchievementEntryUI::titleText, &AchievementEntryUI::descriptionText, &AchievementEntryUI::picture,
                &AchievementEntryUI::hiddenTitle, &AchievementEntryUI::hiddenDescription,
                &AchievementEntryUI::earnedColour>();
}

void AchievementsWindow::OnEnabled() { Listen(GameServices::onAchievementsAsked, &AchievementsWindow::Show); }

void AchievementsWindow::Show() {
    // Asked for again while open, the list would be torn down under the player's selection.
    if (isShowing) return;
    const AchievementManager& manager = *Game().AchievementManager;
    const auto isEarned = [&](const auto& achievement) { return manager.GetAchievementState(achievement); };
    auto achievements = manager.AllAchievements();
    // The partition returns the part that isn't earned, so its start is the number of those
    // earned: with 2 of 5 earned, others begins at index 2.
    const auto others = std::ranges::stable_partition(achievements, isEarned);
    const int earned = static_cast<int>(others.begin() - achievements.begin());

    // The old entries must be gone at once, or the focus below could land on one of them.
    DestroyChildrenNow(*entries);
    for (const auto& achievement : achievements) {
        Instantiate<AchievementEntryUI>(entryTemplate, entries)->Show(*achievement, isEarned(achievement));
    }
    countText->SetArguments({earned, static_cast<int>(achievements.size())});
    controllerFocusGrabber->SetSelectable(entries->GetInChildren<Selectable>(true));
    PopupWindow::Show();
}

void AchievementsWindow::Describe(TypeBuilder<AchievementsWindow>& type) {
    type.Base<PopupWindow>();
    type.Fields<&AchievementsWindow::entryTemplate, &AchievementsWindow::entries, &AchievementsWindow::countText,
                &AchievementsWindow::controllerFocusGrabber>();
}

} // namespace murkwell
