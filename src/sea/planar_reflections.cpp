/*
 * Draws the scene from a mirrored viewpoint whenever a camera begins, and hands the picture to the
 * shaders as a global texture. The hidden camera is first matched to the real one, then its
 * texture is fitted in size, then it draws under cheaper settings that are put back straight
 * after. Camera and texture are static, so disabling one component clears them for the others too,
 * and the next draw makes them anew.
 */
#include "sea/planar_reflections.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/cameras/camera.h"
#include "engine/math/rotations.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/environment.h"
#include "engine/render/quality.h"

namespace murkwell {
namespace {

constexpr float farthestWater = 100000; // metres

// Mirrors points in the plane where dot(normal, p) + distance is 0; the normal must have length 1.
// For a level plane at height 2 the distance is -2: y is multiplied by -1 and 4 is added, so
// height 5 becomes -1. The last row stays as it is, which keeps w at 1.
glm::mat4 CalculateReflectionMatrix(const Vector3& normal, float distance) {
    glm::mat4 matrix(1);
    const Vector4 plane(normal, distance);
    for (int column = 0; column < 4; ++column) {
        for (int row = 0; row < 3; ++row) matrix[column][row] -= 2 * plane[row] * plane[column];
    }
    return matrix;
}

Vector4 CameraSpacePlane(const glm::mat4& worldToCamera, const Vector3& point, const Vector3& normal) {
    const Vector3 place(worldToCamera * Vector4(point, 1));
    const Vector3 direction = glm::normalize(Vector3(worldToCamera * Vector4(normal, 0)));
    return {direction, -glm::dot(place, direction)};
}

// A mirrored picture needs no haze and no fine forms.
class PlanarReflectionSettingData {
public:
    // The old values are already saved here, since members are initialised before the body runs.
    PlanarReflectionSettingData() {
        Environment::fogDensity = 0;
        Quality::finestDetail = 1;
        Quality::detailBias = lodBias / 2;
    }
    ~PlanarReflectionSettingData() {
        Environment::fogDensity = fog;
        Quality::finestDetail = maximumLODLevel;
        Quality::detailBias = lodBias;
    }
    PlanarReflectionSettingData(const PlanarReflectionSettingData&) = delete;

private:
    const float fog = Environment::fogDensity;
    const int maximumLODLevel = Quality::finestDetail;
    const float lodBias = Quality::detailBias;
};

} // namespace

void PlanarReflections::OnEnabled() { Listen(Camera::begins, &PlanarReflections::DoPlanarReflections); }

// Both go together: CreateReflectionTexture gives the camera its target only when it makes a
// texture, so a new camera beside a kept texture would have none.
void PlanarReflections::OnDisabled() {
    if (_reflectionCamera) Destroy(_reflectionCamera->object);
    if (_reflectionTexture) _reflectionTexture->Release();
    _reflectionCamera = nullptr;
    _reflectionTexture = nullptr;
    GlobalShaderValues().SetTexture("_PlanarReflectionTexture", nullptr);
}

void PlanarReflections::DoPlanarReflections(Ref<Camera> camera) {
    // Cameras that draw into a texture are passed over, and the mirrored one is among them.
    if (!reflectionTarget || camera->targetTexture) return;
    UpdateReflectionCamera(*camera);
    CreateReflectionTexture(*camera);
    {
        // Ends with this block, so the real camera is drawn with the full settings again.
        const PlanarReflectionSettingData simple;
        BeginPlanarReflections.Raise(_reflectionCamera);
        if (_reflectionCamera->WorldToViewport(reflectionTarget->transform->Position()).z < farthestWater) {
            _reflectionCamera->Draw();
        }
    }
    GlobalShaderValues().SetTexture("_PlanarReflectionTexture", _reflectionTexture);
}

Ref<Camera> PlanarReflections::InitializeReflectionCamera() {
    const auto made = SceneObject::Make("Reflection Camera");
    const auto camera = made->Add<Camera>();
    camera->SetEnabled(false); // it is drawn by hand
    camera->depth = -10;
    camera->drawsEffects = camera->drawsShadows = false;
    return camera;
}

void PlanarReflections::UpdateReflectionCamera(const Camera& realCamera) {
    if (!_reflectionCamera) _reflectionCamera = InitializeReflectionCamera();
    Camera& mirrored = *_reflectionCamera;
    mirrored.fieldOfView = realCamera.fieldOfView;
    mirrored.nearClip = realCamera.nearClip;
    mirrored.farClip = realCamera.farClip;
    mirrored.isOrthographic = realCamera.isOrthographic;
    mirrored.orthographicSize = realCamera.orthographicSize;
    mirrored.clear = reflectSkybox ? CameraClear::SKY : CameraClear::COLOUR;
    mirrored.cullingMask = reflectionLayer;

    const Vector3 point = reflectionTarget->transform->Position() + up * reflectionPlaneOffset;
    const Vector3 normal = reflectionTarget->transform->Rotation() * up;
    const Vector3 place = realCamera.Position();
    const Vector3 ahead = realCamera.transform->Forward();
    // Mirrors the pose in a level plane: with water at 2, a camera at 5 goes to -1 and looks up
    // instead of down. A pose can't hold a mirroring, so the matrix below does, and it also
    // follows the water's tilt.
    mirrored.transform->SetPose({place.x, 2 * point.y - place.y, place.z}, LookRotation({ahead.x, -ahead.y, ahead.z}));
    const glm::mat4 worldToCamera =
        realCamera.WorldToCamera() * CalculateReflectionMatrix(normal, -glm::dot(normal, point));
    mirrored.SetWorldToCamera(worldToCamera);
    // Lays the near plane along the water, 0.1 below it, to cut off what lies deeper.
    mirrored.SetProjection(realCamera.ObliqueProjection(CameraSpacePlane(worldToCamera, point - up * 0.1f, normal)));
}

void PlanarReflections::CreateReflectionTexture(const Camera& realCamera) const {
    // 1920 by 1080 at scales of 0.5 and 1 gives 960 by 540. Fractions are cut off, and at least
    // one pixel is kept each way.
    const Vector2 wanted = Vector2(realCamera.PixelSize()) * Quality::renderScale * renderScale;
    const IntVector2 size = glm::max(IntVector2(wanted), IntVector2(1));
    if (_reflectionTexture && !_reflectionTexture->IsReleased()) {
        if (IntVector2(_reflectionTexture->width, _reflectionTexture->height) == size) return;
        _reflectionTexture->Release();
    }
    _reflectionTexture = RenderTexture::Make(size.x, size.y, "Reflections");
    _reflectionCamera->targetTexture = _reflectionTexture;
}

void PlanarReflections::Describe(TypeBuilder<PlanarReflections>& type) {
    type.Base<Component>();
    type.Fields<&PlanarReflections::renderScale, &PlanarReflections::reflectionLayer, &PlanarReflections::reflectSkybox,
                &PlanarReflections::reflectionTarget, &PlanarReflections::reflectionPlaneOffset>();
}

} // namespace murkwell
