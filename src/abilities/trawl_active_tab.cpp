/*
 * Shows how much the trawl net holds, on a tab that slides in and out. TrawlActiveTab looks up the
 * ability, listens to its count and to the toggle and window events, and moves the container
 * accordingly. It passes the count on to ItemCounterUI, which writes the number and picks the icon
 * and colour. The ability may be missing at first, so the lookup is repeated when the trawl is
 * toggled.
 */
#include "abilities/trawl_active_tab.h"

#include "abilities/ability.h"
#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "core/application_events.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/animation/animator.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "items/item_data.h"
#include "saves/save_data.h"
#include "texts/language_manager.h"
#include "ui/ui_controller.h"

namespace murkwell {

// Icon and colour are set at once, because the listener hears just of later changes.
void ItemCounterUI::OnEnabled() {
    RefreshSprites();
    Listen(ApplicationEvents::Instance->OnSettingChanged, &ItemCounterUI::OnSettingChanged);
    UpdateColor();
}

void ItemCounterUI::OnSettingChanged(SettingType setting) {
    if (setting == SettingType::COLOR_EMPHASIS) UpdateColor();
}

void ItemCounterUI::SetCount(int count, bool pulse) {
    // The mspace tag gives the characters a fixed width, so the number doesn't jitter while it
    // counts up.
    itemCountText->SetText("<mspace=10>" + std::to_string(count));
    if (pulse) animator->SetTrigger("pulse");
}

// With no net the kind is null, and as long as both net fields are set the fish icon is chosen, as
// for a net that is neither of the two.
void ItemCounterUI::RefreshSprites() {
    const auto net = Record().EquippedTrawlNetInstance();
    const auto kind = net ? net->GetItemData() : nullptr;
    animatedObjectImage->SetSprite(kind == oozeNet ? oozeIcon : kind == materialNet ? materialIcon : fishIcon);
}

void ItemCounterUI::UpdateColor() { image->SetColour(ColourOf(MurkwellColorTypeEnum::EMPHASIS)); }

// Takes on the present state without a slide, since the trawl may already have been running when
// the tab is enabled.
void TrawlActiveTab::OnEnabled() {
    Listen(Events().OnPlayerAbilityToggled, &TrawlActiveTab::OnPlayerAbilityToggled);
    Listen(Events().OnGameWindowToggled, &TrawlActiveTab::OnGameWindowToggled);
    FetchAbility();
    const bool isTrawling = trawlAbility && trawlAbility->isActive;
    PutAside(!isTrawling);
    if (isTrawling) container->object->SetActive(true);
}

// Leaves the reference empty if the ability isn't there yet. The first count comes without a
// pulse, as nothing has been caught just now.
void TrawlActiveTab::FetchAbility() {
    trawlAbility = Abilities().GetAbilityForData(abilityData);
    if (!trawlAbility) return;
    Listen(trawlAbility->ItemCountChanged, &TrawlActiveTab::OnItemCountChanged);
    RefreshItemCount(false);
}

void TrawlActiveTab::OnPlayerAbilityToggled(Asset<AbilityData> toggled, bool enabled) {
    if (toggled != abilityData) return;
    // Looks the ability up just while it is missing, so that a toggle doesn't add a second
    // listener for the count. The slide itself works without the ability.
    if (!trawlAbility) FetchAbility();
    Toggle(enabled);
}

// The open cargo takes its place.
void TrawlActiveTab::OnGameWindowToggled() {
    // While one window is still listed the tab stays aside, even if another has just closed.
    if (trawlAbility) Toggle(trawlAbility->isActive && Screens().showingWindowTypes.empty());
}

void TrawlActiveTab::OnItemCountChanged(int) { RefreshItemCount(true); }
// Needs the ability: FetchAbility checks it first, and the other caller is run by the ability's
// own event. The number is read afresh, not taken from the event.
void TrawlActiveTab::RefreshItemCount(bool pulse) { itemCounterUI->SetCount(trawlAbility->GetItemCount(), pulse); }

// An x of 0 is the open place and the container's own width the hidden one: a tab 200 wide is put
// aside at 200. The height stays as it is.
void TrawlActiveTab::PutAside(bool aside) {
    container->SetAnchoredPosition({aside ? container->Width() : 0, container->AnchoredPosition().y});
}

// The running slide is stopped first. A hide still under way would otherwise pull against the new
// one and switch the tab off at its end. The container must be active before it slides in, and is
// switched off after it has slid out.
void TrawlActiveTab::Toggle(bool show) {
    tween.Kill();
    if (show) {
        container->object->SetActive(true);
        itemCounterUI->RefreshSprites(); // another net may follow before the tab is gone
    }
    tween = TweenAnchoredX(*container, show ? 0 : container->Width(), 0.5f).Ease(Easing::OUT_EXPONENTIAL);
    if (!show) tween.OnCompleted(this, &TrawlActiveTab::FinishHiding);
}

void TrawlActiveTab::FinishHiding() { container->object->SetActive(false); }

void ItemCounterUI::Describe(TypeBuilder<ItemCounterUI>& type) {
    type.Base<Component>();
    type.Fields<&ItemCounterUI::image, &ItemCounterUI::animator, &ItemCounterUI::itemCountText,
                &ItemCounterUI::animatedObjectImage, &ItemCounterUI::fishIcon, &ItemCounterUI::materialIcon,
                &ItemCounterUI::oozeIcon, &ItemCounterUI::oozeNet, &ItemCounterUI::materialNet>();
}

// The ability and the tween aren't listed, as both are obtained while running.
void TrawlActiveTab::Describe(TypeBuilder<TrawlActiveTab>& type) {
    type.Base<Component>();
    type.Fields<&TrawlActiveTab::container, &TrawlActiveTab::abilityData, &TrawlActiveTab::itemCounterUI>();
}

} // namespace murkwell
