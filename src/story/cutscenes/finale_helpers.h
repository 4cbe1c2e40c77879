#pragma once

#include <vector>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace engine {
class VirtualCamera;
}

namespace murkwell {

// Lets talks show where the last voyage leads.
class FinaleLookAtCam final : public Component {
public:
    Ref<VirtualCamera> virtualCamera;

    static void Describe(TypeBuilder<FinaleLookAtCam>& type);

private:
    void OnCreated() override;
    void ToggleLookAt(bool isOn);
};

// Brings what lies at the end of the last voyage, as the player has chosen.
class FinalePOIEnabler final : public Component {
public:
    std::vector<Ref<SceneObject>> badEnableObjects;
    std::vector<Ref<SceneObject>> goodEnableObjects;

    static void Describe(TypeBuilder<FinalePOIEnabler>& type);

private:
    void OnCreated() override;
    void EnableBad();
    void EnableGood();
};

} // namespace murkwell
