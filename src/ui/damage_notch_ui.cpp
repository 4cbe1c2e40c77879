/*
 * Draws a row of notches from the damaged slots in the save record and the damage threshold of the
 * boat. Refresh works out the whole row anew each time, so it can run at any event and in any
 * order.
 */
#include "ui/damage_notch_ui.h"

#include "boat/player_stats.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/game_manager.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void DamageNotchUI::OnEnabled() {
    Refresh();
    Listen(Events().OnPlayerDamageChanged, &DamageNotchUI::Refresh);
    // A Refresh that found no boat has drawn nothing, and this gives it another chance.
    Listen(ApplicationEvents::Instance->OnGameLoaded, &DamageNotchUI::Refresh);
}

void DamageNotchUI::Refresh() {
    if (!Game().PlayerStats) return; // the boat comes after the screen
    const int damage = Record().GetNumberOfDamagedSlots();
    const int threshold = Game().PlayerStats->DamageThreshold;
    for (int notch = 0; notch < static_cast<int>(notchImages.size()); ++notch) {
        // With a threshold of 4 and a damage of 2, notches 0 and 1 are filled, 2 and 3 are empty
        // and the others are hidden. The row never grows beyond the images it was given.
        notchImages[notch]->object->SetActive(notch < threshold);
        notchImages[notch]->SetSprite(notch < damage ? filledImage : emptyImage);
    }
}

void DamageNotchUI::Describe(TypeBuilder<DamageNotchUI>& type) {
    type.Base<Component>();
    type.Fields<&DamageNotchUI::notchImages, &DamageNotchUI::filledImage, &DamageNotchUI::emptyImage>();
}

} // namespace murkwell
