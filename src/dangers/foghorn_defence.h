#pragma once

namespace murkwell {

class WorldEventData;

// What comes at the boat can be driven off with the foghorn: by so many blasts, or by holding it for so long.
class FoghornDefence {
public:
    void CountBlast() { ++blasts; }
    void CountTime(bool isSounding);
    bool DrivesOff(const WorldEventData& worldEvent) const;

private:
    float secondsHeld = 0; // goes back while the horn is silent
    int blasts = 0;
};

} // namespace murkwell
