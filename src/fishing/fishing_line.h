#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
} // namespace engine

namespace murkwell {

class RodMinigame;

// Casts a float beside the boat, to where this lies, while a rod's game runs. Each hit pulls at it.
class FishingLine final : public Component {
public:
    std::vector<Ref<Transform>> rods; // the first one on board holds the line
    Vector3 tip{0, 0, 0};             // as its rod sees it
    Ref<LineRenderer> line;
    Ref<Transform> bobber;
    Ref<ParticleSystem> rings;
    float castSeconds = 0.6f;

    static void Describe(TypeBuilder<FishingLine>& type);

private:
    void OnFrame() override;
    void OnDisabled() override;

    void Follow(Ref<RodMinigame> newGame);
    void OnTargetHit();
    Vector3 RodTip() const;
    void Hang(const Vector3& from, const Vector3& to) const;

    Ref<RodMinigame> game; // while it runs
    float way = 0;         // that the float has flown, to 1
    float depth = 0;       // metres to which something pulls it down
};

} // namespace murkwell
