#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MurkwellPlayerActionSet;

// The screen of a market.
class MarketDestinationUI final : public Component {
public:
    void UpdateSellAllPrompt(Shared<MurkwellPlayerActionSet> actionSet);

    static void Describe(TypeBuilder<MarketDestinationUI>& type);
};

} // namespace murkwell
