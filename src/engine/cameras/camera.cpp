/*
 * Keeps the list of enabled cameras and does the mathematics between world, camera space and
 * picture. Matrices come from the transform and the lens fields unless code has set its own.
 * Conversions to and from pixels prefer the matrices last given to TellShown, while those to the
 * viewport work with the present ones.
 */
#include "engine/cameras/camera.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/drawing.h"
#include "engine/render/screen.h"
#include "engine/render/viewing.h"

namespace engine {
namespace {

// Plain pointers in the order of enabling: OnDisabled has to take a camera out before it is
// destroyed.
std::vector<Camera*> enabledCameras;
Ref<Camera> current;

} // namespace

Ref<Camera> Camera::Main() {
    const auto found =
        std::ranges::find(enabledCameras, "MainCamera", [](Camera* camera) { return camera->object->tag; });
    return found == enabledCameras.end() ? nullptr : *found;
}

Ref<Camera> Camera::Current() { return current; }

void Camera::SetCurrent(Ref<Camera> camera) { current = std::move(camera); }

std::vector<Ref<Camera>> Camera::AllEnabled() {
    std::vector<Ref<Camera>> cameras(enabledCameras.begin(), enabledCameras.end());
    // Stable, so cameras of equal depth keep the order in which they were enabled.
    std::ranges::stable_sort(cameras, {}, [](const auto& camera) { return camera->depth; });
    return cameras;
}

void Camera::OnEnabled() { enabledCameras.push_back(this); }

void Camera::OnDisabled() { std::erase(enabledCameras, this); }

IntVector2 Camera::PixelSize() const {
    if (targetTexture && !targetTexture->IsReleased()) return {targetTexture->width, targetTexture->height};
    return {Screen::width, Screen::height};
}

Vector3 Camera::WorldToViewport(const Vector3& point) const { return LookNow().ToViewport(point); }

Vector3 Camera::Look::ToViewport(const Vector3& point) const {
    const Vector4 inCamera = worldToCamera * Vector4(point, 1);
    const Vector4 clip = cameraToClip * inCamera;
    // A point in the camera's own plane has w = 0 and would cause a division by zero.
    const float w = clip.w == 0 ? 1e-6f : clip.w;
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, inCamera.z};
}

// Solves ToViewport backwards for a known distance ahead. With the usual perspective w equals that
// distance, with an orthographic view it is 1. At 60 degrees, a square picture and 10 metres
// ahead, the right edge (x = 1) gives 10 / 1.732, about 5.77 metres to the right. It expects a
// projection in which x and y don't depend on each other.
Vector3 Camera::Look::ToWorld(const Vector3& placeAndMetres) const {
    const glm::mat4& toClip = cameraToClip;
    const float ahead = placeAndMetres.z;
    const float w = toClip[2][3] * ahead + toClip[3][3];
    const float x = ((placeAndMetres.x * 2 - 1) * w - toClip[2][0] * ahead - toClip[3][0]) / toClip[0][0];
    const float y = ((placeAndMetres.y * 2 - 1) * w - toClip[2][1] * ahead - toClip[3][1]) / toClip[1][1];
    return Vector3(glm::inverse(worldToCamera) * Vector4(x, y, ahead, 1));
}

Vector3 Camera::WorldToScreen(const Vector3& point) const {
    // The factor 1 leaves the third number in metres; only x and y become pixels.
    return LookOnScreen().ToViewport(point) * Vector3(PixelSize(), 1);
}

void Camera::TellShown(const View& view) const { shown = {view.worldToCamera, view.cameraToClip}; }

Vector3 Camera::ScreenToWorld(const Vector3& pixelsAndMetres) const {
    return LookOnScreen().ToWorld(pixelsAndMetres / Vector3(PixelSize(), 1));
}

glm::mat4 Camera::WorldToCamera() const {
    if (worldToCamera) return *worldToCamera;
    // The inverse of the object's pose, without its scale: first the position is taken away, then
    // the rotation is undone.
    return glm::mat4_cast(glm::conjugate(transform->Rotation())) * glm::translate(glm::mat4(1), -Position());
}

glm::mat4 Camera::Projection() const {
    if (projection) return *projection;
    const Vector2 size = PixelSize();
    // A screen without height counts as one pixel high, which avoids dividing by zero.
    const float aspect = size.x / std::max(size.y, 1.0f);
    if (!isOrthographic) return glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect, nearClip, farClip);
    const float halfHeight = orthographicSize;
    return glm::orthoLH_NO(-halfHeight * aspect, halfHeight * aspect, -halfHeight, halfHeight, nearClip, farClip);
}

glm::mat4 Camera::ObliqueProjection(const Vector4& clipPlane) const {
    glm::mat4 oblique = Projection();
    const Vector4 corner = glm::inverse(oblique) * Vector4(glm::sign(clipPlane.x), glm::sign(clipPlane.y), 1, 1);
    // Scaled so that the far corner on the plane's side gets 2. With the row below, that corner
    // comes out at depth 2 - 1 = 1, still on the far plane, while points on the clip plane get 0 -
    // w, which is the near plane. Only the depth row changes, so the picture keeps its shape.
    const Vector4 row = clipPlane * (2 / glm::dot(clipPlane, corner));
    for (int column = 0; column < 4; ++column) oblique[column][2] = row[column] - oblique[column][3];
    return oblique;
}

void Camera::Draw() { Drawing::DrawNow(*this); }

void Camera::Describe(TypeBuilder<Camera>& type) {
    type.Base<Component>();
    type.Fields<&Camera::fieldOfView, &Camera::nearClip, &Camera::farClip, &Camera::isOrthographic,
                &Camera::orthographicSize, &Camera::cullingMask, &Camera::depth, &Camera::clear,
                &Camera::backgroundColour, &Camera::drawsEffects, &Camera::drawsShadows, &Camera::allowsMultisampling,
                &Camera::antiAliasing, &Camera::antiAliasingQuality>();
}

} // namespace engine
