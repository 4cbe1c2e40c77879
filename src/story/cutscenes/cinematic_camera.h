/*
 * Declares a camera that rides a track and a helper that plays such cameras from the console.
 */
#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace engine {
class DollyCart;
class VirtualCamera;
} // namespace engine

namespace murkwell {

// Flies along a track, and clears the fog around itself.
class CinematicCamera final : public Component {
public:
    // Compared with the command's first argument as exact text, so '1' does not find '01'.
    std::string id;

    const Ref<engine::VirtualCamera>& VirtualCamera() const { return virtualCamera; }
    void Play(float speed, float delay);

    static void Describe(TypeBuilder<CinematicCamera>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    Routine StartLater(float speed, float delay);

    // Both are fetched from the camera's own object in OnCreated, and Play uses them unchecked.
    Ref<DollyCart> dollyCart;
    Ref<engine::VirtualCamera> virtualCamera;
};

// Lets the console play them.
class CinematicHelper final : public Component {
public:
    static void Describe(TypeBuilder<CinematicHelper>& type);

private:
    void OnFirstFrame() override;
    // The commands are bound to this object's method, so they must go before it does.
    void OnDestroyed() override { Console::RemoveAllOf(*this); }
    void PlayCam(const ConsoleArguments& arguments);

    // Null until the first camera is played.
    Ref<CinematicCamera> prevCam;
};

} // namespace murkwell
