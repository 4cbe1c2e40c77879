/*
 * Holds the canvas parts of the panel, the texts and pictures for its two modes, and the state of
 * one visit: mode, spot and grid. Show sets all three, and the other methods work on them until
 * the next Show.
 */
#pragma once

#include "core/prelude.h"
#include "engine/localisation/localised_string.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "engine/render/texture.h"
#include "items/serializable_grid.h"
#include "points/poi_enums.h"

namespace engine {
class Image;
class LocalisedText;
} // namespace engine

namespace murkwell {

class BasicButtonWrapper;
class GridUI;
class HarvestPOI;
class SlidePanel;

// Hands over the whole catch of a spot at once, strewn over a grid. What the player leaves there is lost.
class QuickHarvestGridPanel final : public Component {
public:
    Ref<SceneObject> container;
    Ref<murkwell::SlidePanel> slidePanel;
    Ref<GridUI> gridUI;
    Ref<BasicButtonWrapper> takeAllButton;
    Ref<LocalisedText> titleTextField, descriptionTextField;
    // ShowTexts picks one of the two sets by the mode.
    LocalisedString atrophyTitleText, atrophyDescriptionText;
    LocalisedString crabBaitTitleText, crabBaitDescriptionText;
    Asset<Sprite> atrophyBackgroundImage;
    Asset<Sprite> crabPotBackgroundImage;
    Ref<Image> gridBackgroundImage;

    Shared<SerializableGrid> gridContents; // new with each visit

    void Show(Ref<HarvestPOI> harvestPOI, QuickHarvestGridMode mode);
    void Hide();
    // Show calls one of these two; each needs harvestPOI and gridContents to be set already.
    void PopulateGridForAtrophy();
    void PopulateGridForCrabBait();
    void EmptyGridIntoInventory();

    static void Describe(TypeBuilder<QuickHarvestGridPanel>& type);

private:
    void OnEnabled() override;

    void ShowTexts();
    void RefreshTakeAllButton();
    void OnItemPlaceComplete(Ref<GridObject> gridObject, bool result);
    void OnTakeAllButtonClicked();
    // Switched off only after the slide, or the panel would vanish instead of sliding out.
    void OnHideFinish() { container->SetActive(false); }

    QuickHarvestGridMode mode = QuickHarvestGridMode::ATROPHY;
    Ref<HarvestPOI> harvestPOI;
};

} // namespace murkwell
