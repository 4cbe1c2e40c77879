#pragma once

#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace murkwell {

// Opens and closes the testers' screen by the console.
class DebugScreen final : public Component {
public:
    Ref<SceneObject> panel;

    static void Describe(TypeBuilder<DebugScreen>& type);

private:
    void OnCreated() override;
    void Show(const ConsoleArguments& arguments);
};

} // namespace murkwell
