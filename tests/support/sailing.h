#pragma once

#include "boat/player.h"
#include "boat/player_collider.h"
#include "boat/player_controller.h"
#include "dangers/player_sanity.h"
#include "engine/input/devices.h"
#include "engine/physics/rigid_body.h"
#include "input/murkwell_input_manager.h"
#include "sea/wave_controller.h"
#include "support/harbour.h"

// The boat on a flat sea, and a stick that steers it.
class Sailing : public Harbour {
public:
    Sailing() {
        murkwell::Game().WaveController->steepness = 0;
        murkwell::Input().SetActiveActionLayer(murkwell::ActionLayer::BASE);
        engine.RunFrames(2);
    }

    murkwell::Player& Boat() { return *murkwell::Game().Player; }
    murkwell::PlayerController& Helm() { return *Boat().Controller; }
    murkwell::PlayerStats& Stats() { return *murkwell::Game().PlayerStats; }
    engine::RigidBody& Body() { return *Helm().rigidBody; }

    void SetSanity(float value) { Boat().Sanity->ChangeSanity(value - Boat().Sanity->CurrentSanity()); }
    void Push(float right, float ahead) {
        const auto set = [](const char* control, float value) {
            engine::Devices::SetValue(engine::Devices::FindControl(control), std::max(value, 0.0f));
        };
        set("Pad.LeftStick.Right", right);
        set("Pad.LeftStick.Left", -right);
        set("Pad.LeftStick.Up", ahead);
        set("Pad.LeftStick.Down", -ahead);
    }
    // From rest at the world's middle, heading north.
    void Start() {
        Body().SetPosition({0, 0, 0});
        Body().SetRotation({1, 0, 0, 0});
        Body().SetVelocity({0, 0, 0});
        Body().SetAngularVelocity({0, 0, 0});
    }
    // The speed ahead that the boat gains in a short time from rest.
    float Gain(float ahead) {
        Push(0, ahead);
        engine.RunFrames(1);
        Start();
        engine.RunSeconds(0.2);
        return Body().Velocity().z;
    }
};
