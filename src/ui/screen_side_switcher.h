#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_clip.h"
#include "engine/objects/component.h"
#include "input/murkwell_player_action.h"
#include "ui/screen_side_responder.h"
#include "ui/ui_enums.h"

namespace murkwell {

// Moves controller players between the left and the right half of the screen. Panels register while they show; each
// half has at most one responder of a kind, the last that came. The switcher lives for the whole run.
class ScreenSideSwitcher final : public Component {
public:
    static constexpr int order = -900;

    AssetReference<AudioClip> switchSFX;
    bool hasUsedSideSwitchers = false; // in this save

    // They ignore the side NONE.
    void RegisterSwitchResponder(Ref<IScreenSideSwitchResponder> responder, ScreenSide side);
    void UnregisterSwitchResponder(Ref<IScreenSideSwitchResponder> responder, ScreenSide side);
    void RegisterActivationResponder(Ref<IScreenSideActivationResponder> responder, ScreenSide side);
    void UnregisterActivationResponder(Ref<IScreenSideActivationResponder> responder, ScreenSide side);

    void SwitchToSide(ScreenSide side);
    void OnSideBecomeActive(ScreenSide side); // the focus went there by other means
    bool CanSideBeActive(ScreenSide side) const;
    void RefreshShowSwitchIcons();
    void HideAllSwitchIcons();

    static void Describe(TypeBuilder<ScreenSideSwitcher>& type);

private:
    struct Half {
        Ref<IScreenSideSwitchResponder> switchResponder;
        Ref<IScreenSideActivationResponder> activationResponder;
    };

    void OnCreated() override;
    void OnGameLoaded();
    void OnGameUnloaded();
    void OnHarvestModeToggled(bool showing);
    void MakeActions();
    void SwitchToLeft() { SwitchToSide(ScreenSide::LEFT); }
    void SwitchToRight() { SwitchToSide(ScreenSide::RIGHT); }

    Half& HalfAt(ScreenSide side) { return side == ScreenSide::LEFT ? left : right; }
    Half& OtherHalf(ScreenSide side) { return side == ScreenSide::LEFT ? right : left; }
    bool CanSwitchTo(ScreenSide side, IScreenSideSwitchResponder& responder) const;
    void SwitchTo(IScreenSideSwitchResponder& responder);

    Half left;
    Half right;
    ScreenSide currentScreenSide = ScreenSide::NONE;
    Shared<MurkwellPlayerActionPress> selectLeftSide;
    Shared<MurkwellPlayerActionPress> selectRightSide;
};

} // namespace murkwell
