#pragma once

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/objects/component.h"
#include "engine/text/text.h"

namespace murkwell {

class HoldProgressController;
class SafeAreaPanel;

// A button beside the map.
class ActionLayerMapButton final : public Component {
public:
    void SetEnabled(bool isEnabled); // its look only

    static void Describe(TypeBuilder<ActionLayerMapButton>& type);

private:
    Colour enabledColor{1, 1, 1, 1};
    Colour disabledColor{1, 1, 1, 1};
    Ref<Image> icon;
    Ref<Text> text;
    Ref<HoldProgressController> holdProgressController; // may be absent
};

// What fingers find beside the map. It looks as the map's actions are, and is out of reach while a finger drags the
// map.
class ActionLayerMapControls final : public Component {
public:
    void OnRemoveMarkerStatusChanged(bool isEnabled) { removeMarkerButton->SetEnabled(isEnabled); }
    void OnRemoveAllMarkerStatusChanged(bool isEnabled) { removeAllMarkerButton->SetEnabled(isEnabled); }
    void HandleDragStateChanged(bool inState) { raycaster->acceptsPointers = !inState; }
    void HandleInputChanged();

    static void Describe(TypeBuilder<ActionLayerMapControls>& type);

private:
    void OnEnabled() override;
    Routine FollowActions();
    void FitScreen();
    int RightPadding() const;

    Ref<ActionLayerMapButton> removeMarkerButton;
    Ref<ActionLayerMapButton> removeAllMarkerButton;
    Ref<Canvas> canvasScaler;
    Ref<Canvas> raycaster; // the same, as far as fingers go
    Ref<SafeAreaPanel> safeAreaPanel;
    int minimumPadding = 100; // pixels to the right edge
    Ref<SceneObject> container;
};

} // namespace murkwell
