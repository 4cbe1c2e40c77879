/*
 * Draws one ability from what the ability manager reports, redrawing when abilities change and
 * switching the active sprite when this ability is toggled. The cooldown fill and the disabled
 * layer are left to the owner, who sets them from outside.
 */
#include "abilities/ability_icon.h"

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void AbilityIcon::OnEnabled() {
    Listen(Events().OnPlayerAbilityToggled, &AbilityIcon::OnPlayerAbilityToggled);
    Listen(Events().OnPlayerAbilitiesChanged, &AbilityIcon::OnPlayerAbilitiesChanged);
    // Redraws from the manager's present state instead of waiting for the next event.
    if (abilityData) OnPlayerAbilitiesChanged();
}

void AbilityIcon::SetAbility(const Asset<AbilityData>& ability) {
    const PlayerAbilityManager& abilities = Abilities();
    abilityData = ability;
    // Shows the ability as ready until the owner sets another fill; the ability bar does so at its
    // next cooldown check.
    UpdateCooldownFill(1);
    icon->SetEnabled(bool(ability));
    // The picture is that of the owned version, while abilityData keeps the ability that was
    // passed in, which toggle events are compared with.
    if (ability) icon->SetSprite(abilities.GetOwnedVersion(ability)->icon);
    RefreshAbilityStateUI(abilities.GetIsAbilityActive(ability));
}

void AbilityIcon::OnPlayerAbilityToggled(Asset<AbilityData> ability, bool active) {
    if (ability == abilityData) RefreshAbilityStateUI(active);
}

void AbilityIcon::RefreshAbilityStateUI(bool active) { activeIcon->SetSprite(active ? activeSprite : inactiveSprite); }
void AbilityIcon::SetDisabledEntirely(bool disabled) { disabledLayer->SetActive(disabled); }

void AbilityIcon::Describe(TypeBuilder<AbilityIcon>& type) {
    type.Base<Component>();
    type.Fields<&AbilityIcon::icon, &AbilityIcon::cooldownFillIcon, &AbilityIcon::disabledLayer,
                &AbilityIcon::activeIcon, &AbilityIcon::activeSprite, &AbilityIcon::inactiveSprite>();
}

} // namespace murkwell
