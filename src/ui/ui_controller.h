#pragma once

#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/localisation/localised_string.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "ui/ui_enums.h"

namespace murkwell {

// The screens of a running game.
class UIController final : public Component {
public:
    static constexpr int order = -900;
    static constexpr float TRANSITION_IN_DURATION_SEC = 0.5f;
    static constexpr float TRANSITION_OUT_DURATION_SEC = 0.35f;

    // The key names a text of the table "Strings".
    void ShowNotification(NotificationType notificationType, const std::string& key,
                          std::vector<TextArgument> arguments = {});
    void ShowNotificationWithColor(NotificationType notificationType, const std::string& key,
                                   const std::string& colorCode);
    void ShowNotificationWithItemName(NotificationType notificationType, const std::string& key,
                                      const LocalisedString& itemNameKey, const Colour& itemNameColor);
    void PrepareItemNameForSellNotification(NotificationType notificationType, const LocalisedString& itemNameKey,
                                            const Decimal& incomeAmount, const Decimal& debtRepaymentAmount,
                                            bool isRefund);

    static void Describe(TypeBuilder<UIController>& type);

private:
    void OnCreated() override;
};

} // namespace murkwell
