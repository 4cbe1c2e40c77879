#pragma once

#include <vector>

#include "boat/player_detector.h"
#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/events/event.h"
#include "engine/objects/component.h"

namespace murkwell {

class VibrationData;

// Damages the boat whenever one of its detectors touches it.
class VariablePlayerDamager final : public Component {
public:
    bool oneHitOnly = false;
    int damagePoints = 0;
    bool requireOneHealthToKill = false;   // only a boat with nothing left to lose sinks by it
    bool automaticallyAddListeners = true; // while it is enabled; else whoever attacks calls AddListeners
    std::vector<Ref<PlayerDetector>> playerDetectors;
    Asset<VibrationData> hitVibration;
    int extraDamageInNightmareMode = 0;
    Event<> PlayerHit; // the damage is done

    void AddListeners();
    void RemoveListeners();
    void OnPlayerHit();

    static void Describe(TypeBuilder<VariablePlayerDamager>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { RemoveListeners(); }
    int DamageNow() const;

    bool isListening = false;
};

} // namespace murkwell
