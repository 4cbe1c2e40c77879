/*
 * Keeps a text field equal to the player's money. OnCreated subscribes to changes of funds and
 * locale, then refreshes once so that the field is right before any event comes.
 */
#include "ui/player_funds_ui.h"

#include "core/application_events.h"
#include "core/game_events.h"
#include "core/managers.h"
#include "engine/reflection/type_builder.h"
#include "saves/save_data.h"
#include "texts/number_text.h"

namespace murkwell {

void PlayerFundsUI::OnCreated() {
    Events().OnPlayerFundsChanged.Add(this, &PlayerFundsUI::OnPlayerFundsChanged);
    ApplicationEvents::Instance->OnLocaleChanged.Add(this, &PlayerFundsUI::Refresh);
    Refresh();
}

// The change is passed as 0 because the handler ignores it.
void PlayerFundsUI::Refresh() { OnPlayerFundsChanged(Record().Funds(), 0); }

void PlayerFundsUI::OnPlayerFundsChanged(Decimal total, Decimal) { _textField->SetText(MoneyText(total)); }

void PlayerFundsUI::Describe(TypeBuilder<PlayerFundsUI>& type) {
    type.Base<Component>();
    type.Fields<&PlayerFundsUI::_textField>();
}

} // namespace murkwell
