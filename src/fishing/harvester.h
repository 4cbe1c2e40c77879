#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"
#include "engine/objects/shared.h"
#include "points/poi_enums.h"

namespace engine {
class BestShotCamera;
class FreeLookCamera;
class VirtualCamera;
} // namespace engine

namespace murkwell {

class HarvestMinigameView;
class HarvestPOI;
class MurkwellPlayerActionPress;

// The harvest mode of the boat: it lasts while this is enabled. Whoever enables it has set the spot, and the mode when
// an ability started the visit.
class Harvester final : public Component {
public:
    Ref<FreeLookCamera> playerVCam;
    Ref<BestShotCamera> harvestVCam;
    Ref<VirtualCamera> atrophyVCam;
    Ref<HarvestPOI> CurrentHarvestPOI;
    bool IsAtrophyMode = false;  // for this visit
    bool IsCrabBaitMode = false; // likewise

    bool HasMinigame() const; // pots and abilities bring their catch without one
    void RequestExit();       // as if the player pressed the key for it
    void ShowHarvestGrid();
    void HideHarvestGrid();
    void ShowQuickHarvestGrid(QuickHarvestGridMode mode);
    void HideQuickHarvestGrid();

    static void Describe(TypeBuilder<Harvester>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void ShowView();
    void HideView();
    void AllowLeaving();
    void ForbidLeaving();
    void OnInventoryShown();
    void OnLeaveActionPressed();

    Ref<HarvestMinigameView> harvestMinigameView;
    Shared<MurkwellPlayerActionPress> leaveAction;
    Shared<MurkwellPlayerActionPress> leaveActionSecondary;
};

} // namespace murkwell
