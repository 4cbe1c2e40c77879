#pragma once

#include <optional>
#include <vector>

#include "engine/cameras/virtual_camera.h"

namespace engine {

// Lets a real camera, on the same object, show what the virtual camera that has the view sees, and moves it there when
// the view changes hands.
class CameraBrain final : public Component {
public:
    bool ignoresTimeScale = false; // cameras go on moving while the game is paused
    float blendSeconds = 2;

    Ref<VirtualCamera> Live() const;
    bool IsBlending() const { return views.size() > 1; }

    static void RunFrame(); // the frame's step

    static void Describe(TypeBuilder<CameraBrain>& type);

private:
    struct Shot {
        Vector3 position;
        Quaternion rotation;
        CameraLens lens;

        bool Faces(const Vector3& place) const;
    };
    // Each one comes over those before it.
    struct View {
        Ref<VirtualCamera> camera;
        Shot shot; // the last one, should its camera be destroyed
        float blendSeconds = 0;
        float seconds = 0;           // since it has the view
        std::optional<float> turn{}; // degrees that it goes around, once it does

        float Share() const;
        // The view goes around it when it comes or leaves, as long as both shots face it.
        Ref<Transform> Middle() const;
        float KeepTurn(const Transform& middle, const Shot& from);
    };

    void OnEnabled() override;
    void OnDisabled() override;
    void Look(float seconds);
    void TakeView(VirtualCamera& camera);
    void Show(const Shot& shot);
    static Shot Between(const Shot& from, const Shot& to, float share);
    static Shot Around(const Vector3& middle, const Shot& from, const Shot& to, float turn, float share);

    std::vector<View> views;
};

} // namespace engine
