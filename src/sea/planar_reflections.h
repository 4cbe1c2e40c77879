#pragma once

#include "core/prelude.h"
#include "engine/events/event.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "engine/objects/layers.h"
#include "engine/render/render_texture.h"

namespace engine {
class Camera;
}

namespace murkwell {

// Draws what a camera would see in a mirror on the water, just before the camera itself, for the sea to show it.
class PlanarReflections final : public Component {
public:
    float renderScale = 1; // of its picture, on top of the cameras'
    LayerMask reflectionLayer{LayerMask::all};
    bool reflectSkybox = false;        // else there is nothing behind things
    Ref<SceneObject> reflectionTarget; // the water
    float reflectionPlaneOffset = 0;   // metres above it

    static inline Event<Ref<Camera>> BeginPlanarReflections;

    void DoPlanarReflections(Ref<Camera> camera);

    static void Describe(TypeBuilder<PlanarReflections>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;

    void UpdateReflectionCamera(const Camera& realCamera);
    void CreateReflectionTexture(const Camera& realCamera) const;
    static Ref<Camera> InitializeReflectionCamera();

    // All of them share these.
    static inline Ref<Camera> _reflectionCamera;
    static inline Asset<RenderTexture> _reflectionTexture;
};

} // namespace murkwell
