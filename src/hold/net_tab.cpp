/*
 * Tells whether an item lies in the net, whether the net's tab shows and can be entered, and what
 * its counter reads. Both tab classes take a first value when they are enabled and then follow an
 * event.
 */
#include "hold/net_tab.h"

#include "abilities/ability.h"
#include "abilities/ability_data.h"
#include "abilities/player_ability_manager.h"
#include "abilities/trawl_active_tab.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "hold/grid_object.h"
#include "saves/save_data.h"
#include "ui/ui_controller.h"

namespace murkwell {

// Its tab takes the cargo's place.
bool IsInNet(const GridObject& gridObject) {
    // Items in the cargo have the same state, so the open window decides which of the two places
    // is meant.
    return gridObject.state == GridObjectState::IN_INVENTORY && Screens().IsShowing(UIWindowType::TRAWL_NET);
}

bool NetTabShowQuery::GetCanNavigate() { return bool(Record().EquippedTrawlNetInstance()); }

bool NetTabShowQuery::GetCanShow() { return Abilities().GetIsAbilityUnlocked(dependentAbility); }

void NetTabShowQuery::OnEnabled() {
    Listen(Events().OnItemInventoryChanged, &NetTabShowQuery::OnItemInventoryChanged);
    cachedCanNavigate = GetCanNavigate();
}

void NetTabShowQuery::OnItemInventoryChanged() {
    // The event also comes for changes that have nothing to do with the net, so it is passed on
    // when the answer flips and not otherwise. The two bools differ past this line, which is why
    // negating the old one gives the new one.
    if (cachedCanNavigate == GetCanNavigate()) return;
    cachedCanNavigate = !cachedCanNavigate;
    canNavigateChanged.Raise(cachedCanNavigate);
}

void NetTabUI::OnEnabled() {
    if (!ability) ability = Abilities().GetAbilityForData(abilityData);
    if (!ability) return;
    Listen(ability->ItemCountChanged, &NetTabUI::OnItemCountChanged);
    OnItemCountChanged(ability->GetItemCount());
}

void NetTabUI::OnItemCountChanged(int count) {
    itemCounterUI->SetCount(count, false);
    itemCounterUI->RefreshSprites(); // it may be another net's
}

void NetTabShowQuery::Describe(TypeBuilder<NetTabShowQuery>& type) {
    type.Base<TabShowQuery>();
    type.Fields<&NetTabShowQuery::dependentAbility>();
}

void NetTabUI::Describe(TypeBuilder<NetTabUI>& type) {
    type.Base<Component>();
    type.Fields<&NetTabUI::itemCounterUI, &NetTabUI::abilityData>();
}

} // namespace murkwell
