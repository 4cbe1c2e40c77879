#include "docks/market_destination_ui.h"

#include "engine/reflection/type_builder.h"
#include "input/murkwell_player_action_set.h"

namespace murkwell {

void MarketDestinationUI::UpdateSellAllPrompt(Shared<MurkwellPlayerActionSet>) {}

void MarketDestinationUI::Describe(TypeBuilder<MarketDestinationUI>& type) { type.Base<Component>(); }

} // namespace murkwell
