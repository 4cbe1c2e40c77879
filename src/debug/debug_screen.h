#pragma once

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace murkwell {

// Opens and closes the testers' screen: by the console, or where there are no keys by four fingers held for a second.
class DebugScreen final : public Component {
public:
    Ref<SceneObject> panel;

    static void Describe(TypeBuilder<DebugScreen>& type);

private:
    void OnCreated() override;
    void OnFrame() override;
    void Show(const ConsoleArguments& arguments);

    float secondsHeld = 0; // by four fingers
};

} // namespace murkwell
