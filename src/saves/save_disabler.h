#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Lets content keep a stretch of the game from being saved.
class SaveDisabler final : public Component {
public:
    void DisableSaving();
    void EnableSaving();

    static void Describe(TypeBuilder<SaveDisabler>& type);
};

} // namespace murkwell
