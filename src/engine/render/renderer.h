#pragma once

#include <glm/mat4x4.hpp>
#include <utility>
#include <vector>

#include "engine/events/event.h"
#include "engine/math/bounds.h"
#include "engine/objects/component.h"
#include "engine/render/material.h"

namespace engine {

class Mesh;
struct View;

// Something that cameras see. Each part of it is drawn with a material of its own.
// Who overrides OnEnabled or OnDisabled calls the base's too.
class Renderer : public Component {
public:
    // Shared with all that use the same assets: a change to one shows on all of them.
    std::vector<Asset<Material>> materials;
    // Among transparent things, higher layers and, within a layer, higher orders are drawn later.
    int sortingLayer = 0;
    int sortingOrder = 0;
    bool castsShadow = true;

    // Whether any camera saw it in the last frame, also in runs that draw nothing.
    bool IsVisible() const { return isVisible; }
    // Raised with true when the first camera sees it, and with false when none does any more.
    Event<bool> visibilityChanged;

    // From the first call on it has a copy of the material for itself. Throws when it has none there.
    Asset<Material> OwnMaterial(std::size_t index = 0);

    // Around all that is drawn.
    const Bounds& WorldBounds() const;
    // A higher number than any before, whenever it has moved or taken another form.
    std::uint64_t Pose() const;
    static std::uint64_t LastPose() { return lastPose; }

    // What it is made of as seen by a camera, and where that is. None is nothing.
    virtual const Mesh* Shape(const View& view) = 0;
    virtual glm::mat4 Placement() const;
    // A picture of its own, for shaders that show one.
    virtual const Texture* Picture() const { return nullptr; }
    // For parts that have no material.
    virtual const Material& UsualMaterial() const;
    const Material& MaterialOf(std::size_t part) const;

    static void Describe(TypeBuilder<Renderer>& type);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    virtual Bounds FindWorldBounds() const = 0;
    // Whoever changes its form calls it.
    void MarkReshaped() { isPlaced = false; }

private:
    friend class CanvasParticles;
    friend class DetailLevels;
    friend class Viewing;

    std::vector<Asset<Material>> ownMaterials;
    static inline std::uint64_t lastPose = 0;
    mutable Bounds worldBounds;
    mutable std::uint64_t pose = 0;
    mutable std::uint32_t placedVersion = 0; // of the transform
    mutable bool isPlaced = false;
    std::size_t place = 0;                            // among all that can be seen
    std::pair<std::uint64_t, std::uint64_t> lastLook; // which view it was, and its own pose then
    bool isInView = false;                            // at that look
    bool isVisible = false;
    bool isSeenNow = false;
    bool isReplaced = false; // another level of detail or a canvas shows something in its place
};

// Pictures and lines in the scene, unlit and in the colours that they have.
const Material& PlainSpriteMaterial();

} // namespace engine
