#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_clip.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "ui/screen_side_responder.h"
#include "ui/ui_enums.h"

namespace murkwell {

class GridUI;

// Slides in from an edge of the screen and out again.
class SlidePanel final : public Component, public IScreenSideSwitchResponder {
public:
    UIWindowType windowType = UIWindowType::NONE;
    bool dispatchWindowEvents = false;
    ScreenSide screenSide = ScreenSide::NONE;
    Ref<GridUI> linkedGridUI; // takes the focus when the player switches to this side
    AssetReference<AudioClip> openSFX;
    Ref<SceneObject> sideSwitchIcon;
    Ref<SceneObject> primaryObject;
    Ref<SceneObject> backupObject; // shown in its place on request
    ShowDirection showDirection = ShowDirection::EXTEND_RIGHT;
    Event<> OnShowStart;
    Event<> OnShowFinish;
    Event<> OnHideStart;
    Event<> OnHideFinish;
    bool isShowing = false; // once it has come in, until it has gone out
    bool willShow = false;  // the way that it went last

    void Toggle() { Toggle(!isShowing, false, false); }
    // A panel that is still coming in ignores it, unless that can be interrupted; one on its way out always comes back.
    void Toggle(bool show, bool canInterrupt, bool showBackup);

    void SwitchToSide() override;
    void ToggleSwitchIcon(bool show) override;
    bool GetCanSwitchToThisIfHoldingItem() override { return true; }

    static void Describe(TypeBuilder<SlidePanel>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override { LeaveSide(); }

    void JoinSide();
    void LeaveSide();
    void ShowBackup(bool showBackup);
    void SlideIn();
    void SlideOut();
    void SlideTo(float x, void (SlidePanel::*completed)());
    void FinishShowing();
    void FinishHiding();
    void RefreshSwitchIcon();

    bool isAnimating = false;
    bool shouldBeShowingSwitchIcon = false;
    Tween tween;
};

} // namespace murkwell
