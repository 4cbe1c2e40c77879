#pragma once

#include "core/prelude.h"
#include "engine/objects/component.h"

namespace murkwell {

// Darkens and blurs the edges of the picture while the boost is hot.
class HasteVolume final : public Component {
public:
    bool useHasteVFX = true;

    static void Describe(TypeBuilder<HasteVolume>& type);
};

} // namespace murkwell
