#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// A place that the player can visit at a dock.
class BaseDestination : public Component {
public:
    std::string id; // also the key of its name

    static void Describe(TypeBuilder<BaseDestination>& type);
};

} // namespace murkwell
