#pragma once

#include <functional>
#include <string>

#include "engine/objects/trackable.h"

namespace engine {

template <class T>
class TypeBuilder;

// Where all cameras get the player's input from: one function for the whole game that knows named axes.
class CameraInput {
public:
    // It is asked as long as its owner lives. What it answers is a share of the axis's speed, usually from -1 to 1.
    static void Set(Trackable* owner, std::function<float(const std::string& axis)> read);
    static float Read(const std::string& axis); // 0 without a function
};

// A value that the player turns, such as an angle.
struct CameraAxis {
    float value = 0;
    float min = -180;
    float max = 180;
    bool isRound = true; // from one end it goes on at the other
    std::string input;   // the axis's name; without one only code moves it
    float speed = 300;   // a second at full input
    bool isInverted = false;
    float smoothing = 0.1f; // seconds until it has the speed that it is asked for

    // False while the player leaves it alone.
    bool Steer(float seconds);

    static void Describe(TypeBuilder<CameraAxis>& type);

private:
    float currentSpeed = 0;
};

// Brings an axis back after the player has left it alone for some time, and then switches itself off.
struct CameraRecentering {
    bool isEnabled = false;
    float waitSeconds = 1;
    float seconds = 2;

    // Angles take the shorter way.
    void Move(CameraAxis& axis, float centre, bool isSteered, float frameSeconds);

    static void Describe(TypeBuilder<CameraRecentering>& type);

private:
    float waited = 0;
    float moved = 0;
    float distance = 0; // from the centre, when it set out
};

// The angle from one to the other by the shorter way, in degrees.
float AngleTo(float from, float to);
// The share of its way that something goes in a frame when it takes about so many seconds for all of it.
float ShareOfWay(float wholeSeconds, float frameSeconds);

} // namespace engine
