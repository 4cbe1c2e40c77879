#pragma once

#include <string>

#include "engine/canvas/image.h"
#include "engine/localisation/localised_text.h"
#include "ui/tabbed_panel.h"

namespace murkwell {

class GridUI;

// A page that holds a grid. The player can work with it while it shows.
class GridPanel : public TabbedPanel {
public:
    Ref<murkwell::GridUI> grid;

    void ShowStart() override;
    void ShowFinish() override;
    void HideStart() override;
    void HideFinish() override;
    void SwitchToSide() override;

    static void Describe(TypeBuilder<GridPanel>& type);

private:
    UIWindowType windowType = UIWindowType::NONE;
    bool selectFirstCellOnShow = false;
};

// The catch in the trawl net, with the net's name and how long it will last.
class NetPanel final : public GridPanel {
public:
    void ShowStart() override;
    void HideStart() override;

    static void Describe(TypeBuilder<NetPanel>& type);

private:
    void RefreshUI();

    Ref<LocalisedText> localizedTitleTextField;
    Ref<LocalisedText> localizedDurabilityTextField;
    Ref<Image> durabilityBar;
    Ref<murkwell::GridUI> gridUI;
};

} // namespace murkwell
