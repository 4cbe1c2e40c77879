#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/event_handlers.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/dictionary.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "input/touch/hold_indicators.h"

namespace murkwell {

class MurkwellPlayerActionBase;
class MurkwellPlayerActionSet;

// Says in the tooltip of an item what can be done with it. The press itself comes from the touch control above it.
class TooltipButton final : public Component, public PointerDownHandler {
public:
    void Init(const Shared<MurkwellPlayerActionBase>& action);
    void OnPointerDown(const PointerEvent& event) override;

    static void Describe(TypeBuilder<TooltipButton>& type);

private:
    Ref<LocalisedText> localizedString;
    Ref<HoldProgressController> holdInfo; // may be absent
};

// Shows those buttons whose prompts the player's actions have now.
class TooltipButtonManager final : public Component {
public:
    void RefreshTooltipButtons(Shared<MurkwellPlayerActionSet> set);

    static void Describe(TypeBuilder<TooltipButtonManager>& type);

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnActivePlayerActionSetChanged(Shared<MurkwellPlayerActionSet> set) { actionSetToUpdateTo = std::move(set); }
    static void ShowTouchButton(const std::string& key, bool show);

    Dictionary<std::string, Ref<TooltipButton>> buttons;
    Shared<MurkwellPlayerActionSet> actionSetToUpdateTo; // until the end of the frame
};

} // namespace murkwell
