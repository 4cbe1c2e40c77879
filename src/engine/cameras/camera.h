#pragma once

#include <glm/mat4x4.hpp>
#include <optional>
#include <vector>

#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "engine/reflection/enum_table.h"
#include "engine/render/render_texture.h"

namespace engine {

struct View;

enum class CameraClear { SKY, COLOUR, DEPTH, NOTHING };
inline EnumTable Describe(CameraClear) {
    return EnumTable::Of<CameraClear::SKY, CameraClear::COLOUR, CameraClear::DEPTH, CameraClear::NOTHING>();
}

enum class AntiAliasing { NONE, FXAA, SMAA };
inline EnumTable Describe(AntiAliasing) {
    return EnumTable::Of<AntiAliasing::NONE, AntiAliasing::FXAA, AntiAliasing::SMAA>();
}

enum class AntiAliasingQuality { LOW, MEDIUM, HIGH };
inline EnumTable Describe(AntiAliasingQuality) {
    return EnumTable::Of<AntiAliasingQuality::LOW, AntiAliasingQuality::MEDIUM, AntiAliasingQuality::HIGH>();
}

// Looks ahead from its object and draws what it sees, on the screen or into a texture.
class Camera final : public Component {
public:
    float fieldOfView = 60; // degrees from the lower to the upper edge
    float nearClip = 0.3f;
    float farClip = 5000;
    Vector4 clearing{0, 0, 0, 0}; // a place that usual things don't hide, and so many metres around it
    bool isOrthographic = false;
    float orthographicSize = 5; // metres from the middle to the upper edge
    LayerMask cullingMask{LayerMask::all};
    int depth = 0; // higher ones are drawn later
    CameraClear clear = CameraClear::SKY;
    Colour backgroundColour{0, 0, 0, 1};
    Asset<RenderTexture> targetTexture; // none is the screen

    bool drawsEffects = true; // volumes and anti-aliasing, on the screen only
    bool drawsShadows = true;
    bool allowsMultisampling = true;
    AntiAliasing antiAliasing = AntiAliasing::NONE;
    AntiAliasingQuality antiAliasingQuality = AntiAliasingQuality::MEDIUM;

    // The first enabled one on an object tagged MainCamera. Empty when there is none.
    static Ref<Camera> Main();
    // The one that is drawing now, or the last that was.
    static Ref<Camera> Current();
    static void SetCurrent(Ref<Camera> camera);
    static std::vector<Ref<Camera>> AllEnabled(); // in drawing order

    // Raised before a camera draws, also in runs that draw nothing.
    static inline Event<Ref<Camera>> begins;
    // Draws at once into the target texture, whether or not the camera is enabled.
    void Draw();

    IntVector2 PixelSize() const;
    // Pixels from the lower left corner, and metres ahead of the camera; negative ones lie behind it. With a screen,
    // that is where the player sees the point: the picture there is a frame old.
    Vector3 WorldToScreen(const Vector3& point) const;
    void TellShown(const View& view) const;
    Vector3 ScreenToWorld(const Vector3& pixelsAndMetres) const;
    // The same with (0, 0) at the lower left corner and (1, 1) at the upper right one.
    Vector3 WorldToViewport(const Vector3& point) const;

    // Camera space has x to the right, y up and z ahead. Setting one replaces what follows from the fields above.
    glm::mat4 WorldToCamera() const;
    void SetWorldToCamera(std::optional<glm::mat4> matrix) { worldToCamera = matrix; }
    glm::mat4 Projection() const;
    void SetProjection(std::optional<glm::mat4> matrix) { projection = matrix; }
    // The projection with its near plane moved onto a plane in camera space: normal and distance.
    glm::mat4 ObliqueProjection(const Vector4& clipPlane) const;

    static void Describe(TypeBuilder<Camera>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;

    struct Look {
        glm::mat4 worldToCamera, cameraToClip;
        Vector3 ToViewport(const Vector3& point) const;
        Vector3 ToWorld(const Vector3& placeAndMetres) const;
    };
    Look LookNow() const { return {WorldToCamera(), Projection()}; }
    Look LookOnScreen() const { return shown ? *shown : LookNow(); }

    std::optional<glm::mat4> worldToCamera;
    std::optional<glm::mat4> projection;
    mutable std::optional<Look> shown;
};

} // namespace engine
