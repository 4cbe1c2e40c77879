#pragma once

#include "core/prelude.h"
#include "engine/audio/audio_clip.h"
#include "engine/canvas/canvas_group.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "input/murkwell_player_action.h"
#include "ui/ui_enums.h"

namespace murkwell {

// Base of the windows that cover the whole screen, such as the map and the journal.
// Who overrides OnCreated, Show or Hide calls the base's too.
class PopupWindow : public Component {
public:
    AssetReference<AudioClip> openSFX;
    AssetReference<AudioClip> closeSFX;
    Ref<SceneObject> container; // active while the window shows
    Ref<CanvasGroup> canvasGroup;
    UIWindowType windowType = UIWindowType::NONE;
    bool toggleGameUI = false; // the game's own canvas is away meanwhile
    bool pauseGame = false;
    bool canBeClosedByPlayer = true;
    bool isShowing = false;
    Event<> OnShowComplete;
    Event<> OnHideComplete;

    void OnCreated() override;
    virtual void Show();
    virtual void Hide(WindowHideMode windowHideMode);
    void HideProxy() { Hide(WindowHideMode::CLOSE); }

    static void Describe(TypeBuilder<PopupWindow>& type);

protected:
    Shared<MurkwellPlayerActionPress> backAction;
    Shared<MurkwellPlayerActionPress> backActionSecondary;

private:
    Tween fadeTween;
    ActionLayer cachedActionLayer = ActionLayer::NONE; // from before
};

} // namespace murkwell
