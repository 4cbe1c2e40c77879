#pragma once

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "items/serializable_grid.h"
#include "sea/time_passage_mode.h"
#include "ui/screen_side_responder.h"
#include "ui/ui_enums.h"

namespace murkwell {

class GridObject;
class GridUI;
class QuestGridConfig;

// A part of the construction screen. The one that shows takes the focus on its half of the screen.
class ConstructionPanel : public Component, public IScreenSideSwitchResponder {
public:
    void ToggleSwitchIcon(bool show) override;
    bool GetCanSwitchToThisIfHoldingItem() override { return true; }

    static void Describe(TypeBuilder<ConstructionPanel>& type);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    ScreenSide screenSide = ScreenSide::NONE;
    Ref<SceneObject> sideSwitchIcon;
};

// One with a grid beside the cargo, which is judged anew whenever an item has moved.
class ConstructionGridPanel : public ConstructionPanel {
public:
    void SwitchToSide() override;

    static void Describe(TypeBuilder<ConstructionGridPanel>& type);

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    virtual void OnStateChanged() = 0;

    void ShowGrid();         // as its configuration says
    bool IsComplete() const; // and nobody is still at work; never without conditions

    Asset<QuestGridConfig> questGridConfig;
    Shared<SerializableGrid> currentGrid; // a saved one

private:
    void OnItemPlaced(Ref<GridObject>, bool) { OnStateChanged(); }
    void OnItemMoved(Ref<GridObject>) { OnStateChanged(); }
    void OnTimeForcefullyPassingChanged(bool, std::string, TimePassageMode) { OnStateChanged(); }

    Ref<SceneObject> container;
    Ref<GridUI> gridUI;
};

} // namespace murkwell
