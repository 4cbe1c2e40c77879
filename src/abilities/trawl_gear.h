#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"

namespace engine {
class LineRenderer;
class RigidBody;
} // namespace engine

// What hangs behind the boat while it trawls.
namespace murkwell {

// Puts the floating net back into its place when it is hidden.
class TrawlResetter final : public Component {
public:
    static void Describe(TypeBuilder<TrawlResetter>& type);

private:
    void OnFirstFrame() override;
    void OnDisabled() override;

    Ref<RigidBody> body;
    Vector3 position{0, 0, 0}; // both as its parent sees them
    Vector3 angles{0, 0, 0};
};

// Draws the cables from the corners of the net to the boat.
class TrawlLineUpdater final : public Component {
public:
    static void Describe(TypeBuilder<TrawlLineUpdater>& type);

private:
    void OnFrame() override;

    Ref<LineRenderer> line1, line2;
    Ref<Transform> NetL, NetR;
    Ref<Transform> TrawlL, TrawlR; // on the boat
};

} // namespace murkwell
