/*
 * Draws one ability's button in a ring and marks it when the player has yet to look at it.
 * OnEnabled stores whether the ability is unlocked, and RefreshAttentionCallout relies on that
 * stored flag afterwards. The icon and the callout follow the owned version, which may differ from
 * the wedge's own data.
 */
#include "abilities/ability_radial_wedge.h"

#include <cmath>

#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/managers.h"
#include "engine/math/colours.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"

namespace murkwell {

void AbilityRadialWedge::OnEnabled() {
    isAbilityUnlocked = Abilities().GetIsAbilityUnlocked(AbilityData);
    const auto shown = Abilities().GetOwnedVersion(AbilityData);
    // The lock shows only if the ability is locked and the owned version is still the wedge's own.
    image->SetSprite(isAbilityUnlocked || shown != AbilityData ? shown->icon : lockedSprite);
    RefreshAttentionCallout();
}

void AbilityRadialWedge::LayOutButton(int numSegments) {
    image->SetSprite(AbilityData->icon);
    // The floats keep the fraction: index 2 of 8 gives 90 degrees, so the button lands at (radius,
    // 0), and index 0 at (0, radius). numSegments must be above 0.
    const float angle = glm::radians(360.0f / static_cast<float>(numSegments) * static_cast<float>(index));
    RectTransform::Of(object.Get())->SetAnchoredPosition({radius * std::sin(angle), radius * std::cos(angle)});
}

void AbilityRadialWedge::SetHighlighted(bool highlighted) {
    image->SetColour(highlighted ? black : white);
    // Reads the record again, so a callout whose ability has been seen since goes out here.
    RefreshAttentionCallout();
}

void AbilityRadialWedge::RefreshAttentionCallout() {
    const auto shown = Abilities().GetOwnedVersion(AbilityData);
    attentionCallout->SetActive(isAbilityUnlocked && shown->showUnseenNotification &&
                                Record().GetAbilityUnseen(*shown));
}

void AbilityRadialWedge::Describe(TypeBuilder<AbilityRadialWedge>& type) {
    type.Base<Component>();
    type.Fields<&AbilityRadialWedge::AbilityData, &AbilityRadialWedge::image, &AbilityRadialWedge::lockedSprite,
                &AbilityRadialWedge::index, &AbilityRadialWedge::radius, &AbilityRadialWedge::attentionCallout>();
}

} // namespace murkwell
