#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"

namespace murkwell {

class MurkwellPlayerActionHold;
class MurkwellPlayerActionHoldDelegate;
class MurkwellPlayerActionSet;

// Fills a ring with the time that an action has been held, or lets it drain.
void ShowHoldProgress(Image& ring, const MurkwellPlayerActionHold& action, bool isHeld);

// Fills while its button is held, and drains when it is let go too early.
class HoldProgressController final : public Component {
public:
    void SetPromptKey(std::string key);

    static void Describe(TypeBuilder<HoldProgressController>& type);

private:
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    void FindAction(Shared<MurkwellPlayerActionSet> set);
    void OnInputChanged() { FindAction(cachedActionSet); }
    void OnPressComplete();
    void LeaveAction();
    void ShowAlert(bool show);

    std::string promptKey;
    std::string promptKeySecondary;
    bool useSecondaryKeyOnTouch = false;
    Ref<Image> progressImage;
    Ref<Image> alertImage; // may be absent
    Shared<MurkwellPlayerActionHold> action;
    Shared<MurkwellPlayerActionSet> cachedActionSet;
    Colour defaultColor;
    Colour alertColor;
};

// Turns while its button is held.
class HoldSpinnerController final : public Component {
public:
    static void Describe(TypeBuilder<HoldSpinnerController>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void FindAction(Shared<MurkwellPlayerActionSet> set);

    std::string promptKey;
    float degreesPerSecond = 0;
    Shared<MurkwellPlayerActionHold> action;
    Shared<MurkwellPlayerActionHoldDelegate> actionDelegate;
};

} // namespace murkwell
