#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Shows as many of its objects as glasses were brought back to the lamp.
class LampGlasses final : public Component {
public:
    std::vector<Ref<SceneObject>> glasses;

    static void Describe(TypeBuilder<LampGlasses>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override { Refresh(); }
    void Refresh();
};

// Lets a timeline choose the hour, for games that end with it.
class StageClock final : public Component {
public:
    void SetTimeOfDay(float time); // from 0 to 1

    static void Describe(TypeBuilder<StageClock>& type);
};

} // namespace murkwell
