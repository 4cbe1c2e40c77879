#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/prelude.h"
#include "engine/assets/asset.h"
#include "engine/math/curve.h"
#include "engine/objects/component.h"

namespace engine {
class RectTransform;
}

namespace murkwell {

// A movement as curves, each by the name of the value that it moves, such as "Mast/m_LocalPosition_y".
class AnimationCurveData final : public DataAsset {
public:
    struct CurveData {
        std::string name;
        Curve curve;

        static void Describe(TypeBuilder<CurveData>& type);
    };
    std::vector<CurveData> curves;
    float animationLength = 0; // seconds

    Curve CurveOf(const std::string& property) const; // the first whose name contains it

    static void Describe(TypeBuilder<AnimationCurveData>& type);
};

// Moves an object or a rectangle along curves, again and again. What has no curve stays as it is.
class AnimationCurveController final : public Component {
public:
    Asset<AnimationCurveData> curveData;
    Ref<Transform> targetTransform; // without one its own

    static void Describe(TypeBuilder<AnimationCurveController>& type);

private:
    using Curves = std::array<Curve, 3>; // along x, y and z

    void OnFirstFrame() override;
    void OnFrame() override;
    Curves CurvesOf(const std::string& property) const;
    void MoveObject();
    void MoveRectangle();
    Vector3 Evaluate(const Curves& curves, Vector3 value) const;

    float timer = 0;
    Ref<RectTransform> rectTransform; // of a target on a canvas
    Curves position;
    Curves rotation;
    Curves scale;
};

} // namespace murkwell
