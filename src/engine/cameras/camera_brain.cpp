/*
 * Drives the real camera on its object from the virtual cameras. Each frame a brain asks the first
 * virtual camera which one to show and puts a changed answer at the end of its list of views. It
 * then moves the cameras in that list and blends their shots from the oldest to the newest, so a
 * blend that is interrupted goes on beneath the next one without a jump. Once the newest view has
 * blended in fully, the older ones are dropped.
 */
#include "engine/cameras/camera_brain.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/cameras/camera.h"
#include "engine/cameras/camera_target_group.h"
#include "engine/cameras/impulse.h"
#include "engine/math/rotations.h"
#include "engine/objects/enabled_list.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/tweens/easing.h"

namespace engine {
namespace {

EnabledList<CameraBrain> brains;

constexpr float halfView = 60;  // degrees; what is further aside is out of the picture
constexpr float wideTurn = 135; // degrees; from there on the other way round is not much longer

} // namespace

void CameraBrain::OnEnabled() { brains.Add(*this); }

void CameraBrain::OnDisabled() {
    brains.Remove(*this);
    // Enabled again, it starts with a cut instead of a blend from an outdated shot.
    views.clear();
}

Ref<Transform> CameraBrain::View::Middle() const { return camera && camera->blendsAround ? camera->lookAt : nullptr; }

// The newest view counts as live from the start of its blend.
Ref<VirtualCamera> CameraBrain::Live() const { return views.empty() ? nullptr : views.back().camera; }

bool CameraBrain::Shot::Faces(const Vector3& place) const {
    return AngleBetween(place - position, rotation * forward) < halfView;
}

float CameraBrain::View::Share() const {
    return seconds < blendSeconds ? Ease(Easing::IN_OUT_SINE, seconds / blendSeconds) : 1;
}

// A view that comes from the other side goes round the front, where a boat has open water. Nobody changes the way
// later.
float CameraBrain::View::KeepTurn(const Transform& middle, const Shot& from) {
    const float start = HeadingOf(from.position - middle.Position());
    const float end = HeadingOf(shot.position - middle.Position());
    const float ahead = HeadingOf(middle.Forward());
    const float shortest = AngleTo(start, end);
    // Takes the angle nearest to the last turn that still leads to the end. With a turn of 200 and
    // a shortest way that is now -150, 10 is added and it becomes 210 instead of flipping to the
    // other side.
    if (turn) return *turn += AngleTo(*turn, shortest);
    // Both angles are measured from the front, so the way between them leads through it. With the
    // front at 0, from -100 to 100 the shortest way is -160 around the back, but the turn becomes
    // 100 + 100 = 200.
    turn = Middle() && std::abs(shortest) > wideTurn ? AngleTo(ahead, end) - AngleTo(ahead, start) : shortest;
    return *turn;
}

void CameraBrain::RunFrame() {
    CameraTargetGroup::RunFrame();
    brains.ForEach([](CameraBrain& brain) { brain.Look(brain.ignoresTimeScale ? Time::unscaledDelta : Time::delta); });
}

void CameraBrain::Look(float seconds) {
    if (VirtualCamera* first = VirtualCamera::First()) TakeView(first->Shown(seconds));
    if (views.empty()) return;
    for (View& view : views) {
        view.seconds += seconds;
        // A view whose camera is gone keeps its last shot, so a blend away from it can still
        // finish.
        if (!view.camera) continue;
        view.camera->Move(seconds);
        view.shot = {view.camera->Position(), view.camera->transform->Rotation(), view.camera->lens};
    }
    // The first view has a blend of 0 seconds and is complete at once, so from here on the list
    // starts with a full shot.
    if (views.back().Share() == 1) views.erase(views.begin(), views.end() - 1);
    Shot shot = views.front().shot;
    for (std::size_t index = 1; index < views.size(); ++index) {
        View& view = views[index];
        auto middle = view.Middle();
        if (!middle) middle = views[index - 1].Middle();
        // Circling needs the middle in both pictures; otherwise the blend goes straight.
        const bool isSeen = middle && shot.Faces(middle->Position()) && view.shot.Faces(middle->Position());
        shot = isSeen ? Around(middle->Position(), shot, view.shot, view.KeepTurn(*middle, shot), view.Share())
                      : Between(shot, view.shot, view.Share());
    }
    Show(shot);
}

void CameraBrain::TakeView(VirtualCamera& camera) {
    // Only the newest view is compared: going back to an earlier camera in the middle of a blend
    // adds it again, with a blend of its own.
    if (!views.empty() && views.back().camera == Ref<VirtualCamera>(camera)) return;
    // A negative time on the camera means the brain's own.
    const float blend = camera.blendSeconds < 0 ? blendSeconds : camera.blendSeconds;
    views.push_back({camera, {}, views.empty() ? 0 : blend, 0});
}

void CameraBrain::Show(const Shot& shot) {
    const auto camera = object->Get<Camera>();
    if (!camera) return;
    const auto listener = object->Get<ImpulseListener>();
    // The shake goes into the pose alone, not into the stored shots, so it doesn't add up over the
    // frames.
    const Vector3 shaken = listener && listener->IsActiveAndEnabled() ? listener->Shift(shot.position) : Vector3(0);
    // The roll is applied first, about the shot's own line of sight, and leaves its direction as
    // it is.
    transform->SetPose(shot.position + shaken, shot.rotation * FromEuler({0, 0, shot.lens.roll}));
    camera->fieldOfView = shot.lens.FieldOfViewOnScreen();
    camera->nearClip = shot.lens.nearClip;
    camera->farClip = shot.lens.farClip;
    camera->clearing = shot.lens.clearing;
}

CameraBrain::Shot CameraBrain::Between(const Shot& from, const Shot& to, float share) {
    Vector4 clearing = to.lens.clearing.w > 0 ? to.lens.clearing : from.lens.clearing;
    // What the first shot shows stays until the camera has turned away from it.
    clearing.w = std::lerp(from.lens.clearing.w, to.lens.clearing.w, std::max(0.0f, 2 * share - 1));
    return {
        glm::mix(from.position, to.position, share),
        Slerp(from.rotation, to.rotation, share),
        {std::lerp(from.lens.fieldOfView, to.lens.fieldOfView, share),
         std::lerp(from.lens.nearClip, to.lens.nearClip, share), std::lerp(from.lens.farClip, to.lens.farClip, share),
         std::lerp(from.lens.roll, to.lens.roll, share), clearing}};
}

// Keeps the middle in view: each shot's turn is taken from the direction that faces it.
CameraBrain::Shot CameraBrain::Around(const Vector3& middle, const Shot& from, const Shot& to, float turn,
                                      float share) {
    const Vector3 start = from.position - middle;
    const Vector3 end = to.position - middle;
    // Distance on the ground, heading and height are blended apart, so the camera follows an arc
    // instead of cutting through the middle.
    const float distance = std::lerp(glm::length(Vector2(start.x, start.z)), glm::length(Vector2(end.x, end.z)), share);
    // At a share of 1 this is the end's heading, as KeepTurn's answer differs from the shortest
    // way only by whole rounds.
    const Vector3 side = FromEuler({0, HeadingOf(start) + turn * share, 0}) * forward;

    Shot shot = Between(from, to, share);
    shot.position = middle + side * distance + up * std::lerp(start.y, end.y, share);
    // What remains is how far each shot looks past the middle. Blending that and adding it to the
    // new direction keeps the middle steady in the picture, and gives the exact rotations at both
    // ends.
    const Quaternion startTurn = glm::inverse(LookRotation(-start)) * from.rotation;
    const Quaternion endTurn = glm::inverse(LookRotation(-end)) * to.rotation;
    shot.rotation = LookRotation(middle - shot.position) * Slerp(startTurn, endTurn, share);
    return shot;
}

void CameraBrain::Describe(TypeBuilder<CameraBrain>& type) {
    type.Base<Component>();
    type.Fields<&CameraBrain::ignoresTimeScale, &CameraBrain::blendSeconds>();
    type.Property<&CameraBrain::Live>("Live");
}

} // namespace engine
