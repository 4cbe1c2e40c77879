#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class CanvasGroup;
}

namespace murkwell {

class CanvasGroupDisabler;

// Clients of stores that this build is not sold in. Scenes may hold them; they do nothing.
class GalaxyManager final : public Component {
public:
    static void Describe(TypeBuilder<GalaxyManager>& type);
};

class GameCenterAccess final : public Component {
public:
    Ref<murkwell::CanvasGroupDisabler> CanvasGroupDisabler;
    Ref<engine::CanvasGroup> CanvasGroup;
    float checkTimerLength = 0.5f;

    static void Describe(TypeBuilder<GameCenterAccess>& type);
};

class SteamManager final : public Component {
public:
    static constexpr bool Initialized = false;

    static void Describe(TypeBuilder<SteamManager>& type);
};

} // namespace murkwell
