#pragma once

#include <optional>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace murkwell {

class AbilityData;
class Dock;
class OozeEvent;
class OozeEventData;
class OozePatch;

// Brings up what lives in one patch of ooze, while the boat is near. Of tentacles and monsters there is never more than
// one in the whole world.
class OozePatchEvents final : public Component {
public:
    // A place at random within the radius, or just on it, with ooze all around it as far as the tolerance.
    static std::optional<Vector3> GetPositionInOoze(const Vector3& anchor, float searchRadius, float sizeTolerance,
                                                    bool searchOnRadius = false);
    static bool IsOozePresentAtPositionWithSizeTolerance(const Vector3& position, float sizeTolerance);

    static void Describe(TypeBuilder<OozePatchEvents>& type);

private:
    // One kind, as this patch has it.
    struct Kind {
        Asset<OozeEventData> data;
        bool isForbidden = false;
        std::vector<Ref<OozeEvent>> active;
        int maxActive = 0;
        double timeOfLastSpawn = 0;

        void FinishAll() const;
        static void Describe(TypeBuilder<Kind>& type);
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnVexWorldPhaseChanged(int phase);
    void OnPlayerDockedToggled(Ref<Dock> dock);
    void OnGameModeChanged();

    void CheckSpawns();
    bool IsDue(const Kind& kind) const;
    bool CanHunterCome(const Kind& kind) const;
    std::optional<Vector3> FindPlace(float sizeTolerance) const;
    std::optional<Vector3> FindTumorPlace() const; // not right beside the boat
    Ref<OozeEvent> Spawn(Kind& kind, const std::optional<Vector3>& place, float turn);
    void SpawnHunter(Kind& kind, const std::optional<Vector3>& place, float turn);
    void OnOozeEventComplete(Ref<OozeEvent> gone);
    static inline std::vector<Ref<OozeEvent>> hunters; // tentacles and monsters of all patches

    Kind tumors, eyes, tentacles, monsters;
    Asset<AbilityData> banishAbility;
    Ref<OozePatch> oozePatch;
    float spawnCheckIntervalSec = 0;
    float playerProximityThreshold = 0;

    double timeOfLastSpawnCheck = 0;
};

} // namespace murkwell
