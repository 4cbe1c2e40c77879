#pragma once

#include <limits>

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

// They write into the log what is true of a place.
namespace murkwell {

class DepthMonitor;

// How deep the water below the boat is, once a second as long as it is switched on.
class PlayerDepthMonitor final : public Component {
public:
    Ref<DepthMonitor> depthMonitor; // rests as long as this one does

    static void Describe(TypeBuilder<PlayerDepthMonitor>& type);

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void ToggleLogging(const ConsoleArguments& arguments);

    float timeSinceDepthUpdated = std::numeric_limits<float>::infinity();
    bool loggingEnabled = false;
};

// How full the patch of ooze at its place is.
class OozeSamplingTestScript final : public Component {
public:
    static void Describe(TypeBuilder<OozeSamplingTestScript>& type);

private:
    void OnFrame() override;
};

} // namespace murkwell
