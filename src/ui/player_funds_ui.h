/*
 * Declares a component that writes the player's funds into one text field, both when they change
 * and when the locale does.
 */
#pragma once

#include "core/prelude.h"
#include "engine/math/decimal.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace murkwell {

// Shows the player's money.
class PlayerFundsUI final : public Component {
public:
    Ref<Text> _textField;

    static void Describe(TypeBuilder<PlayerFundsUI>& type);

private:
    void OnCreated() override;
    void Refresh();
    void OnPlayerFundsChanged(Decimal total, Decimal change);
};

} // namespace murkwell
