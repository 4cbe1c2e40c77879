#pragma once

#include <vector>

#include "boat/zone.h"
#include "engine/math/dictionary.h"
#include "engine/objects/time.h"

namespace murkwell {

Vector3 PlayerPosition();

// Knows which zones of one kind the boat is in. It looks again twice a second.
template <class T>
class ZoneDetector : public Component {
public:
    float zoneDetectorRadius = 1.5f;
    float timeBetweenZoneUpdates = 0.5f;
    Dictionary<int, Ref<T>> currentZones; // by instance id

    virtual void OnCurrentZonesChanged() = 0;
    virtual const std::vector<Ref<T>>& GetAllZones() const = 0;

protected:
    void OnFrame() override {
        runningTime += Time::delta;
        if (runningTime - lastTimeUpdated < timeBetweenZoneUpdates) return;
        ForgetZonesSwitchedOff();
        const Vector3 position = PlayerPosition();
        const std::vector<Ref<T>> zones = GetAllZones(); // who hears of a change may switch zones
        for (const Ref<T>& zone : zones) {
            if (zone) Update(*zone, zone->IsIntersecting(position, zoneDetectorRadius));
        }
        lastTimeUpdated = runningTime;
    }

private:
    // Also those that are on again by now and have forgotten the boat.
    void ForgetZonesSwitchedOff() {
        std::vector<int> switchedOff;
        for (const auto& [id, zone] : currentZones) {
            if (!zone || !zone->IsActiveAndEnabled() || !zone->IsPlayerEntered) switchedOff.push_back(id);
        }
        for (const int id : switchedOff) currentZones.Remove(id);
        if (!switchedOff.empty()) OnCurrentZonesChanged();
    }

    void Update(T& zone, bool isInside) {
        if (zone.IsPlayerEntered == isInside) return;
        zone.IsPlayerEntered = isInside;
        if (isInside) {
            currentZones[zone.InstanceId()] = zone;
        } else {
            currentZones.Remove(zone.InstanceId());
        }
        OnCurrentZonesChanged();
    }

    float runningTime = 0;
    float lastTimeUpdated = 0;
};

} // namespace murkwell
