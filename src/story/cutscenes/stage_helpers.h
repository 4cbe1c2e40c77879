#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Shows as many of its objects as glasses were brought back to the lamp. They stand around it, and it turns the last
// one to where cameras look.
class LampGlasses final : public Component {
public:
    std::vector<Ref<SceneObject>> glasses;
    float lastDistance = 0; // of the last one from the middle, while a scene fits it

    void OnFieldsAnimated() override;

    static void Describe(TypeBuilder<LampGlasses>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override { Refresh(); }
    void Refresh();
};

// Lets a timeline choose the hour, from 0 to 1.
class StageClock final : public Component {
public:
    void SetTimeOfDay(float time);  // for games that end with it
    void ShowTimeOfDay(float time); // the game's own goes on; below 0 it is shown again

    static void Describe(TypeBuilder<StageClock>& type);
};

// Shows the player's boat, as it looks by now, where the story needs it.
class BoatOnStage final : public Component {
public:
    static void Describe(TypeBuilder<BoatOnStage>& type);

private:
    void OnFirstFrame() override;
};

} // namespace murkwell
