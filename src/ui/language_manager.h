#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/math/vectors.h"
#include "engine/objects/component.h"
#include "ui/ui_enums.h"

namespace murkwell {

// Languages, and the colours in which texts speak.
class LanguageManager final : public Component {
public:
    Colour GetColor(MurkwellColorTypeEnum role) const;
    std::string GetColorCode(MurkwellColorTypeEnum role) const; // RRGGBB

    static void Describe(TypeBuilder<LanguageManager>& type);
};

} // namespace murkwell
