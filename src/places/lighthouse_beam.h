#pragma once

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"

namespace murkwell {

class ConstantlyRotateOnY;
class LookAtTarget;

// Goes round over the bay, until a talk or the end of the story lets it show the way.
class LighthouseBeam final : public Component {
public:
    Ref<Transform> finalePOI;
    Ref<Transform> frontFacingBeam;
    Ref<LookAtTarget> lookAtTarget;
    Ref<ConstantlyRotateOnY> constantlyRotateOnY;
    Vector3 pointingScale{1, 1, 1}; // while it points
    Vector3 pointingFrontFacingTransform{0, 0, 0};

    void TogglePointToFinalePOI(bool point);

    static void Describe(TypeBuilder<LighthouseBeam>& type);

private:
    void OnCreated() override;
    void OnFirstFrame() override;

    bool isPointing = false;
    Vector3 origScale{1, 1, 1};
    Vector3 origFrontFacingPos{0, 0, 0};
    Tween scaleTweener;
    Tween frontTweener;
};

} // namespace murkwell
