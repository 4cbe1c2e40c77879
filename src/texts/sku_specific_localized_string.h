#pragma once

#include <optional>

#include "core/prelude.h"
#include "engine/localisation/localised_text.h"
#include "engine/math/dictionary.h"
#include "items/item_enums.h"

namespace murkwell {

// Another text on some platforms. This build is for none of those that can be named.
class SKUSpecificLocalizedString final : public Component {
public:
    Ref<LocalisedText> localizedString;
    Dictionary<Platform, LocalisedString> SKUSpecificOverrides;

    std::optional<LocalisedString> GetStringOverride() const { return std::nullopt; }

    static void Describe(TypeBuilder<SKUSpecificLocalizedString>& type);

private:
    void OnEnabled() override;
};

} // namespace murkwell
