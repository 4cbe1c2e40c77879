#pragma once

#include <vector>

#include "docks/base_destination_ui.h"
#include "engine/localisation/localised_text.h"

namespace murkwell {

class GridUI;
class MarketDestination;
class MurkwellPlayerActionSet;
class RepairActionHandler;
class SlidePanel;
class TabbedPanelContainer;

// A shop: the cargo on one side, its shelves on the other.
class MarketDestinationUI final : public BaseDestinationUI {
public:
    // The button that sells everything of a kind shows while the player can do so.
    void UpdateSellAllPrompt(Shared<MurkwellPlayerActionSet> actionSet);

    static void Describe(TypeBuilder<MarketDestinationUI>& type);

private:
    void OnEnabled() override;
    void OnMaintenanceModeToggled(bool isActive) override;
    void ConfigureActionHandlers() override;
    void ShowMainUI() override;
    void OnLeavePressComplete() override;

    MarketDestination& Market() const;
    void AddTradingHandlers();
    void OfferShelves();
    void ShowMarketPanel();
    void OnMarketTabChanged(int index);
    void OnPlayerTabChanged(int index);
    void OnInputChanged();
    bool SellsAll(const MurkwellPlayerActionBase& action) const;
    void ShowSellAllButton(const MurkwellPlayerActionBase& action);

    Ref<SlidePanel> inventorySlidePanel;
    Ref<SlidePanel> marketSlidePanel;
    Ref<TabbedPanelContainer> marketTabbedPanel; // none in a shop with one grid
    Ref<GridUI> marketGridUI;
    Ref<LocalisedText> localizedTitleString;
    std::vector<Ref<LocalisedText>> sellAllStrings;
    std::vector<Ref<SceneObject>> fishIcons;
    std::vector<Ref<SceneObject>> trinketIcons;
    Ref<SceneObject> sellAllButton;
    Ref<SceneObject> repairButtons; // none where all shops repair
    Shared<RepairActionHandler> repairActionHandler;
    Shared<MurkwellPlayerActionSet> activeActionSet;
};

} // namespace murkwell
