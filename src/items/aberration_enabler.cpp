/*
 * Waits for day changes and, once it is late enough, writes to the save that aberrations can be
 * caught, then switches its own object off.
 */
#include "items/aberration_enabler.h"

#include "core/game_config_data.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void AberrationEnabler::OnEnabled() {
    // A save that already allows them needs no listener.
    if (Record().CanCatchAberrations()) return;
    Listen(Events().OnDayChanged, &AberrationEnabler::OnDayChanged);
}

void AberrationEnabler::OnDayChanged(int day) {
    // The change comes a day early: with a start day of 5, day 4 passes.
    if (day < Config().aberrationStartDay - 1) return;
    Record().SetCanCatchAberrations(true);
    object->SetActive(false);
}

void AberrationEnabler::Describe(TypeBuilder<AberrationEnabler>& type) { type.Base<Component>(); }

} // namespace murkwell
