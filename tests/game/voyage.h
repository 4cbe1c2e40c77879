#pragma once

#include <cmath>
#include <string>

#include "engine/navigation/navigation.h"
#include "engine/objects/frame.h"
#include "game/captain.h"

// A round through all regions, as somebody with a better engine sails it: by water, and with a stay at each dock.
class Voyage {
public:
    static constexpr const char* docks[] = {"dock.cliffs",   "dock.lorn-south", "dock.sound",  "dock.knotwood",
                                            "dock.smithies", "dock.pump",       "dock.harbour"};

    Voyage(Captain& captain, int framesASecond) : captain(captain), framesASecond(framesASecond) {
        captain("console item.remove engine1");
        captain("console item.add engine2");
        captain("console icebreaker 1"); // Whitehollow's gate is shut
    }

    // From one dock to another.
    void SailTo(const std::string& dock) {
        captain("console repair"); // a bump may have stopped the engine
        captain.CastOff();
        LeaveJetty();
        const engine::Vector3 berth = Captain::MooringsOf(dock).dockSlots.front()->Position();
        for (const auto& corner : engine::Navigation::FindPath(Boat().Position(), berth - toLand * 30.0f).corners) {
            SteerTo(corner, 15);
        }
        SteerTo(berth - toLand * 8.0f, 6);
        captain("press F");
        captain("until 30 Player.IsDocked");
        captain("release F");
        captain("frames 60");
        if (murkwell::Game().DialogueRunner->IsDialogueRunning()) captain.Listen();
    }

private:
    static constexpr engine::Vector3 toLand{0, 0, 1}; // all docks open to the south

    const engine::Transform& Boat() const { return *murkwell::Game().Player->transform; }

    void LeaveJetty() {
        captain("press W 2");
        captain("frames 200");
    }

    void SteerTo(const engine::Vector3& place, float near) {
        engine::Vector3 before = Boat().Position();
        for (int step = 0; step < 1000 && murkwell::Game().Player->IsAlive; ++step) {
            if (step % 50 == 49) {
                if (std::hypot(Boat().Position().x - before.x, Boat().Position().z - before.z) < 2) BackOff();
                before = Boat().Position();
            }
            const engine::Vector3 way = place - Boat().Position();
            if (std::hypot(way.x, way.z) < near) break;
            captain.TurnHelm(driving::TurnTowards(Boat(), place));
            for (int frame = 0; frame < framesASecond / 10; ++frame) engine::Frame::Run(1.0 / framesASecond);
        }
        captain.ReleaseHelm();
    }

    // From ice or a rock that drifted or stood in the way.
    void BackOff() {
        EXPECT_LE(++hindrances, 2) << "something blocks the way";
        captain.ReleaseHelm();
        captain("press S 3");
        captain("press D 3");
        captain("frames 200");
    }

    Captain& captain;
    int framesASecond;
    int hindrances = 0;
};
