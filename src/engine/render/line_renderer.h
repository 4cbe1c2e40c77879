#pragma once

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

// A ribbon through some points that faces the camera.
class LineRenderer final : public Renderer {
public:
    bool isInWorld = true;   // else the points move with the object
    float startWidth = 0.1f; // metres
    float endWidth = 0.1f;
    Colour startColour;
    Colour endColour;

    std::size_t PointCount() const { return points.size(); }
    void SetPointCount(std::size_t count);
    const Vector3& Point(std::size_t index) const { return points.at(index); }
    void SetPoint(std::size_t index, const Vector3& point);

    const Mesh* Shape(const View& view) override;
    glm::mat4 Placement() const override;
    const Material& UsualMaterial() const override { return PlainSpriteMaterial(); }

    static void Describe(TypeBuilder<LineRenderer>& type);

protected:
    Bounds FindWorldBounds() const override;

private:
    std::vector<Vector3> points;
    Mesh mesh;
};

} // namespace engine
